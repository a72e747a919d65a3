#pragma once

#include "devlibs/dorvanuke/display/list/List.h"
#include "devlibs/dorvanuke/utils/Pagination.h"

namespace dorvanuke::display::list {

// Shows one data item on one view. Sends "select" when the user picks it.
class ItemController : public platform::EventDispatcher {
 public:
  virtual platform::Value data() const = 0;
  // The data is absent for a view without an item.
  virtual void setData(const platform::Value& data) = 0;
  virtual void tweenIn(double /*delay*/) {}
  virtual void dispose() {}
  virtual ItemView view() const = 0;
};

// Keeps one controller per view of a list. Works on the caller's own data list, and sorts it in
// place.
class ListRenderer : public platform::EventDispatcher {
 public:
  using Item = platform::Ref<ItemController>;
  using ControllerFactory = std::function<Item(const ItemView&)>;
  using Compare = std::function<double(const platform::Value&, const platform::Value&)>;

  ListRenderer(const platform::Ref<platform::Container>& itemsContainer,
               const ControllerFactory& mediatorClass, const List::ViewFactory& itemViewClass,
               const platform::Ref<layout::AbstractLayout>& layout, int numItems);

  const platform::Value& data() const { return data_; }
  virtual void setData(const platform::Value& data);
  void setDataSortingFunction(const Compare& compare) { compare_ = compare; }
  void setListItemInitiator(const List::Initiator& initiator) { list_->setInitiator(initiator); }
  const Item& selectedItem() const { return selected_; }
  platform::Value selectedData() const;
  bool visible() const { return list_->visible(); }
  void setVisible(bool visible) { list_->setVisible(visible); }

  void removeSelectedItem();
  platform::Value removeSelectedData();
  void remove(const Item& item);
  bool removeData(const platform::Value& data);
  void insert(const Item& item);
  void insertData(const platform::Value& data);
  void sort(const Compare& sortBehaviour);
  void callForEach(const std::function<void(ItemController&)>& function);
  // Forwards events of this type from the controllers.
  void addItemEventListener(const QString& type);
  void removeItemEventLIstener(const QString& type);

 protected:
  void made() override;
  void showData(const platform::Value& data);
  virtual void updateList();
  virtual void updateMediators();
  void updateMediator(ItemController& mediator, const platform::Value& data);
  const QList<Item>& controllers() const { return controllers_; }
  List& list() const { return *list_; }

 private:
  void handleListChange();
  void handleSelect(platform::Event& event);
  void passOn(platform::Event& event);
  void sortData(const Compare& compare);

  platform::Ref<List> list_;
  ControllerFactory createController_;
  int firstSize_;
  platform::Value data_ = platform::Value::list();
  QList<Item> controllers_;
  Item selected_;
  Compare compare_;
  QStringList eventTypes_;
};

// Shows one window of the data at a time. Sends "change" after each update.
class PagingListRenderer : public ListRenderer {
 public:
  using Button = platform::Ref<platform::DisplayObject>;

  PagingListRenderer(const platform::Ref<platform::Container>& itemsContainer,
                     const ControllerFactory& mediatorClass, const List::ViewFactory& itemViewClass,
                     const platform::Ref<layout::AbstractLayout>& layout, int perPage);

  // Keeps the caller's order: the sorting function is only applied by `insertData`.
  void setData(const platform::Value& data) override { showData(data); }

  // Each button moves the window, and is visible only while there is more to show.
  void setPrevPageBtn(const Button& button);
  void setPrevItemBtn(const Button& button);
  void setNextPageBtn(const Button& button);
  void setNextItemBtn(const Button& button);
  void setFirstPageBtn(const Button& button);
  void setLastPageBtn(const Button& button);

  int currentPage() const { return pagination_->currentPage(); }
  int pageIndex() const { return currentPage(); }
  int totalPages() const { return pagination_->totalPages(); }
  int perPage() const { return pagination_->perPage(); }
  const platform::Ref<utils::Pagination>& pagination() const { return pagination_; }

 protected:
  void made() override;
  void updateList() override;
  void updateMediators() override;
  virtual void setButtonEnabled(platform::DisplayObject& button, bool enabled) {
    button.setVisible(enabled);
  }

 private:
  using Pages = utils::Pagination;
  struct PageButton {
    Button button;
    bool (Pages::*available)() const;
  };
  void setButton(const Button& button, bool (Pages::*available)() const, void (Pages::*move)());
  void updateButtons();

  platform::Ref<utils::Pagination> pagination_;
  QList<PageButton> buttons_;
};

}  // namespace dorvanuke::display::list
