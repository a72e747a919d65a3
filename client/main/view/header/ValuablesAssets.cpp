/*
 * Draws the two balance lines, one for chips and one for fenniks, in a light lobby look and a dark
 * table look. Each line builds the pictures of both looks once and swaps them as children when the
 * mode changes, while the number and the change animation stay the same objects. A new text and a
 * new mode both end in `placeValue()`, because the number is placed by its own width. The outer
 * container switches both lines together and moves them to the places of that mode.
 */
#include "client/main/view/header/ValuablesAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::main::view::header {

using kit::guiModule::gui::GuiTextQuick;

namespace {

constexpr std::uint32_t kBrown = 0x4E4413;
constexpr std::uint32_t kWhite = 0xFFFFFF;

Ref<platform::Bitmap> picture(const QString& name) {
  return kit::guiModule::textures::AssetsManager::getImg(name,
                                                         assets::EmbeddedAssets::MAIN_SCREEN_ATLAS);
}

}  // namespace

valuableLineAssets::valuableLineAssets(const QString& lightBackground, const QString& mode)
    : change(make<assets::ValueChangeAnim>(
          make<GuiTextQuick>(QString(), 22, kWhite, QString(), 0, 2))),
      valueTxt_(make<GuiTextQuick>(QString(), 22, kBrown)),
      light_(picture(lightBackground)),
      dark_(make<platform::Container>()),
      getMore_(picture("header/top mid UI/more fennik chip/more chip/+")),
      getMoreDark_(picture("inGameHeader/currencybtn1")) {
  const auto bar = picture("inGameHeader/currencybar");
  bar->moveTo(s(40), s(3));
  const auto icon =
      picture(mode == MODE_CHIPS ? "inGameHeader/currencychip" : "inGameHeader/currencyfennik");
  icon->setY(-s(5));
  dark_->add(bar, icon);
  getMore_->moveTo(s(276), s(3));
  getMoreDark_->moveTo(s(246), s(3));
  setHandCursor(true);
  // A tap on a picture or on the number counts as a tap on the whole line.
  setChildrenTakePointer(false);
  // Nothing has been added to the line so far: this call gives it its first children.
  setLightMode();
}

void valuableLineAssets::setDark(bool dark) {
  isDark_ = dark;
  // Everything is taken out and added again, so that the number and the animation lie above the
  // background of the new mode.
  removeChildren();
  if (dark)
    add(dark_, getMoreDark_);
  else
    add(light_, getMore_);
  add(valueTxt_, change);
  // Beside the line, or below its end at a table: clear of the number and of the players' names.
  change->moveTo(s(dark ? 230 : 390), s(dark ? 73 : 25));
  valueTxt_->setTextColor(dark ? kWhite : kBrown);
  placeValue();
}

void valuableLineAssets::setValue(const QString& text) {
  // The text comes first, since its width decides where the number goes.
  core::Localization::setText(valueTxt_, text, core::Localization::FONT_FAT);
  placeValue();
}

void valuableLineAssets::placeValue() {
  const double width = valueTxt_->width();
  // The light line ends its number at 250, the dark one centres it on 150. Before scaling, a
  // number 60 wide starts at 190 in the light and at 120 in the dark.
  valueTxt_->moveTo(isDark_ ? s(150) - width / 2 : s(250) - width, s(10));
}

ValuablesAssest::ValuablesAssest()
    : chips(make<valuableLineAssets>("header/top mid UI/more fennik chip/more chip/BG",
                                     valuableLineAssets::MODE_CHIPS)),
      coins(make<valuableLineAssets>("header/top mid UI/more fennik chip/more fennik/BG",
                                     valuableLineAssets::MODE_FENNIKS)) {
  add(chips, coins);
  setLobbyMode();
}

void ValuablesAssest::setLobbyMode() {
  chips->setLightMode();
  coins->setLightMode();
  chips->moveTo(0, 0);
  coins->moveTo(0, s(60));
}

void ValuablesAssest::setGameMode() {
  chips->setDarkMode();
  coins->setDarkMode();
  chips->moveTo(s(324), 0);
  coins->moveTo(0, 0);
}

}  // namespace der2::main::view::header
