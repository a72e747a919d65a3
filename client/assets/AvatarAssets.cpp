#include "client/assets/AvatarAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/setting/GameSettings.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/ClassRegistry.h"
#include "platform/Text.h"

namespace der2::assets {

using core::Localization;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::textures::AssetsManager;
using platform::Container;

namespace {

const QString& main() { return EmbeddedAssets::MAIN_SCREEN_ATLAS; }
const QString& dialogs() { return EmbeddedAssets::DIALOGS_ASSETS0_ATLAS; }

QString randomGuest() { return QString::number(static_cast<int>(platform::randomReal() * 7) + 1); }
QString ownGuest() { return setting::GameSettings::avatarCurrentUserImageNum(); }

const LevelStar::Look& star() {
  static const LevelStar::Look look{"header/top left UI/xpstar/xpstar", main(), 16, 25};
  return look;
}
const LevelStar::Look& largeStar() {
  static const LevelStar::Look look{"inGameHeader/xpstar", main(), 26, 30};
  return look;
}
const LevelStar::Look& bigStar() {
  static const LevelStar::Look look{"profile/player/xp1", dialogs(), 24, 32};
  return look;
}
const ExperienceBar::Look& bar() {
  static const ExperienceBar::Look look{
      "header/top left UI/xpbar/full", "header/top left UI/xpbar/empty", main(), {6, 4}};
  return look;
}
const ExperienceBar::Look& largeBar() {
  static const ExperienceBar::Look look{
      "inGameHeader/xpbar2", "inGameHeader/xpbar1", main(), {6, 8}};
  return look;
}
const ExperienceBar::Look& smallBar() {
  static const ExperienceBar::Look look{
      "profile/player/xpbar2", "profile/player/xpbar1", dialogs(), {3, 4}};
  return look;
}

void place(platform::DisplayObject& object, double x, double y) {
  object.setX(x);
  object.setY(y);
}

// Parts that belong to the table; empty until it brings them.
Ref<Container> partOfTable(const char* className) {
  const auto part = as<Container>(platform::create(className));
  return part ? part : make<Container>();
}

}  // namespace

// The star.

LevelStar::LevelStar(const Look& look) { setLook(look); }

void LevelStar::setLook(const Look& look) {
  const QString level = text_ ? text_->text() : QString();
  removeChildren();
  const Ref<platform::Bitmap> picture = AssetsManager::getImg(look.picture, look.atlas);
  text_ = make<GuiTextQuick>(QString(), look.fontSize, 0, EmbeddedAssets::KOZGOPRO_HEAVY);
  text_->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
  text_->setMaxWidth(picture->width() - s(5));
  text_->setY(s(look.top));
  addChild(picture);
  addChild(text_);
  if (!level.isEmpty()) setLevel(level);
}

void LevelStar::setLevel(const QString& level) {
  Localization::setText(text_, level, Localization::FONT_FAT);
}

// The bar.

ExperienceBar::ExperienceBar(const Look& look) : bar(make<Container>()) { setLook(look); }

void ExperienceBar::setLook(const Look& look) {
  const double before = fill();
  removeChildren();
  const Ref<platform::Bitmap> empty = AssetsManager::getImg(look.empty, look.atlas);
  const Ref<platform::Bitmap> full = AssetsManager::getImg(look.full, look.atlas);
  bar = make<Container>();
  bar->graphics().fill(0x555555);
  bar->graphics().rect(0, 0, empty->width(), empty->height());
  place(*full, s(look.shift.x()), s(look.shift.y()));
  addChild(empty);
  addChild(full);
  addChild(bar);
  full->setMask(bar);
  setFill(before);
}

// Layouts.

void AvatarLayout::placePhoto(double x, double y) {
  place(*avatarBg, avatarFrame->x() + x, avatarFrame->y() + y);
  place(*avatarContainer, avatarFrame->x() + x, avatarFrame->y() + y);
}

AvatarAssets::AvatarAssets(bool isCurrentUser) {
  avatarFrame = AssetsManager::getImg("header/top left UI/ppic/Layer-74", main());
  avatarBg = AssetsManager::getImg(
      "guestImage/x33/neutral" + (isCurrentUser ? ownGuest() : randomGuest()), main());
  level = make<LevelStar>(star());
  levelBar = make<ExperienceBar>(bar());
  avatarFrame->setY(s(10));
  placePhoto(s(8), s(7));
  placeBar();
  for (const Ref<DisplayObject>& part :
       {Ref<DisplayObject>(avatarBg), Ref<DisplayObject>(avatarContainer),
        Ref<DisplayObject>(avatarFrame), Ref<DisplayObject>(levelBar), Ref<DisplayObject>(level)}) {
    addChild(part);
  }
  renewExp(17, QString());
  exp_->setY(levelBar->y() + s(6));
}

void AvatarAssets::placeBar() {
  place(*level, s(80), 0);
  place(*levelBar, level->x() + s(20), s(9));
}

// The text comes by value: it may be that of the element which is replaced.
void AvatarAssets::renewExp(int fontSize, QString text) {
  if (exp_) removeChild(exp_);
  exp_ = make<GuiTextQuick>(QString(), fontSize, 0xFFFFFF, QString(), 0);
  exp_->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
  exp_->setMaxWidth(levelBar->width());
  addChild(exp_);
  setExp(text);
}

void AvatarAssets::setExp(const QString& text) {
  Localization::setText(exp_, text, Localization::FONT_FAT);
  place(*exp_, levelBar->x() + (levelBar->width() - exp_->width()) / 2, levelBar->y() + s(7));
}

void AvatarAssets::setExpOnlyMode() {
  removeChild(avatarBg);
  removeChild(avatarContainer);
  removeChild(avatarFrame);
  level->setLook(largeStar());
  levelBar->setLook(largeBar());
  place(*levelBar, 0, 0);
  place(*level, levelBar->width() - s(25), -s(20));
  renewExp(22, exp_->text());
}

void AvatarAssets::setDefaultMode() {
  addChild(avatarBg);
  addChild(avatarContainer);
  addChild(avatarFrame);
  level->setLook(star());
  levelBar->setLook(bar());
  placeBar();
  renewExp(17, exp_->text());
}

ProfileAvatarAssets::ProfileAvatarAssets() {
  avatarFrame = AssetsManager::getImg("profile/player/ppic2", dialogs());
  avatarBg = AssetsManager::getImg("guestImage/x50/neutral" + ownGuest(), main());
  level = make<LevelStar>(bigStar());
  levelBar = make<ExperienceBar>(smallBar());
  placePhoto(s(10), s(10));
  place(*levelBar, -s(5), avatarFrame->height() + s(5));
  place(*level, levelBar->width() - s(15), levelBar->y() + s(8) - level->height() / 2);
  addChild(avatarBg);
  addChild(avatarContainer);
  addChild(avatarFrame);
  addChild(levelBar);
  addChild(level);
}

TableAvatarAssets::TableAvatarAssets()
    : timer(partOfTable("OpponentTimerAssets")), xpBoost(make<XPBoostAssets>(false)) {
  avatarFrame =
      AssetsManager::getImg("players/enemy/BASE", EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS);
  avatarBg = AssetsManager::getImg("guestImage/x43/neutral" + randomGuest(), main());
  level = make<LevelStar>(star());
  levelBar = make<ExperienceBar>(smallBar());
  place(*avatarBg, s(13), s(13));
  place(*avatarContainer, s(17), s(17));
  place(*timer, s(3), s(3));
  place(*level, avatarFrame->width() - 0.85 * level->width(),
        avatarFrame->height() - 0.85 * level->height());
  place(*xpBoost, avatarFrame->width() - 0.72 * xpBoost->width(),
        avatarFrame->height() - 0.72 * xpBoost->height());
  addChild(avatarBg);
  addChild(avatarContainer);
  addChild(avatarFrame);
  addChild(timer);
  addChild(level);
  addChild(xpBoost);
}

DailyRewardAvatarAssets::DailyRewardAvatarAssets() {
  avatarFrame = AssetsManager::getImg("header/top left UI/ppic/Layer-74", main());
  avatarBg = AssetsManager::getImg("header/top left UI/ppic/photo", main());
  level = make<LevelStar>(star());
  levelBar = make<ExperienceBar>(bar());
  placePhoto(s(8), s(7));
  place(*level, s(80), s(7));
  place(*levelBar, level->x() + s(20), level->y() + s(9));
  addChild(avatarBg);
  addChild(avatarContainer);
  addChild(avatarFrame);
}

GiftsSlotAvatarAssets::GiftsSlotAvatarAssets() {
  avatarFrame = AssetsManager::getImg("inbox/ppframe", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  avatarBg = AssetsManager::getImg("inbox/pp", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  level = make<LevelStar>(bigStar());
  levelBar = make<ExperienceBar>(smallBar());
  placePhoto(s(8), s(8));
  addChild(avatarBg);
  addChild(avatarContainer);
  addChild(avatarFrame);
}

}  // namespace der2::assets
