/*
 * Lays out two centred rows on the table: the cards of the last play and the price of a card. Both
 * add up the widths of their parts first, then place them from left to right, starting half the
 * total to the left of the origin.
 */
#include "client/gameTable/view/TableCards.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiTextQuick;

TableCards::TableCards() {
  setScale(0.6);
  for (int i = 0; i < 5; ++i) {
    row_ += make<CardView>();
    addChild(row_.last());
  }
}

void TableCards::setCards(const Cards& cards) {
  cards_ = cards;
  const double gap = s(5);
  // Starts one gap below zero because n cards have only n - 1 gaps between them. Views without a
  // card do not count towards the width, but still get a place after the others.
  double width = -gap;
  for (qsizetype i = 0; i < row_.size(); ++i) {
    row_[i]->setCard(cards.value(i));
    if (row_[i]->card()) width += row_[i]->width() + gap;
  }
  double x = -width / 2;
  for (const Ref<CardView>& view : row_) {
    view->setX(x);
    x += view->width() + gap;
  }
}

CardValueAssets::CardValueAssets() {
  const auto picture = [](const QString& name) {
    return make<GuiBitmap>("table label/" + name, EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS);
  };
  const auto text = [](const QString& words) {
    return make<GuiTextQuick>(words, 25, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY);
  };
  const auto plate = picture("chipsimage");
  height_ = plate->height();
  plate->setX(-plate->width() / 2);
  addChild(plate);
  unit_ = text({});
  row_ = {text("1"), picture("cardlabel"), unit_, picture("chipslabel")};
  for (const auto& part : row_) addChild(part);
}

// The length of the number changes the width of the row, so every part is placed again. The
// constructor leaves them unplaced until the first call.
void CardValueAssets::setUnit(int chips) {
  unit_->setText("= " + devlib::formatters::NumberFormatter::formatBigNumber(chips, 1));
  const double gap = s(5);
  double width = -gap;
  for (const auto& part : row_) width += part->width() + gap;
  double x = -width / 2;
  for (const auto& part : row_) {
    part->moveTo(x, (height_ - part->height()) / 2);
    x += part->width() + gap;
  }
}

}  // namespace der2::gameTable
