/*
 * Keeps the views, the container's children and the layout positions in step.
 */
#include "devlibs/dorvanuke/display/list/List.h"

namespace dorvanuke::display::list {

void List::resize(int numItems) {
  while (size() < numItems) {
    views_ += createView_();
    if (initiator_) initiator_(views_.last());
  }
  views_.resize(numItems);
  container_->removeChildren();
  for (const ItemView& view : std::as_const(views_)) container_->addChild(view);
  layout_->setItemsPositions(views_);
  dispatchEvent("change");
}

// Sends no "change", so ListRenderer, which adds its controller itself, does not rebuild the
// others.
void List::insert(const ItemView& view) {
  views_ += view;
  if (initiator_) initiator_(view);
  container_->addChild(view);
  layout_->setItemsPositions(views_);
}

void List::remove(const ItemView& view) {
  if (!views_.removeOne(view)) return;
  container_->removeChild(view);
  layout_->setItemsPositions(views_);
}

void List::dispose() {
  // The "change" sent here lets listeners drop their controllers before the container is replaced.
  resize(0);
  container_ = platform::make<platform::Container>();
}

}  // namespace dorvanuke::display::list
