#pragma once

#include "client/gameTable/view/CardView.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

// The cards of the last play, at most five. The origin is the middle of the row's top edge.
class TableCards : public platform::Container {
 public:
  TableCards();

  const Cards& cards() const { return cards_; }
  void setCards(const Cards& cards);

 private:
  Cards cards_;
  QList<Ref<CardView>> row_;
};

// The price of each card that a loser has left at the end of a game, as "1 = 500". The origin is
// the middle of the top edge.
class CardValueAssets : public kit::guiModule::gui::GuiElement {
 public:
  CardValueAssets();
  void setUnit(int chips);

 private:
  double height_ = 0;
  Ref<kit::guiModule::gui::GuiTextQuick> unit_;
  QList<Ref<platform::DisplayObject>> row_;
};

}  // namespace der2::gameTable
