/*
 * Binds a list of data values to views through controllers, either all at once or one page at a
 * time. New data passes through updateList, which resizes the List, and then updateMediators,
 * which hands the values to the controllers. The List's "change" event comes between the two, and
 * handleListChange then rebuilds the controllers if their number no longer fits.
 * PagingListRenderer overrides both steps to show only a window of the data, and runs the second
 * again when its pagination sends "change".
 */
#include "devlibs/dorvanuke/display/list/ListRenderer.h"

#include "platform/Text.h"

namespace dorvanuke::display::list {

using platform::callback;
using platform::make;
using platform::Value;

ListRenderer::ListRenderer(const platform::Ref<platform::Container>& itemsContainer,
                           const ControllerFactory& mediatorClass,
                           const List::ViewFactory& itemViewClass,
                           const platform::Ref<layout::AbstractLayout>& layout, int numItems)
    : list_(make<List>(itemsContainer, itemViewClass, layout)),
      createController_(mediatorClass),
      firstSize_(numItems) {
  list_->addEventListener("change", callback(this, &ListRenderer::handleListChange));
}

// The "change" from this first resize reaches handleListChange, which makes the first controllers.
void ListRenderer::made() { list_->resize(firstSize_); }

void ListRenderer::handleListChange() {
  // With equal counts the controllers still match their views, because List::resize keeps existing
  // views and adds or cuts only at the end. Otherwise all controllers are made anew, also those of
  // views that stayed.
  if (controllers_.size() == list_->size()) return;
  const platform::Callback select = callback(this, &ListRenderer::handleSelect);
  for (const Item& old : std::exchange(controllers_, {})) {
    old->removeEventListener("select", select);
    old->dispose();
  }
  for (const ItemView& view : list_->items()) {
    controllers_ += createController_(view);
    controllers_.last()->addEventListener("select", select);
    for (const QString& type : std::as_const(eventTypes_)) {
      controllers_.last()->addEventListener(type, callback(this, &ListRenderer::passOn));
    }
  }
}

void ListRenderer::handleSelect(platform::Event& event) {
  // Stored before the event goes out, so that listeners can already ask for selectedItem() or
  // selectedData().
  selected_ = Item(event.targetAs<ItemController>());
  dispatchEvent("select");
}

// Forwards only the type; listeners get a new event from the renderer, without the data of the
// original.
void ListRenderer::passOn(platform::Event& event) { dispatchEvent(event.type()); }

// Data.

void ListRenderer::sortData(const Compare& compare) {
  if (!compare) return;
  QList<Value> items = data_.items();
  platform::sortBy(items, compare);
  // Writing back by index reorders the caller's list itself; assigning a new list to data_ would
  // leave the caller's order unchanged.
  for (qsizetype i = 0; i < items.size(); ++i) data_.setAt(i, items[i]);
}

void ListRenderer::setData(const Value& data) {
  data_ = data;
  sortData(compare_);
  showData(data);
}

void ListRenderer::showData(const Value& data) {
  data_ = data;
  updateList();
  updateMediators();
}

void ListRenderer::insertData(const Value& data) {
  data_.append(data);
  sortData(compare_);
  updateList();
  updateMediators();
}

void ListRenderer::updateList() { list_->resize(static_cast<int>(data_.size())); }

void ListRenderer::updateMediators() {
  // Loops over a copy, since a controller's code could lead to a change of controllers_ while the
  // loop runs.
  const QList<Item> controllers = controllers_;
  for (qsizetype i = 0; i < controllers.size(); ++i) {
    updateMediator(*controllers[i], data_.at(i));
    // The delays are fractions of the list from 0 to just below 1: four controllers get 0, 0.25,
    // 0.5 and 0.75.
    controllers[i]->tweenIn(double(i) / double(controllers.size()));
  }
}

void ListRenderer::updateMediator(ItemController& mediator, const Value& data) {
  mediator.setData(data);
}

void ListRenderer::sort(const Compare& sortBehaviour) {
  sortData(sortBehaviour);
  updateMediators();
}

// Removes the first equal value from the data only; views keep showing the old values until
// updateMediators runs.
bool ListRenderer::removeData(const Value& data) {
  const qsizetype index = data_.items().indexOf(data);
  if (index < 0) return false;
  data_.removeAt(index);
  return true;
}

Value ListRenderer::selectedData() const { return selected_ ? selected_->data() : Value(); }

Value ListRenderer::removeSelectedData() {
  const Value data = selectedData();
  if (data.isNone() || !removeData(data)) return {};
  // The number of views stays the same; the values behind the removed one move up by one view.
  updateMediators();
  return data;
}

// Items.

void ListRenderer::removeSelectedItem() {
  // The exchange clears the selection and keeps the controller alive until remove has finished.
  if (selected_) remove(std::exchange(selected_, nullptr));
}

// Takes away the controller and its view but leaves the data value, so a later updateList can make
// a view for it again.
void ListRenderer::remove(const Item& item) {
  if (!controllers_.removeOne(item)) return;
  for (const QString& type : std::as_const(eventTypes_)) {
    item->removeEventListener(type, callback(this, &ListRenderer::passOn));
  }
  list_->remove(item->view());
}

void ListRenderer::insert(const Item& item) {
  for (const QString& type : std::as_const(eventTypes_)) {
    item->addEventListener(type, callback(this, &ListRenderer::passOn));
  }
  controllers_ += item;
  list_->insert(item->view());
}

void ListRenderer::callForEach(const std::function<void(ItemController&)>& function) {
  const QList<Item> controllers = controllers_;
  for (const Item& controller : controllers) function(*controller);
}

void ListRenderer::addItemEventListener(const QString& type) {
  // A repeated registration is ignored, so an item's event is not forwarded twice.
  if (eventTypes_.contains(type)) return;
  // Remembered as well, so that controllers made later by handleListChange get the listener too.
  eventTypes_ += type;
  for (const Item& item : std::as_const(controllers_)) {
    item->addEventListener(type, callback(this, &ListRenderer::passOn));
  }
}

void ListRenderer::removeItemEventLIstener(const QString& type) {
  eventTypes_.removeAll(type);
  for (const Item& item : std::as_const(controllers_)) {
    item->removeEventListener(type, callback(this, &ListRenderer::passOn));
  }
}

// Pages.

PagingListRenderer::PagingListRenderer(const platform::Ref<platform::Container>& itemsContainer,
                                       const ControllerFactory& mediatorClass,
                                       const List::ViewFactory& itemViewClass,
                                       const platform::Ref<layout::AbstractLayout>& layout,
                                       int perPage)
    : ListRenderer(itemsContainer, mediatorClass, itemViewClass, layout, perPage),
      pagination_(make<utils::Pagination>(perPage, 0)) {}

void PagingListRenderer::made() {
  ListRenderer::made();
  pagination_->addEventListener("change", callback(this, [this] { updateMediators(); }));
}

void PagingListRenderer::updateList() {
  const int shown = std::min(static_cast<int>(data().size()), perPage());
  // With 10 per page, 4 values resize the list to 4 views. With 25 values it grows to 10 and is
  // then left alone, so paging does not recreate controllers.
  if (shown < perPage() || list().size() < perPage()) list().resize(shown);
}

void PagingListRenderer::updateMediators() {
  // `setLimit` moves a half-filled last page back, so it is only called if the limit has changed.
  const int count = static_cast<int>(data().size());
  if (count != pagination_->limit()) pagination_->setLimit(count);
  // A negative start counts as 0, and mid() stops at the end of the data: start 20 of 23 values
  // with 10 per page gives a window of 3.
  const QList<Value> window = data().items().mid(std::max(pagination_->start(), 0), perPage());
  const QList<Item> shown = controllers();
  for (qsizetype i = 0; i < shown.size(); ++i) {
    // Past the end of the window, value(i) yields an empty Value, which tells the controller that
    // its view has no item. Such views get no tween.
    updateMediator(*shown[i], window.value(i));
    if (i < window.size()) shown[i]->tweenIn(double(i) / double(window.size()));
  }
  updateButtons();
  dispatchEvent("change");
}

// Pairs a pagination query with the matching move. A click only moves the pagination; the views
// and buttons follow through the "change" listener set in made().
void PagingListRenderer::setButton(const Button& button, bool (Pages::*available)() const,
                                   void (Pages::*move)()) {
  buttons_.append({button, available});
  button->addEventListener("click", callback(this, [this, move] { ((*pagination_).*move)(); }));
  // Gives the new button its proper state at once instead of at the next update.
  updateButtons();
}

void PagingListRenderer::updateButtons() {
  for (const PageButton& each : std::as_const(buttons_)) {
    setButtonEnabled(*each.button, ((*pagination_).*each.available)());
  }
}

void PagingListRenderer::setPrevPageBtn(const Button& button) {
  setButton(button, &Pages::prevPageAvaible, &Pages::prevPage);
}
void PagingListRenderer::setPrevItemBtn(const Button& button) {
  setButton(button, &Pages::prevItemAvaible, &Pages::prevItem);
}
void PagingListRenderer::setNextPageBtn(const Button& button) {
  setButton(button, &Pages::nextPageAvaible, &Pages::nextPage);
}
void PagingListRenderer::setNextItemBtn(const Button& button) {
  setButton(button, &Pages::nextItemAvaible, &Pages::nextItem);
}
void PagingListRenderer::setFirstPageBtn(const Button& button) {
  setButton(button, &Pages::firstPageAvaible, &Pages::firstPage);
}
void PagingListRenderer::setLastPageBtn(const Button& button) {
  setButton(button, &Pages::lastPageAvaible, &Pages::lastPage);
}

}  // namespace dorvanuke::display::list
