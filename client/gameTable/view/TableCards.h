#pragma once

#include "client/gameTable/view/CardView.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

// The cards of the last play, at most five. The middle of the row's top edge is the origin.
class TableCards : public platform::Container {
 public:
  TableCards();

  const Cards& cards() const { return cards_; }
  void setCards(const Cards& cards);

 private:
  Cards cards_;
  QList<Ref<CardView>> row_;
};

// "1 = 500": what each card left costs at the end. The middle of its top edge is the origin.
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
