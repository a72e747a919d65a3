/*
 * Builds the player's corner of the header and the pulsing message badge on its inbox button.
 * `ProfileAssets` creates its parts once, and its two modes only move them and choose which are
 * children, so hidden parts keep their state. `CounterAssets` runs by itself: `setCount` shows or
 * hides it, and starts or stops the timer behind its beat.
 */
#include "client/main/view/header/ProfileAssets.h"

#include <numbers>

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/utils/BitmapTools.h"
#include "platform/Shape.h"

namespace der2::main::view::header {

using assets::EmbeddedAssets;
using kit::animationUtils::TweenFactory;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiTextQuick;
using kit::utils::BitmapTools;

namespace {

// Before scaling by `s`, like the other sizes here.
const QSize kBadge(35, 25);
constexpr double kBeat = 0.4;  // seconds to grow or to shrink
constexpr double kSwell = 1.2;
// Growing and shrinking take 0.8 seconds together, so the badge rests for about 1.7 seconds
// between beats. A shorter interval than 800 would let beats overlap.
constexpr double kBeats = 2500;  // milliseconds from one beat to the next

Ref<GuiBitmap> button(const char* picture) {
  const auto button = make<GuiBitmap>(QString("header/top left UI/Profile buton 2/") + picture,
                                      EmbeddedAssets::MAIN_SCREEN_ATLAS);
  button->setHandCursor(true);
  return button;
}

}  // namespace

// The plate is laid out around the origin, from minus half its size to plus half. Scaling works
// from the origin, so the badge swells evenly without being moved.
CounterAssets::CounterAssets()
    : counterTxt_(make<GuiTextQuick>(QString(), 18, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY)) {
  const QRectF area(-s(kBadge.width()) / 2, -s(kBadge.height()) / 2, s(kBadge.width()),
                    s(kBadge.height()));
  const auto plate = make<platform::Shape>();
  plate->graphics().gradientFill({0x8E0000, 0xFF0000}, {1, 1}, {0, 255}, area,
                                 std::numbers::pi / 2);
  plate->graphics().roundRect(area.x(), area.y(), area.width(), area.height(), s(16));
  // A bitmap, since Qt would wake other threads to draw the gradient in each frame of the pulse.
  const auto picture = BitmapTools::createBitmap(*plate);
  picture->moveTo(area.x(), area.y());
  addChild(picture);
  addChild(counterTxt_);
  // The badge lies over the inbox button, so it lets taps through to it.
  setTakesPointer(false);
  setChildrenTakePointer(false);
  setVisible(false);
}

// Negative counts are treated like 0. The text is centred again each time, since its width changes
// with the digits: 10 is wider than 9.
void CounterAssets::setCount(int count) {
  setVisible(count > 0);
  if (count <= 0) return stop();
  counterTxt_->setText(QString::number(count));
  counterTxt_->moveTo(-counterTxt_->width() / 2, -counterTxt_->height() / 2);
  play();
}

void CounterAssets::play() {
  // A running timer is left alone, so a new count changes the number without disturbing the rhythm
  // or starting a second timer.
  if (beats_ != 0) return;
  beat();
  beats_ = platform::every(kBeats, callback(this, &CounterAssets::beat));
}

// Storing 0 lets `play` start again later. The scale is restored by hand, because the tween may be
// removed halfway, at 1.1 for instance.
void CounterAssets::stop() {
  platform::cancel(std::exchange(beats_, 0));
  TweenFactory::removeTweensOf(this, false);
  setScale(1);
}

void CounterAssets::beat() {
  const auto scaleTo = [this](double scale, const platform::Callback& then) {
    TweenFactory::tweenTo(
        Ref<CounterAssets>(this), kBeat,
        Value::object({{"scaleX", scale}, {"scaleY", scale}, {"onComplete", then}}));
  };
  // The inner callback copies `scaleTo`, since the local one is gone by the time the badge has
  // grown. The second tween has nothing to call.
  scaleTo(kSwell, callback(this, [scaleTo] { scaleTo(1, {}); }));
}

ProfileAssets::ProfileAssets()
    : avatarContainer(make<assets::AvatarAssets>(true)),
      nameTxt(assets::GlobalAssets::getNewTextField(24, 300, 30)),
      optionsBtn(button("settings-copy-2")),
      inboxBtn(button("mail-copy-2")),
      counter(make<CounterAssets>()),
      newXp(make<assets::ValueChangeAnim>(
          make<GuiTextQuick>(QString(), 20, 0xFFFFFF, QString(), 0, 2), "{VALUE} XP")),
      xpBoost(make<assets::XPBoostAssets>()) {
  // The name, buttons and badge are placed here once, because only the lobby shows them. Parts
  // used in both modes are placed by the mode methods.
  nameTxt->moveTo(s(20), s(100));
  nameTxt->metaData = {.middle = true};
  optionsBtn->moveTo(s(122), s(50));
  inboxBtn->moveTo(s(186), s(50));
  counter->moveTo(s(235), s(52));
  avatarContainer->setHandCursor(true);
  avatarContainer->avatarFrame->setId("own_avatar");
  inboxBtn->setId("inbox_button");
  // As a child of the avatar, the flames stay below its experience text.
  avatarContainer->addChild(xpBoost);
  setLobbyMode();
}

// The boost's position is relative to the avatar: 65 within an avatar at 20 puts it at 85. The
// counter is added after the inbox button, so it is drawn above it.
void ProfileAssets::setLobbyMode() {
  avatarContainer->setDefaultMode();
  avatarContainer->moveTo(s(20), 0);
  xpBoost->setDefaultMode();
  xpBoost->moveTo(s(65), -s(13));
  newXp->moveTo(s(388), s(26));
  add(avatarContainer, nameTxt, optionsBtn, inboxBtn, counter, newXp);
}

// The boost needs no adding of its own, since it comes along as the avatar's child.
void ProfileAssets::setGameMode() {
  removeChildren();
  avatarContainer->setExpOnlyMode();
  avatarContainer->moveTo(0, 0);
  xpBoost->setLongMode();
  xpBoost->moveTo(s(254), -s(17));
  newXp->moveTo(s(110), s(65));
  add(avatarContainer, newXp);
}

}  // namespace der2::main::view::header
