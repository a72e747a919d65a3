/*
 * Builds the pictures and texts of the lobby's tiles and places them. Constructors create the
 * parts and set the positions that don't depend on a text's size, while the `arrange` methods
 * place the rest from the sizes measured at that moment. Texts must therefore be written before
 * `arrange` runs, and `placeChipsStack` must come after `rewardTxt` has been moved. Positions are
 * given in design pixels and scaled by `s`.
 */
#include "client/lobby/MenuTileAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::lobby {

using assets::EmbeddedAssets;
using gameElements::BrisloLabel;
using gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::textures::AssetsManager;

namespace {

constexpr int kChipsGap = 3;

Ref<platform::Bitmap> picture(const QString& name) {
  return AssetsManager::getImg(name, EmbeddedAssets::MAIN_SCREEN_ATLAS);
}

void centre(platform::DisplayObject& object, double x, double y) {
  // `x` is the object's middle and `y` its top. Only these are scaled, as the width is already in
  // screen pixels. At scale 1, a text 80 wide centred on 192 starts at 152.
  object.moveTo(s(x) - object.width() / 2, s(y));
}

}  // namespace

// Members are initialised in their order of declaration, `label` before `picture_`, so the label's
// width must come from the parameter.
MenuTileAssets::MenuTileAssets(const QString& type, const Ref<platform::DisplayObject>& picture,
                               int labelY, int fontSize)
    : type(type),
      label(make<BrisloLabel>(picture->width(), s(50), fontSize, 0xFFFFFF, 0, "center")),
      picture_(picture) {
  setName(type);
  label->setY(s(labelY));
  add(picture, label);
}

void MenuTileAssets::addComingSoon() {
  comingSoon = make<TitledGuiButton>("upper/tournamentsimage1", EmbeddedAssets::MAIN_SCREEN_ATLAS,
                                     TitledGuiButton::Label::centred(21));
  comingSoon->moveTo(picture_->width() - comingSoon->width(), s(12));
  addChild(comingSoon);
}

MenuTileAssets::Text MenuTileAssets::text(int fontSize) {
  return make<GuiTextQuick>(QString(), fontSize, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY);
}

// Prizes.

AbstractRewardTileAssets::AbstractRewardTileAssets(const QString& type, const QString& background)
    : MenuTileAssets(type, picture(background), 6, 18), rewardTxt(text(17)), chipsStack_(chips()) {
  add(rewardTxt, chipsStack_);
}

// Makes a new bitmap per call, because a display object has one parent and one position, and the
// daily reward tile shows chips twice.
Ref<platform::Bitmap> AbstractRewardTileAssets::chips() {
  return picture("mid/daily winner/chip2");
}

void AbstractRewardTileAssets::placeChipsStack() {
  // With a text at x 100 that is 60 wide, the stack lands at 163 at scale 1. A stack taller than
  // the text starts above it: heights 30 and 20 give an offset of -5.
  chipsStack_->moveTo(rewardTxt->x() + rewardTxt->width() + s(kChipsGap),
                      rewardTxt->y() + (rewardTxt->height() - chipsStack_->height()) / 2);
}

DailyRewardTileAssets::DailyRewardTileAssets()
    : AbstractRewardTileAssets(DAILYREWARD, "mid/daily winner/Layer-80-copy"),
      avatarContainer(make<assets::DailyRewardAvatarAssets>()),
      leaderTxt(text(17)),
      winTxt(text(17)),
      cta(make<BrisloLabel>(picture_->width(), s(28), 18, 0xFFFFFF, 0, "center")),
      chips_(chips()) {
  // Replaces the name that the base constructor took from `type`. `type` itself keeps its value.
  setName("dailyreward");
  avatarContainer->moveTo(s(20), s(42));
  cta->setY(s(136));
  add(avatarContainer, leaderTxt, chips_, winTxt, cta);
}

void DailyRewardTileAssets::arrange() {
  centre(*leaderTxt, 192, 40);
  centre(*winTxt, 204, 70);
  // Here the chips stand left of the text, so `winTxt` must be centred first.
  chips_->moveTo(winTxt->x() - chips_->width() - s(kChipsGap), winTxt->y());
  centre(*rewardTxt, 176, 100);
  placeChipsStack();
}

void DailyRewardTileAssets::showLeader(bool shown) const {
  avatarContainer->setVisible(shown);
  leaderTxt->setVisible(shown);
  winTxt->setVisible(shown);
  chips_->setVisible(shown);
}

DailyChallangeTileAssets::DailyChallangeTileAssets()
    : AbstractRewardTileAssets(DAILYCHALLANGE, "mid/daily challenge/Layer-38-copy-14"),
      challengeTxt(text(18)) {
  setName("dailychallange");
  challengeTxt->setMaxWidth(s(95));
  addChild(challengeTxt);
}

void DailyChallangeTileAssets::arrange() {
  // The server's text may be long. Smaller letters keep it between the title and the prize.
  for (int size = 18; size >= 10; --size) {
    // Starts from 18 on every call, so a short text after a long one is large again. If even size
    // 10 is too high, 10 remains.
    challengeTxt->setTextSize(size);
    if (challengeTxt->height() <= s(104)) break;
  }
  // Beside the target in the picture, level with its middle.
  challengeTxt->moveTo(s(122), s(86) - challengeTxt->height() / 2);
  // A challenge text of the full height of 104, centred on 86, spans 34 to 138, so the prize
  // begins just where it ends.
  rewardTxt->moveTo(s(26), s(138));
  placeChipsStack();
}

}  // namespace der2::lobby
