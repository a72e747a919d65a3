/*
 * Builds the avatars from atlas pictures and switches the star and the bar between looks. A change
 * of look empties the container and makes its pictures and text field anew, so the level, the fill
 * and the experience text are read first and set again at the end. Each layout makes its parts,
 * places them relative to the frame or the bar, and then adds them from back to front. Sizes in
 * design pixels go through `s()` before they are used as positions.
 */
#include "client/assets/AvatarAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/setting/GameSettings.h"
#include "kit/guiModule/textures/AssetsManager.h"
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

}  // namespace

void LevelAssets::setDefaultMode() {
  setLook({"header/top left UI/xpstar/xpstar", main(), 18, 25});
}
void LevelAssets::setLargeMode() { setLook({"inGameHeader/xpstar", main(), 26, 30}); }

BigLevelAssets::BigLevelAssets() : LevelAssets({"profile/player/xp1", dialogs(), 24, 32}) {}

// Saves the level before the old field is dropped. On the first call, from a constructor, there is
// no field yet and the level stays empty.
void LevelAssets::setLook(const Look& look) {
  const QString level = text_ ? text_->text() : QString();
  removeChildren();
  const Ref<platform::Bitmap> picture = AssetsManager::getImg(look.picture, look.atlas);
  text_ = make<GuiTextQuick>(QString(), look.fontSize, 0, EmbeddedAssets::KOZGOPRO_HEAVY);
  text_->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
  text_->setMaxWidth(picture->width() - s(5));
  // Centres the field by its maximum width, not by its text, so this position holds for whatever
  // level is set later.
  text_->setX((picture->width() - text_->maxWidth()) / 2);
  text_->setY(s(look.top));
  fontSize_ = look.fontSize;
  // The new field stands at its normal height. Without this reset, a three-digit level would count
  // as already lowered, and `setLevel` would not move it.
  isLong_ = false;
  add(picture, text_);
  setLevel(level);
}

void LevelAssets::setLevel(const QString& level) {
  // Three digits are drawn smaller, and lower, so that they stay in the middle of the star.
  const bool isLong = level.size() > 2;
  text_->setTextSize(isLong ? fontSize_ * 0.7 : fontSize_);
  // Moves the text only when the length class changes. With font size 18, going from "99" to "100"
  // gives 1 - 0 and lowers it by s(3.6), "101" gives 0, and a return to "99" gives -1 and raises
  // it again.
  text_->moveBy(0, (isLong - isLong_) * s(fontSize_ * 0.2));
  isLong_ = isLong;
  Localization::setText(text_, level, Localization::FONT_FAT);
}

void BarAssets::setDefaultMode() {
  setLook({"header/top left UI/xpbar/full", "header/top left UI/xpbar/empty", main(), {6, 4}});
}
void BarAssets::setLargeMode() {
  setLook({"inGameHeader/xpbar2", "inGameHeader/xpbar1", main(), {6, 8}});
}

SmallBarAssets::SmallBarAssets()
    : BarAssets({"profile/player/xpbar2", "profile/player/xpbar1", dialogs(), {3, 4}}) {}

// Reads the fill from the old `bar` before replacing it. The header's initializer supplies an
// empty container, so the first call from a constructor has one to read.
void BarAssets::setLook(const Look& look) {
  const double before = fill();
  removeChildren();
  const Ref<platform::Bitmap> empty = AssetsManager::getImg(look.empty, look.atlas);
  const Ref<platform::Bitmap> full = AssetsManager::getImg(look.full, look.atlas);
  // This rectangle is the mask of the full picture. It is as wide as the empty picture and starts
  // at x 0, so a horizontal scale of 0.25 uncovers the full picture over the left quarter of that
  // width.
  bar = make<Container>();
  bar->graphics().fill(0x555555);
  bar->graphics().rect(0, 0, empty->width(), empty->height());
  full->moveTo(s(look.shift.x()), s(look.shift.y()));
  add(empty, full, bar);
  full->setMask(bar);
  // The new mask starts unscaled, so the bar would look full after each change of look without
  // this.
  setFill(before);
}

// Puts the guest picture and the container for the loaded photo at the same offset from the frame.
// The frame must have its final position first, since its coordinates are read here and not
// followed later.
void AvatarLayout::placePhoto(double x, double y) {
  avatarBg->moveTo(avatarFrame->x() + x, avatarFrame->y() + y);
  avatarContainer->moveTo(avatarFrame->x() + x, avatarFrame->y() + y);
}

AvatarAssets::AvatarAssets(bool isCurrentUser) {
  avatarFrame = AssetsManager::getImg("header/top left UI/ppic/Layer-74", main());
  avatarBg = AssetsManager::getImg(
      "guestImage/x33/neutral" + (isCurrentUser ? ownGuest() : randomGuest()), main());
  level = make<LevelAssets>();
  levelBar = make<BarAssets>();
  avatarFrame->setY(s(10));
  placePhoto(s(8), s(7));
  placeBar();
  // Later parts lie in front: the frame covers the edges of the photo, and the star covers the
  // start of the bar.
  add(avatarBg, avatarContainer, avatarFrame, levelBar, level);
  // Comes last, because the text takes its maximum width and its position from the bar.
  renewExp(18, QString());
}

// The bar is placed from the star's x, so the star has to move first.
void AvatarAssets::placeBar() {
  level->moveTo(s(80), 0);
  levelBar->moveTo(level->x() + s(20), s(9));
}

// `text` is passed by value, because it may belong to the element that is removed here.
void AvatarAssets::renewExp(int fontSize, QString text) {
  // There is no field on the first call. Later the old one must go, or two texts would lie over
  // each other.
  if (exp_) removeChild(exp_);
  exp_ = make<GuiTextQuick>(QString(), fontSize, 0xFFFFFF, QString(), 0);
  exp_->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
  exp_->setMaxWidth(levelBar->width());
  addChild(exp_);
  setExp(text);
}

void AvatarAssets::setExp(const QString& text) {
  Localization::setText(exp_, text, Localization::FONT_FAT);
  // The text is centred by its own size, so it must be set before this. Moving or resizing the bar
  // afterwards leaves the text behind until the next call.
  exp_->moveTo(levelBar->x() + (levelBar->width() - exp_->width()) / 2,
               levelBar->y() + (levelBar->height() - exp_->height()) / 2);
}

// The portrait's parts leave the display list, but the fields still hold them, so `setDefaultMode`
// can put them back. The looks change before anything is placed, because the star's position
// depends on the width of the large bar.
void AvatarAssets::setExpOnlyMode() {
  removeChild(avatarBg);
  removeChild(avatarContainer);
  removeChild(avatarFrame);
  level->setLargeMode();
  levelBar->setLargeMode();
  levelBar->moveTo(0, 0);
  level->moveTo(levelBar->width() - s(25), -s(20));
  renewExp(22, exp_->text());
}

void AvatarAssets::setDefaultMode() {
  // Behind the star and the bar.
  addChildAt(avatarFrame, 0);
  // Each insertion at index 0 pushes the earlier ones up, so the final order from the back is
  // guest picture, photo, frame.
  addChildAt(avatarContainer, 0);
  addChildAt(avatarBg, 0);
  level->setDefaultMode();
  levelBar->setDefaultMode();
  placeBar();
  renewExp(18, exp_->text());
}

ProfileAvatarAssets::ProfileAvatarAssets() {
  avatarFrame = AssetsManager::getImg("profile/player/ppic2", dialogs());
  avatarBg = AssetsManager::getImg("guestImage/x50/neutral" + ownGuest(), main());
  level = make<BigLevelAssets>();
  levelBar = make<SmallBarAssets>();
  placePhoto(s(10), s(10));
  levelBar->moveTo(-s(5), avatarFrame->height() + s(5));
  // Puts the middle of the star 8 design pixels below the top of the bar, whatever the star's
  // height.
  level->moveTo(levelBar->width() - s(15), levelBar->y() + s(8) - level->height() / 2);
  add(avatarBg, avatarContainer, avatarFrame, levelBar, level);
}

void ProfileAvatarAssets::setGuestImage(const QString& number) {
  const QString shown = number.isEmpty() ? ownGuest() : number;
  // Swaps the pixels inside the existing bitmap, which keeps its position and its place behind the
  // photo and the frame.
  avatarBg->setPixels(AssetsManager::getImg("guestImage/x50/neutral" + shown, main())->pixels());
}

TableAvatarAssets::TableAvatarAssets()
    : guestImageNum(randomGuest()),
      timer(GlobalAssets::getClip("table_avatar_turn")),
      xpBoost(make<XPBoostAssets>(false)) {
  avatarFrame =
      AssetsManager::getImg("players/enemy/BASE", EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS);
  avatarBg = AssetsManager::getImg("guestImage/x43/neutral" + guestImageNum, main());
  level = make<LevelAssets>();
  levelBar = make<SmallBarAssets>();
  avatarBg->moveTo(s(13), s(13));
  avatarContainer->moveTo(s(17), s(17));
  timer->moveTo(s(3), s(3));
  timer->setVisible(false);
  avatarFrame->setId("opponent_avatar");
  // Leaves 0.85 of the star inside the frame's corner: a star 40 pixels wide covers the last 34
  // pixels of the frame and sticks out by 6.
  level->moveTo(avatarFrame->width() - 0.85 * level->width(),
                avatarFrame->height() - 0.85 * level->height());
  xpBoost->moveTo(avatarFrame->width() - 0.72 * xpBoost->width(),
                  avatarFrame->height() - 0.72 * xpBoost->height());
  add(avatarBg, avatarContainer, avatarFrame, timer, level, xpBoost);
}

// `level` and `levelBar` stay null here and in `GiftsSlotAvatarAssets`, so code that handles any
// `AvatarLayout` must check them.
DailyRewardAvatarAssets::DailyRewardAvatarAssets() {
  avatarFrame = AssetsManager::getImg("header/top left UI/ppic/Layer-74", main());
  avatarBg = AssetsManager::getImg("header/top left UI/ppic/photo", main());
  placePhoto(s(8), s(7));
  add(avatarBg, avatarContainer, avatarFrame);
}

GiftsSlotAvatarAssets::GiftsSlotAvatarAssets() {
  avatarFrame = AssetsManager::getImg("inbox/ppframe", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  avatarBg = AssetsManager::getImg("inbox/pp", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  placePhoto(s(8), s(8));
  add(avatarBg, avatarContainer, avatarFrame);
}

}  // namespace der2::assets
