/*
 * Turns packages into shop tiles, and a tap on a tile into a purchase event. PremiumPackages takes
 * a finished row, gives each tile a BuyPremiumItem and hands packages out by position. The item
 * fills its tile through the virtual showPackage, so plain and combo tiles share one controller.
 * On a tap it dispatches a BuyPremiumEvent, which the row sends on as a clone, so an owner needs
 * to listen to the row only.
 */
#include "client/main/view/buyPremium/PremiumPackages.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "platform/Text.h"

namespace der2::main::view::buyPremium {

using effects::goldText;
using effects::setGold;
using kit::guiModule::gui::GuiBitmap;

namespace {

// In design pixels. The amount and the price of a plain tile are centred in boxes of this width.
constexpr int kTileWidth = 170;

Ref<GuiBitmap> picture(const QString& name) {
  return make<GuiBitmap>("purchase/" + name, assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS);
}

QString grouped(std::int64_t amount) {
  return dorvanuke::utils::StringUtil::addComas(QString::number(amount));
}

}  // namespace

QString priceText(const PremiumPackageVO& package) {
  // Rounds to two decimals: 4.987 becomes 498.7 + 0.5 = 499.2, then 499, then 4.99.
  const double price = std::floor(package.getPrice() * 100 + 0.5) / 100;
  // The rounded price picks the format, so 999.996 counts as 1000 and gets the short form. Below
  // that, QString::number keeps six significant digits, enough for 999.99, and drops trailing
  // zeros.
  return price < 1000 ? QString::number(price)
                      : devlib::formatters::NumberFormatter::formatBigNumber(price, 2);
}

// The text box has room for the longest word but not for two, so each word gets its own line.
BuyPremiumItemLabel::BuyPremiumItemLabel(bool isBestOffer)
    : bestOfferTxt(goldText(isBestOffer ? 18 : 15, isBestOffer ? effects::TextBox{12, 0, 56, 80}
                                                               : effects::TextBox{7, 0, 66, 80})) {
  add(picture(isBestOffer ? "buy fenniks/bestofferimg" : "buy fenniks/topsellerimg"), bestOfferTxt);
}

BuyPremiumItemAssets::BuyPremiumItemAssets()
    : BuyPremiumItemAssets(Look{"buy chips/1", 102, 24, {0, 200, kTileWidth, 34}}) {
  // Made here and not in the shared constructor, so both stay null in a combo tile. An override of
  // showPackage there must not call this class's version.
  amountTxt_ = goldText(28, {0, 164, kTileWidth, 36});
  discountTxt_ = goldText(22, {12, 12, 142, 30}, "right");
  add(amountTxt_, discountTxt_);
}

// The part that both kinds of tile share. The icon's container goes in first, so the price and the
// badges lie in front of the picture even after setPicture changes it.
BuyPremiumItemAssets::BuyPremiumItemAssets(const Look& look)
    : priceCurrencyTxt(goldText(look.priceSize, look.price)) {
  add(icon_, priceCurrencyTxt, bestOffer, topSeller);
  setPicture(look.picture);
  // Both badges have the same place, 14 design pixels above the tile's top edge.
  for (const auto& badge : {bestOffer, topSeller}) badge->moveTo(s(look.badgeX), -s(14));
  setHandCursor(true);
  // The tile is to be the target of the pointer as a whole, not the texts or pictures in it.
  setChildrenTakePointer(false);
}

void BuyPremiumItemAssets::setPicture(const QString& name) {
  // A tile is filled again whenever packages arrive, so the old picture has to go first.
  icon_->removeChildren();
  icon_->addChild(picture(name));
}

void BuyPremiumItemAssets::showPackage(const PremiumPackageVO& package, int number) {
  // A package with 0 chips and 50 coins in tile 3 shows "buy fenniks/3" and the amount 50. Equal
  // amounts count as chips.
  const bool showsCoins = package.coins() > package.chips();
  setPicture(QString(showsCoins ? "buy fenniks/%1" : "buy chips/%1").arg(number));
  setGold(amountTxt_, grouped(std::max(package.coins(), package.chips())));
  setGold(discountTxt_, "+" + QString::number(package.discount) + "%");
  // Makes room for a badge.
  discountTxt_->setX(s(package.bestOffer || package.topSeller ? -44 : 12));
  showBadges(package);
}

// A badge reaches into the next tile, so this one comes to the front.
void BuyPremiumItemAssets::showBadges(const PremiumPackageVO& package) {
  // Set both ways each time, since the tile may still show the badge of an earlier package.
  bestOffer->setVisible(package.bestOffer);
  topSeller->setVisible(package.topSeller);
  if (package.bestOffer || package.topSeller)
    parent()->addChild(Ref<platform::DisplayObject>(this));
}

BuyComboPremiumItemAssets::BuyComboPremiumItemAssets()
    : BuyPremiumItemAssets(Look{"mega combo deal/megacombobg", 462, 26, {0, 95, 530, 38}}) {
  const auto chips = picture("combo deal/comboimg1");
  const auto coins = picture("combo deal/comboimg2");
  chips->moveTo(s(130), s(46));
  coins->moveTo(s(300), s(46));
  add(nameTxt_, chips, chipsTxt_, coins, coinsTxt_);
}

// The number is not used: the background was set in the constructor and is the same for each combo
// package.
void BuyComboPremiumItemAssets::showPackage(const PremiumPackageVO& package, int /*number*/) {
  // Capitals come before escaping, because they would spoil an entity: "&amp;" would turn into
  // "&AMP;".
  setGold(nameTxt_, platform::escapeHtml(platform::plainText(package.title).toUpper()));
  setGold(chipsTxt_, grouped(package.chips()));
  setGold(coinsTxt_, grouped(package.coins()));
  showBadges(package);
}

BuyPremiumItem::BuyPremiumItem(const Ref<BuyPremiumItemAssets>& assets, int number,
                               const QString& screen, const QString& badgeId)
    : ViewController(assets), number_(number), screen_(screen) {
  // The badge texts do not depend on the package, so they are written once. Later calls only show
  // or hide the badges.
  setGold(assets->bestOffer->bestOfferTxt, common::IMVCActor::localization()->getText(badgeId));
  setGold(assets->topSeller->bestOfferTxt, "TOP SELLER");
  assets->addEventListener("click", callback(this, &BuyPremiumItem::onClick));
  assets->addEventListener("pointerOver", callback(this, [this] { setGlowing(true); }));
  assets->addEventListener("pointerOut", callback(this, [this] { setGlowing(false); }));
}

void BuyPremiumItem::setPremiumPackage(const Ref<PremiumPackageVO>& package) {
  package_ = package;
  view().setVisible(package != nullptr);
  // A hidden tile keeps its old texts, which are replaced before it is shown with another package.
  if (!package) return;
  package->currencyInfo = common::IMVCActor::configuration()->currency();
  view().showPackage(*package, number_);
  // Number and currency are joined without a space, so 4.99 and "EUR" would read "4.99EUR".
  setGold(view().priceCurrencyTxt, priceText(*package) + package->currencyInfo.currency);
}

void BuyPremiumItem::setGlowing(bool glowing) {
  const platform::Glow glow{0xFFE08A, 0.8, s(16), s(16), 2, 2};
  view().setFilters(glowing ? QList<platform::Filter>{glow} : QList<platform::Filter>());
}

void BuyPremiumItem::onClick() {
  // 1000 chips without coins give "BuyPremiumItem_1000_C_0_F".
  const QString id =
      QString("BuyPremiumItem_%1_C_%2_F").arg(package_->chips()).arg(package_->coins());
  kit::analyticsSolutions::ButtonProxyReporter::reportClick(view(), id, screen_);
  dispatchEvent(make<BuyPremiumEvent>(package_));
}

PremiumPackages::PremiumPackages(const Ref<platform::Container>& row, const QString& screen,
                                 const QString& badgeId)
    : ViewController(row) {
  const auto passOn = [this](platform::Event& event) { dispatchEvent(event.clone()); };
  // Reads the row before a badge can change the order of its children. items_ keeps the first
  // order, so each controller stays with its place and number.
  for (int i = 0; i < row->childCount(); ++i) {
    const auto tile = as<BuyPremiumItemAssets>(row->childAt(i));
    items_ += make<BuyPremiumItem>(tile, i + 1, screen, badgeId);
    items_.last()->addEventListener(BuyPremiumEvent::BUY, callback(this, passOn));
  }
}

void PremiumPackages::setPackages(const QList<Ref<PremiumPackageVO>>& packages) {
  // Runs over the tiles, not the packages: value() returns null past the end, which hides the
  // spare tiles. Four packages in a row of six hide the last two; packages beyond the last tile
  // are ignored.
  for (qsizetype i = 0; i < items_.size(); ++i) items_[i]->setPremiumPackage(packages.value(i));
}

}  // namespace der2::main::view::buyPremium
