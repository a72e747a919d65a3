/*
 * Builds the card of a table and the cover that lies over it while the table is locked, with
 * pictures from one atlas. The constructors lay out all parts once, and the other methods here
 * then change only pixels, visibility, alpha and scale. A colour given to the card is passed on to
 * the cover, so that the two match. `open` leaves the cover transparent and its offer at scale 0,
 * and `showLock` undoes both, so it must run before a used cover can show a lock again.
 */
#include "client/lobby/TableViewAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/effects/MetalEffect.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::lobby {

using gameElements::BrisloLabel;
using kit::animationUtils::TweenFactory;
using kit::guiModule::textures::AssetsManager;
using platform::Bitmap;

namespace {

constexpr double kTint = 0.6;
constexpr int kTextHeight = 40;
constexpr double kPriceStrength = 6;

Ref<Bitmap> picture(const QString& name) {
  return AssetsManager::getImg(name, assets::EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS);
}
Ref<Bitmap> front(const char* colour) {
  return picture(QString("tables/group/texts G/kings/front-") + colour);
}
Ref<Bitmap> plate(const char* colour) {
  return picture(QString("tables/group/lock sign/") + colour);
}

Ref<BrisloLabel> label(double width, int height, int fontSize) {
  return make<BrisloLabel>(width, s(height), fontSize, 0xFFFFFF, 0, "center");
}

// The last letter of a colour's picture names. Unknown colours are bronze.
const char* letterOf(unsigned colour) { return colour == 2 ? "S" : colour == 3 ? "G" : "B"; }

}  // namespace

// `offer()` runs while the members are still being initialized. It reads the pictures and the
// labels, so `offer_` must stay the last member declared in the header.
BlockerAssets::BlockerAssets()
    : tint_(picture("tables/group/lock sign/Layer-81")),
      lock_(picture("tables/group/lock sign/LOCKpad")),
      unlockApla_(plate("B")),
      unlockForTxt(label(tint_->width(), kTextHeight, 20)),
      promptTxt(make<BrisloLabel>(s(144), s(70), 18, 0xFFFFFF, -3, "center")),
      fenniksTxt(label(s(60), 50, 22)),
      offer_(make<assets::CSprite>(QString(), offer())) {
  lock_->moveTo((tint_->width() - lock_->width()) / 2,
                (tint_->height() - lock_->height()) / 2 - s(30));
  // Lifts the offer by the height of its top text line, so that this line ends where the lock
  // begins.
  offer_->setY(lock_->y() - s(kTextHeight));
  add(tint_, lock_, offer_);
  effects::MetalEffect::registerText(unlockForTxt->textField);
  effects::MetalEffect::registerText(promptTxt->textField);
  effects::MetalEffect::registerText(fenniksTxt->textField, kPriceStrength);
  showLock(true);
}

// The text is above the lock. The plate covers the lock's lower edge.
Ref<platform::Container> BlockerAssets::offer() const {
  // The offer itself starts kTextHeight above the lock, so the plate's top is at lock y - 40 + 40
  // + lock height - 10. That is 10 units above the lock's lower edge.
  unlockApla_->moveTo((tint_->width() - unlockApla_->width()) / 2,
                      s(kTextHeight) + lock_->height() - s(10));
  unlockForTxt->setY(s(5));
  promptTxt->moveTo(unlockApla_->x() + s(12), unlockApla_->y() + s(5));
  promptTxt->textField->setWordWrap(true);
  promptTxt->textField->metaData->middle = true;
  // In the coin at the plate's right end.
  fenniksTxt->moveTo(unlockApla_->x() + s(165), unlockApla_->y() + s(15));
  fenniksTxt->textField->metaData->middle = true;
  const auto offer = make<platform::Container>();
  offer->add(unlockApla_, unlockForTxt, promptTxt, fenniksTxt);
  return offer;
}

// Only the pixels change. The plate keeps the place that was worked out from the bronze one.
void BlockerAssets::selectFrame(unsigned colour) {
  unlockApla_->setPixels(plate(letterOf(colour))->pixels());
}

// Also resets what `open` has animated. The tint gets its alpha back even if `shown` is false,
// since a table that is coming soon is tinted but has no lock.
void BlockerAssets::showLock(bool shown) {
  tint_->setAlpha(kTint);
  lock_->setAlpha(1);
  lock_->setVisible(shown);
  offer_->setScale(1);
  offer_->setVisible(shown);
}

void BlockerAssets::open(const platform::Callback& opened) {
  TweenFactory::tweenTo(
      offer_, 0.5,
      Value::object({{"scaleX", 0}, {"scaleY", 0}, {"ease", kit::animationUtils::Back::easeIn}}));
  // The fades start at 1.4, well after the offer has shrunk at 0.5, and end at 1.7. Only the
  // lock's fade carries `opened`, so the callback is not run twice.
  const auto fade = [](const Ref<Bitmap>& part, const platform::Callback& then) {
    TweenFactory::tweenTo(part, 0.3,
                          Value::object({{"alpha", 0}, {"delay", 1.4}, {"onComplete", then}}));
  };
  fade(tint_, {});
  fade(lock_, opened);
}

TableViewAssets::TableViewAssets()
    : character_(make<Bitmap>()),
      front_(front("B")),
      title(label(front_->width() - s(10), 30, 24)),
      subtitle(label(front_->width() - s(10), 25, 18)),
      speedTitle(label(column(), 25, 18)),
      speed(label(column(), 25, 20)),
      playersTitle(label(column(), 25, 18)),
      players(label(column(), 25, 20)),
      stakeTitle(label(column(), 25, 18)),
      stake(label(column(), 25, 20)),
      blocker(make<BlockerAssets>()) {
  // The order of adding is the order of drawing: the character is behind the front, and the
  // blocker, added last, covers the labels too.
  add(character_, front_);
  put(title, 0, s(5));
  put(subtitle, 0, s(29));
  // The values start 42 units above the lower edge and are 25 high, so they end 17 above it. Their
  // titles take the 25 units before them.
  const double bottom = front_->height() - s(42);
  double x = 0;
  for (const auto& [name, value] :
       {std::pair(speedTitle, speed), {playersTitle, players}, {stakeTitle, stake}}) {
    put(name, x, bottom - s(25));
    put(value, x, bottom);
    x += column();
  }
  addChild(blocker);
}

// `put` adds a margin of 5 units on the left, and the 10 subtracted here leave the same on the
// right.
double TableViewAssets::column() const { return (front_->width() - s(10)) / 3; }

void TableViewAssets::put(const Label& label, double x, double y) {
  label->moveTo(s(5) + x, y);
  effects::MetalEffect::registerText(label->textField);
  addChild(label);
}

void TableViewAssets::selectFrame(unsigned colour) {
  front_->setPixels(front(letterOf(colour))->pixels());
  blocker->selectFrame(colour);
}

// For example, "img/kings/anna.png" becomes "anna.png", then "anna", and is looked up as
// "tables/group/texts G/kings/anna".
void TableViewAssets::setAvatar(const QString& path) {
  const QString name = "tables/group/texts G/kings/" + path.section(u'/', -1).section(".png", 0, 0);
  const bool known =
      AssetsManager::hasBitmap(name, assets::EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS);
  character_->setPixels(known ? picture(name)->pixels() : nullptr);
}

// The front's width plus a gap of 2 units, cut to whole pixels because the strip counts its slots
// in whole pixels.
int TableViewAssets::slotWidth() { return static_cast<int>(front("B")->width() + s(2)); }

}  // namespace der2::lobby
