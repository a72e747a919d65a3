/*
 * Builds a column of three boost buttons and fills each from a `Boost`. `setBoost` chooses what
 * belongs to the boost, such as picture, prices and padlock, and then calls `update` for what
 * follows its time and state: the timer, the cursor and the dimming. A button without a boost is
 * hidden.
 */
#include "client/gameTable/view/BoostsAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/gameTable/BoostEffects.h"
#include "devlibs/devlib/display/GraphicUtils.h"
#include "devlibs/devlib/formatters/DateFormatter.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using devlib::formatters::DateFormatter;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::textures::AssetsManager;

namespace {

constexpr double kSize = 110;
constexpr double kGap = 10;

Ref<platform::Bitmap> picture(const QString& name) {
  return AssetsManager::getImg(name, EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS);
}

// Empty if the boost has no picture.
QString pictureOf(const QString& boost) {
  // Built once, at the first call.
  static const QHash<QString, QString> pictures{
      {IBoostEffect::SHOW_TWO_SPADES, "boost/show 2/Layer-78"},
      {IBoostEffect::CARD_EXPLOSION, "boost/card explosion/Layer-78"},
      {IBoostEffect::XP_MULTIPLIER, "boost/doublelxp/Layer-78"}};
  return pictures.value(boost);
}

Ref<BoostFigureAssets> price() {
  const auto coin = make<BoostFigureAssets>("boost/card explosion/FENNIK");
  coin->moveTo(s(76), s(66));
  return coin;
}

// At the upper edge, where it covers little of the boost's picture.
Ref<platform::Bitmap> padlock() {
  const auto lock = AssetsManager::getImg("tables/group/lock sign/LOCKpad",
                                          EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS);
  // Multiplies the scale that the picture came with. The width is read only afterwards, since
  // centring needs the final size.
  lock->setScale(0.3 * lock->scaleX());
  lock->moveTo((s(kSize) - lock->width()) / 2, -s(2));
  return lock;
}

}  // namespace

// The parameter hides the function of the same name, hence the qualified call.
BoostFigureAssets::BoostFigureAssets(const QString& picture)
    : picture_(gameTable::picture(picture)),
      text_(make<GuiTextQuick>(QString(), 21, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY)) {
  add(picture_, text_);
}

void BoostFigureAssets::setFigure(const QString& figure) {
  text_->setText(figure);
  // Centred again for each text, as its width changes: a text 20 wide on a picture 50 wide starts
  // at 15.
  text_->moveTo((picture_->width() - text_->width()) / 2,
                (picture_->height() - text_->height()) / 2);
}

BoostListItemLockedAssets::BoostListItemLockedAssets()
    : levelF(make<BoostFigureAssets>("boost/card explosion/STAR")), priceF(price()) {
  levelF->moveTo(-s(14), s(70));
  add(padlock(), levelF, priceF);
}

BoostListItemAssets::BoostListItemAssets()
    : icon_(make<Container>()),
      price_(price()),
      locked_(make<BoostListItemLockedAssets>()),
      timer_(make<BoostFigureAssets>("players/enemy/chipbg")) {
  setChildrenTakePointer(false);
  setVisible(false);
  timer_->moveTo(-s(4), s(74));
  add(icon_, price_, locked_, timer_);
}

// Null only hides the button; the old contents stay until the next boost replaces them.
void BoostListItemAssets::setBoost(const Ref<Boost>& boost) {
  boost_ = boost;
  setVisible(boost != nullptr);
  if (!boost) return;
  // Otherwise the pictures of earlier boosts would pile up.
  icon_->removeChildren();
  const QString name = pictureOf(boost->id);
  if (!name.isEmpty()) icon_->addChild(picture(name));
  // Set here and not in `update`, so after `Boost::unlock` the button needs `setBoost` again to
  // swap the padlock for the price.
  price_->setVisible(!boost->locked);
  price_->setFigure(boost->coinsUseCost);
  locked_->setVisible(boost->locked);
  locked_->levelF->setFigure(boost->minLevel);
  locked_->priceF->setFigure(boost->coinsUnlockCost);
  update();
}

void BoostListItemAssets::update() {
  if (!boost_) return;
  setHandCursor(boost_->locked || boost_->active);
  const bool running = boost_->timeLeft > 0;
  timer_->setVisible(running);
  timer_->setFigure(
      DateFormatter::formatSince(boost_->timeLeft * DateFormatter::SECOND_MS, "NN:SS"));
  // A boost that is locked, active or still running keeps its full colours, which also undoes an
  // earlier dimming. Any other one turns grey and half transparent.
  if (boost_->locked || boost_->active || running) {
    setFilters({});
    setAlpha(1);
  } else {
    devlib::display::GraphicUtils::makeGrayscale(*this);
    setAlpha(0.5);
  }
}

BoostsAssets::BoostsAssets() {
  for (int i = 1; i <= 3; ++i) {
    items += make<BoostListItemAssets>();
    // Stacks upwards from 0: before scaling, the tops lie at -110, -230 and -350, which leaves a
    // gap of 10 between the buttons.
    items.last()->setY(-i * s(kSize) - (i - 1) * s(kGap));
    addChild(items.last());
  }
}

}  // namespace der2::gameTable
