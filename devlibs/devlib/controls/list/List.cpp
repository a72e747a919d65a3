/*
 * Keeps an ordered list of display objects and places them in rows. Changes to the items go
 * through onItemResize, which arranges first and then sends "resize", so listeners see the new
 * positions. Arranging is handed to a separate layout if one is set, and otherwise done by the
 * list itself, which does nothing while locked.
 */
#include "devlibs/devlib/controls/list/List.h"

#include "platform/Error.h"
#include "platform/Text.h"

namespace devlib::controls::list {

using platform::callback;

List::List(const platform::Ref<platform::Container>& container,
           const platform::Ref<IListLayout>& layout)
    : box_(platform::make<platform::Container>()) {
  container->addChild(box_);
  // The list listens to itself, so the event sent by setItemsInRow reaches arrange just as one
  // from a separate layout does.
  addEventListener(LAYOUT_CHANGE, callback(this, &List::arrange));
  setLayout(layout);
}

void List::setLayout(const platform::Ref<IListLayout>& layout) {
  if (layout_) layout_->removeEventListener(LAYOUT_CHANGE, callback(this, &List::arrange));
  if (!layout) return;
  layout_ = layout;
  layout_->addEventListener(LAYOUT_CHANGE, callback(this, &List::arrange));
  arrange();
}

void List::arrange() {
  if (layout_)
    layout_->updateListLayout(items_);
  else
    updateListLayout(items_);
}

void List::onItemResize() {
  arrange();
  dispatchEvent(RESIZE);
}

int List::addItemAt(const Item& item, int position) {
  items_.insert(position, item);
  box_->addChildAt(item, position);
  item->addEventListener(RESIZE, callback(this, &List::onItemResize));
  onItemResize();
  return numItems();
}

bool List::removeItem(const Item& item) {
  if (!items_.removeOne(item)) return false;
  box_->removeChild(item);
  item->removeEventListener(RESIZE, callback(this, &List::onItemResize));
  onItemResize();
  return true;
}

void List::removeAll() {
  while (!items_.isEmpty()) {
    const Item item = items_.takeLast();
    box_->removeChild(item);
    item->removeEventListener(RESIZE, callback(this, &List::onItemResize));
  }
  // Sent once for the whole removal; no item is left to arrange.
  dispatchEvent(RESIZE);
}

void List::sort(const std::function<double(const Item&, const Item&)>& compare) {
  // Only items_ is reordered. The children of box_ keep their order, so an index into one need not
  // fit the other afterwards.
  platform::sortBy(items_, compare);
  onItemResize();
}

void List::unlock() {
  locked_ = false;
  arrange();
}

void List::setItemsInRow(int count) {
  if (count <= 0) throw platform::Error("value cannot be negative");
  inRow_ = count;
  dispatchEvent(LAYOUT_CHANGE);
}

QSizeF List::getSize() const {
  if (itemSize_.isNull() || !itemSize_.isValid()) return {box_->width(), box_->height()};
  // With 5 items of 10 by 10 and 2 in a row there are 3 rows, which gives 20 by 30.
  return {itemSize_.width() * std::min(numItems(), inRow_), itemSize_.height() * rows()};
}

void List::updateListLayout(const QList<Item>&) {
  if (locked_) return;
  const bool fixed = itemSize_.isValid() && !itemSize_.isNull();
  const double middle = box_->width() / 2;
  double top = 0;
  for (int row = 0; row < rows(); ++row) {
    const QList<Item> present = items_.mid(row * inRow_, inRow_);
    double rowWidth = hMargin_ * double(present.size() - 1);
    for (const Item& item : present) rowWidth += fixed ? itemSize_.width() : item->width();
    // Each row is centred by its own width, so a short last row sits in the middle too. Three
    // items 20 wide with a margin of 10 make 80; around a middle of 100 they start at 60.
    double x = middle - rowWidth / 2;
    double rowHeight = 0;
    for (const Item& item : present) {
      item->setX(x);
      item->setY(top);
      x += (fixed ? itemSize_.width() : item->width()) + hMargin_;
      rowHeight = std::max(rowHeight, (fixed ? itemSize_.height() : item->height()) + vMargin_);
    }
    top += rowHeight;
  }
}

}  // namespace devlib::controls::list
