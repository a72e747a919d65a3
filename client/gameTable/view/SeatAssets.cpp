/*
 * Builds and animates the parts of a seat at the table: the number of cards left, the medal with
 * its light after a game, and the layout of an opponent's seat. The opponent's constructor takes
 * coordinates from `sideOf`, and `placeAction` and `setChipsInUse` read the same values later to
 * move single parts. A medal runs on a timer: `show` begins with `hide`, and `fade` ends in it, so
 * one method clears whatever is left. The light is a container apart from the medal, so both have
 * to be faded and cleared together.
 */
#include "client/gameTable/view/SeatAssets.h"

#include <cmath>
#include <numbers>

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::BouncingTextField;
using assets::EmbeddedAssets;
using assets::ValueChangeAnim;
using core::Localization;
using kit::animationUtils::TweenFactory;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::textures::AssetsManager;

namespace {

constexpr std::uint32_t kGood = 0x49C98B;
constexpr std::uint32_t kStandard = 0xF7931A;
constexpr std::uint32_t kBad = 0xFF5548;

const QString& atlas() { return EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS; }

// In seconds. The winner's medal stays until the chips have reached him.
constexpr double kMedalTime = 3.7;
constexpr double kFading = 0.3;
constexpr int kGlints = 40;

Ref<platform::Bitmap> picture(const QString& name, double size) {
  return AssetsManager::getImg(name, atlas(),
                               size * kit::guiModule::GuiModuleSettings::SCALING_FACTOR());
}

// An ease that ends where it began: the sine is 0 at t = 0, 1 at t = d / 2 and 0 again at t = d. A
// glint's alpha, tweened towards 1, therefore peaks halfway and is back at 0 at the end.
double thereAndBack(double t, double b, double c, double d) {
  return b + c * std::sin(std::numbers::pi * t / d);
}

Ref<GuiTextQuick> label(int size) {
  return make<GuiTextQuick>(QString(), size, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY, 0, 2);
}

// Positions beside the avatar, in design pixels from its left edge.
struct Side {
  double plate;
  double cards;
  double middle;  // of plate and cards together
  // The last action lies between the speech bubble and the chips; a gain or loss lies below the
  // chips, clear of the gain on the player's own side. The top seat has no room there, so both lie
  // to the left of its avatar.
  QPointF action;
  QPointF change;
};
// Each kind other than Left and Right gets the last row. The right seat has negative x values
// because its parts lie to the left of the avatar.
Side sideOf(SeatKind kind) {
  if (kind == SeatKind::Left) return {172, 114, 183, {195, 19}, {170, 130}};
  if (kind == SeatKind::Right) return {-144, -60, -75, {-87, 19}, {-62, 130}};
  return {114, 198, 183, {-14, 36}, {-14, 76}};
}

}  // namespace

CardsNumBgAssets::CardsNumBgAssets(SeatKind kind)
    : GuiBitmap(kind == SeatKind::Own    ? "players/player/player cards/cardimg"
                : kind == SeatKind::Left ? "players/enemy/cardLeft"
                                         : "players/enemy/cardRight",
                atlas()) {}

CardsNumAssets::CardsNumAssets(SeatKind kind)
    : own_(kind == SeatKind::Own),
      cards_(make<CardsNumBgAssets>(kind)),
      number_(make<GuiTextQuick>(QString(), own_ ? 40 : 28, 0xFFFFFF,
                                 EmbeddedAssets::KOZGOPRO_HEAVY, 0x081226, 2)) {
  add(cards_, number_);
}

// A count of 0 only hides the parts and leaves `count_` alone. When the same number returns, its
// text and colour are still right, so just the visibility has to change.
void CardsNumAssets::setCount(int count) {
  setVisible(count > 0);
  if (count <= 0 || std::exchange(count_, count) == count) return;
  const std::uint32_t few = own_ ? kGood : kBad;
  const std::uint32_t many = own_ ? kBad : kGood;
  // Two digits have to fit on the front card too.
  number_->setTextSize(count < 10 ? (own_ ? 40 : 28) : (own_ ? 32 : 24));
  // On the player's own seat 3 is green, 4 to 9 orange and 10 red; on another seat 3 is red and 10
  // green.
  number_->setTextColor(count <= 3 ? few : count < 10 ? kStandard : many);
  Localization::setText(number_, QString::number(count), Localization::FONT_FAT);
  number_->moveTo((cards_->width() - number_->width()) / 2 + s(3),
                  (cards_->height() - number_->height()) / 2);
}

void PlaceAssets::show(int place) {
  constexpr double afterBetterOne = 0.5;
  // Clears an earlier medal and its timer, so a second call starts afresh and a place outside 1 to
  // 3 does nothing but clear.
  hide();
  if (place < 1 || place > 3) return;
  if (place == 1) shine();
  const auto medal = picture("medals/" + QString::number(place), size_);
  medal->setAlpha(0);
  medal->setY(s(40));
  addChild(medal);
  // No delay for the first place, 0.5 s for the second, 1 s for the third. The timer below does
  // not wait for it, so the third medal has 2.7 s before it fades.
  const double delay = (place - 1) * afterBetterOne;
  TweenFactory::tweenTo(medal, 0.2, Value::object({{"alpha", 1}, {"delay", delay}}));
  TweenFactory::tweenTo(
      medal, 1.2,
      Value::object({{"y", 0}, {"delay", delay}, {"ease", kit::animationUtils::Elastic::easeOut}}));
  end_ = platform::after(1000 * kMedalTime, callback(this, &PlaceAssets::fade));
}

// Opens like a fan, then pulses. It stops turning before the chips fly: rotated pictures are slow.
void PlaceAssets::shine() {
  constexpr double reach = 3.2;  // in medal widths
  const auto rays = picture("medals/rays", reach * size_);
  // Puts the middle of the rays on the light's origin, the point around which the light scales and
  // turns.
  rays->moveTo(-rays->width() / 2, -rays->height() / 2);
  light->addChild(rays);
  for (int i = 0; i < kGlints; ++i) sendGlint(i, rays->width() / 2);
  constexpr double opening = 0.7;
  // Set anew each time, since `hide` resets only the alpha of the light.
  light->setScale(0.3);
  light->setRotation(-90);
  TweenFactory::tweenTo(light, opening,
                        Value::object({{"scaleX", 1},
                                       {"scaleY", 1},
                                       {"rotation", 0},
                                       {"ease", kit::animationUtils::Back::easeOut}}));
  TweenFactory::tweenTo(rays, 0.8,
                        Value::object({{"alpha", 0.7}, {"loop", TweenFactory::OSCILLATE}}));
}

// A glint flies outwards with the rays and fades on its way. The golden angle from one glint to the
// next keeps them from clustering.
void PlaceAssets::sendGlint(int number, double reach) {
  constexpr double time = 1.1;
  constexpr double goldenAngle = 2.4;
  // Starts are spread over the medal's time: glint 1 waits 0.0925 s, glint 39 about 3.6 s. The
  // last ones are still flying when `fade` begins at 3.7 s, and `hide` removes them.
  const double delay = kMedalTime * number / kGlints;
  const auto glint = picture("medals/glint", size_ * (2 + number % 3) / 4);
  const double angle = goldenAngle * number;
  // The remainder gives 0.6, 0.8, 1 or 1.2 times `reach`, so the glints do not all end on one
  // circle.
  const QPointF way = reach * (3 + number % 4) / 5 * QPointF(std::cos(angle), std::sin(angle));
  const QPointF middle = QPointF(glint->width(), glint->height()) / 2;
  const QPointF start = 0.3 * way - middle;
  const QPointF end = way - middle;
  glint->moveTo(start.x(), start.y());
  glint->setAlpha(0);
  light->addChild(glint);
  TweenFactory::tweenTo(
      glint, time,
      Value::object({{"alpha", 1}, {"delay", delay}, {"ease", callback(&thereAndBack)}}));
  TweenFactory::tweenTo(glint, time,
                        Value::object({{"x", end.x()},
                                       {"y", end.y()},
                                       {"delay", delay},
                                       {"ease", kit::animationUtils::Quad::easeOut}}));
}

void PlaceAssets::fade() {
  const auto gone =
      Value::object({{"alpha", 0}, {"onComplete", callback(this, &PlaceAssets::hide)}});
  // The light is not a child of this container, so it needs a tween of its own. One `onComplete`
  // is enough: both tweens last equally long, and `hide` clears both parts.
  TweenFactory::tweenTo(Ref(this), kFading, gone);
  TweenFactory::tweenTo(light, kFading, Value::object({{"alpha", 0}}));
}

void PlaceAssets::hide() {
  platform::cancel(std::exchange(end_, 0));
  for (Container* part : {static_cast<Container*>(this), light.get()}) {
    TweenFactory::removeTweensOf(part, false);
    part->removeChildren();
    // `fade` leaves both at 0, and the next medal would stay invisible.
    part->setAlpha(1);
  }
}

AbstractPlayerAssets::AbstractPlayerAssets(SeatKind kind, const Ref<platform::Clip>& timer,
                                           const Label& timerLabelF)
    : cards(make<CardsNumAssets>(kind)),
      place(make<PlaceAssets>(kind == SeatKind::Own ? 0.5 : 0.25)),
      score(make<ValueChangeAnim>(label(46), ValueChangeAnim::kValue, 2)),
      action(make<BouncingTextField>(label(kind == SeatKind::Own ? 48 : 32),
                                     kind == SeatKind::Own ? 1.5 : 0.7)),
      cardExplosion(make<CardExplosionAssets>()),
      timer(timer),
      timerLabelF(timerLabelF) {
  score->setGold();
}

// Makes the avatar first: the base class needs its timer before the `avatar` member exists, so a
// second constructor receives it as an argument.
OpponentAssets::OpponentAssets(SeatKind kind)
    : OpponentAssets(kind, make<assets::TableAvatarAssets>()) {}

OpponentAssets::OpponentAssets(SeatKind kind, const Ref<assets::TableAvatarAssets>& avatar)
    : AbstractPlayerAssets(kind, avatar->timer),
      avatar(avatar),
      nickF(label(24)),
      chatMessage(make<ChatMessageAssets>(kind == SeatKind::Right)),
      waiting(make<WaitingAssets>()),
      kind_(kind) {
  const Side side = sideOf(kind);
  chips->moveTo(s(side.plate + 7), s(63));
  // This position counts from the chips, so they have to be moved first. For the left seat it is
  // 170 - 179 = -9 across and 130 - 63 = 67 down.
  chips->change->moveTo(s(side.change.x()) - chips->x(), s(side.change.y()) - chips->y());
  if (kind == SeatKind::Top) {
    chips->change->setAnchor(1);
    action->setAnchor(1);
  }
  placeAction(false);
  score->moveTo(s(side.middle), s(70));
  place->moveTo(s(19), s(19));
  place->light->moveTo(s(54), s(54));
  waiting->moveTo(s(19), s(19));
  // Covers the face, but not the nick above it.
  cardBlink->moveTo(s(54), s(75));
  cardExplosion->setScale(0.5);
  cardExplosion->moveTo(s(70), -s(10));
  chatMessage->moveTo(kind == SeatKind::Right ? -s(4) - chatMessage->width() : s(112),
                      kind == SeatKind::Top ? -s(42) : -s(74));
  // Gains and losses show in front of the speech bubble, the last action behind the avatar.
  add(place->light, action, avatar, nickF, chatMessage, chips, cards, waiting, cardExplosion, place,
      score, cardBlink);
  setChipsInUse(true);
}

void OpponentAssets::setTaken(bool taken) {
  avatar->avatarBg->setVisible(taken);
  waiting->setVisible(!taken);
}

void OpponentAssets::placeAction(bool aboveAll) {
  const QPointF place = sideOf(kind_).action;
  // For the side seats `aboveAll` raises the label from 19 to 0; the top seat's label stays at 36
  // either way.
  action->moveTo(s(place.x()), s(place.y() - (aboveAll && kind_ != SeatKind::Top ? 19 : 0)));
}

void OpponentAssets::setChipsInUse(bool inUse) {
  cards->moveTo(s(inUse ? sideOf(kind_).cards : 27), s(inUse ? 42 : 112));
}

}  // namespace der2::gameTable
