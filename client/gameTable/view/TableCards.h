#pragma once

#include "client/common/Names.h"
#include "client/gameTable/Card.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

// The cards of the last play, in a row whose middle is the origin.
class TableCards : public kit::guiModule::gui::GuiElement {
 public:
  TableCards();

  const Cards& cards() const { return cards_; }
  void setCards(const Cards& cards);

 private:
  Cards cards_;
  Ref<kit::guiModule::gui::GuiTextQuick> text_;
};

// "1 = 500": what a card costs at the end. Its middle is the origin.
class CardValueAssets : public kit::guiModule::gui::GuiElement {
 public:
  CardValueAssets();
  void setUnit(int chips);

 private:
  Ref<kit::guiModule::gui::GuiTextQuick> text_;
};

}  // namespace der2::gameTable
