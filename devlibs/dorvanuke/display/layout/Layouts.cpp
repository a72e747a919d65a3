/*
 * Computes positions for grids and rows of display objects. A row listens for "resize" on its
 * items, and adding, removing or resizing one leads to resize(), which sets every x anew.
 */
#include "devlibs/dorvanuke/display/layout/Layouts.h"

#include "platform/Numbers.h"

namespace dorvanuke::display::layout {

using platform::callback;

void AbstractLayout::setItemsPositions(const QList<Item>& items) const {
  for (int i = 0; i < items.size(); ++i) setItemPosition(*items[i], i);
}

// With 3 columns, index 7 lands in column 1 of row 2. cols_ is the divisor, so it must not be 0.
void GridLayout::setItemPosition(platform::DisplayObject& item, int index) const {
  item.setX(index % cols_ * x_);
  item.setY(index / cols_ * y_);
}

void AbstractLayoutList::addItem(const Item& displayObject) {
  displayObject->addEventListener("resize", callback(this, &AbstractLayoutList::onResize));
  items_ += displayObject;
  resize();
}

void AbstractLayoutList::removeItem(const Item& displayObject) {
  if (!items_.removeOne(displayObject)) return;
  displayObject->removeEventListener("resize", callback(this, &AbstractLayoutList::onResize));
  resize();
}

void AbstractLayoutList::removeAll() {
  for (const Item& item : std::exchange(items_, {})) {
    item->removeEventListener("resize", callback(this, &AbstractLayoutList::onResize));
  }
}

int AbstractLayoutList::totalItemsWidth() const {
  int total = 0;
  for (const Item& item : items_) total = platform::toInt(total + item->width());
  return total;
}

void ConstantMarginList::resize() {
  int offset = 0;
  // Widths 30 and 50 with margin 10 make 90, so centering in a width of 200 gives offset 55.
  const int total = totalItemsWidth() + margin_ * (numItems() - 1);
  if (align_ == ALIGN_CENTER) offset = (width() - total) / 2;
  // The loop starts at sideMargin_, so it is subtracted twice to stay free on the right: with a
  // side margin of 5, those items run from 105 to 195.
  if (align_ == ALIGN_RIGHT) offset = width() - total - 2 * sideMargin_;
  int x = sideMargin_;
  for (const Item& item : items()) {
    item->setX(x + offset);
    x = platform::toInt(x + item->width() + margin_);
  }
}

void ConstantMarginList::setAlign(const QString& align) {
  align_ = align;
  resize();
}

}  // namespace dorvanuke::display::layout
