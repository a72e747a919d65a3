#include "client/gameTable/view/TableCards.h"

namespace der2::gameTable {

using kit::guiModule::gui::GuiTextQuick;

TableCards::TableCards() : text_(make<GuiTextQuick>(QString(), 30, 0xFFFFFF)) { addChild(text_); }

void TableCards::setCards(const Cards& cards) {
  cards_ = cards;
  text_->setText(idsOf(cards).join("  "));
  text_->setX(-text_->width() / 2);
}

CardValueAssets::CardValueAssets() : text_(make<GuiTextQuick>(QString(), 22, 0xFFFFFF)) {
  addChild(text_);
}

void CardValueAssets::setUnit(int chips) {
  text_->setText("1  = " + QString::number(chips));
  text_->setX(-text_->width() / 2);
}

}  // namespace der2::gameTable
