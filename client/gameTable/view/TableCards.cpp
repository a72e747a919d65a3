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
  constexpr double gap = 5;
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

CardValueAssets::CardValueAssets()
    : plate_(make<GuiBitmap>("table label/chipsimage", EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS)),
      text_(make<GuiTextQuick>(QString(), 22, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY)),
      chip_(make<GuiBitmap>("table label/chipslabel", EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS)) {
  plate_->setX(-plate_->width() / 2);
  chip_->setY((plate_->height() - chip_->height()) / 2);
  add(plate_, text_, chip_);
}

void CardValueAssets::setUnit(int chips) {
  text_->setText("1  = " + devlib::formatters::NumberFormatter::formatBigNumber(chips, 1));
  const double gap = s(3);
  text_->setX(-(text_->width() + gap + chip_->width()) / 2);
  text_->setY((plate_->height() - text_->height()) / 2);
  chip_->setX(text_->x() + text_->width() + gap);
}

}  // namespace der2::gameTable
