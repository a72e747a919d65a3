#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "client/gameTable/TableValues.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::gameTable {

// A button for one kind of combination. Hidden while it has none to offer.
class CombinationListItemAssets : public kit::guiModule::gui::GuiBitmap {
 public:
  CombinationListItemAssets();

  // Puts the first word on a line of its own.
  void setName(const QString& markup);
  const Ref<Combination>& combination() const { return combination_; }
  void setCombination(const Ref<Combination>& combination);

 private:
  void write(const QString& text, double size);

  const Ref<gameElements::GuiTextField> label_;
  Ref<Combination> combination_;
};

// The row of buttons. Its middle lies half a button to the right of the origin.
class CombinationsAssets : public kit::guiModule::gui::GuiElement {
 public:
  using Item = Ref<CombinationListItemAssets>;

  CombinationsAssets();
  // Closes the gaps between the visible buttons.
  void layOut();

  // From left to right.
  QList<Item> items;
};

}  // namespace der2::gameTable
