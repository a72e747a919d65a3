/*
 * Keeps a list of items and steers their own selected flags. add subscribes to the select and
 * deselect events of an item; the handlers lead to set, which writes the flag and calls changed to
 * report it. selectAll and deselectAll hold locked_ during their loops, which silences changed
 * until the one call at the end.
 */
#include "devlibs/devlib/selection/MultiSelectionManager.h"

#include <algorithm>

#include "platform/Error.h"

namespace devlib::selection {

using platform::callback;

namespace {
ISelectable& flagOf(const MultiSelectionManager::Item& item) {
  return dynamic_cast<ISelectable&>(*item);
}
}  // namespace

void MultiSelectionManager::listen(platform::EventDispatcher& item, bool on) {
  const auto apply = [&](const QString& type, const platform::Callback& listener) {
    // An empty type means that there is no such event to listen to, as with the default deselect
    // type.
    if (type.isEmpty()) return;
    if (on)
      item.addEventListener(type, listener);
    else
      item.removeEventListener(type, listener);
  };
  apply(selectType_, callback(this, &MultiSelectionManager::handleItemSelect));
  apply(deselectType_, callback(this, &MultiSelectionManager::handleItemDeselect));
}

void MultiSelectionManager::changed() {
  if (!locked_) dispatchEvent(SELECTION_CHANGE);
}

void MultiSelectionManager::add(const Item& item) {
  // The cast also yields null for a null item, so that throws as well. flagOf relies on this check
  // for the items in the list.
  if (!dynamic_cast<ISelectable*>(item.get())) {
    throw platform::Error("Only an ISelectable can be selected");
  }
  items_ += item;
  listen(*item, true);
}

void MultiSelectionManager::remove(const Item& item) {
  // Drops every entry of an item added more than once; an item that is not in the list changes
  // nothing.
  if (!item || items_.removeAll(item) == 0) return;
  listen(*item, false);
  // The flag of the removed item stays as it is. The event is sent because selectedItems no longer
  // contains the item.
  if (flagOf(item).selected()) changed();
}

void MultiSelectionManager::removeAll() {
  // This must be asked before the list is emptied, since the selection is worked out from items_.
  const bool any = !selectedItems().isEmpty();
  for (const Item& item : std::exchange(items_, {})) listen(*item, false);
  if (any) changed();
}

QList<MultiSelectionManager::Item> MultiSelectionManager::selectedItems() const {
  QList<Item> selected;
  std::ranges::copy_if(items_, std::back_inserter(selected),
                       [](const Item& item) { return flagOf(item).selected(); });
  return selected;
}

void MultiSelectionManager::set(const Item& item, bool selected) {
  if (!item) return;
  // The item need not be in items_: its flag is set and the event sent all the same.
  flagOf(item).setSelected(selected);
  changed();
}

void MultiSelectionManager::selectAll() {
  locked_ = true;
  // Loops over a copy, so that a change to items_ made while flags are being set cannot disturb
  // the loop.
  for (const Item& item : QList<Item>(items_)) set(item, true);
  locked_ = false;
  changed();
}

void MultiSelectionManager::deselectAll() {
  locked_ = true;
  for (const Item& item : selectedItems()) set(item, false);
  locked_ = false;
  // The event goes out even if nothing was selected before.
  changed();
}

void MultiSelectionManager::handleItemSelect(platform::Event& event) {
  select(Item(event.targetAs<platform::EventDispatcher>()));
}
void MultiSelectionManager::handleItemDeselect(platform::Event& event) {
  deselect(Item(event.targetAs<platform::EventDispatcher>()));
}

}  // namespace devlib::selection
