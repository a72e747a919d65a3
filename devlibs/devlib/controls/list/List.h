#pragma once

#include "platform/Container.h"

namespace devlib::controls::list {

using Item = platform::Ref<platform::DisplayObject>;

// Places the items of a list. Sends "layoutChange" when its items have to be placed again.
class IListLayout : public platform::EventDispatcher {
 public:
  virtual void updateListLayout(const QList<Item>& items) = 0;
};

// Arranges items in centred rows, from top to bottom. Does so again, and sends "resize", whenever
// an item is added, removed or sends "resize".
class List : public IListLayout {
 public:
  inline static const QString RESIZE = QStringLiteral("resize");
  inline static const QString LAYOUT_CHANGE = QStringLiteral("layoutChange");

  explicit List(const platform::Ref<platform::Container>& container,
                const platform::Ref<IListLayout>& layout = nullptr);

  // These three return the new number of items.
  int pushItem(const Item& item) { return addItemAt(item, numItems()); }
  int unshiftItem(const Item& item) { return addItemAt(item, 0); }
  int addItemAt(const Item& item, int position);
  Item getItemAt(int position) const { return items_.value(position); }
  int getItemPosition(const Item& item) const { return static_cast<int>(items_.indexOf(item)); }
  int numItems() const { return static_cast<int>(items_.size()); }
  bool removeItem(const Item& item);
  void removeAll();
  void sort(const std::function<double(const Item&, const Item&)>& compare);

  // Pauses the list's own layout.
  void lock() { locked_ = true; }
  void unlock();
  const platform::Ref<platform::Container>& itemsContainer() const { return box_; }
  void setLayout(const platform::Ref<IListLayout>& layout);
  int itemsInRow() const { return inRow_; }
  void setItemsInRow(int count);
  int hMargin() const { return hMargin_; }
  int vMargin() const { return vMargin_; }
  void setHMargin(int margin) { hMargin_ = margin; }
  void setVMargin(int margin) { vMargin_ = margin; }
  // Used instead of each item's own size.
  void setItemSize(const QSizeF& size) { itemSize_ = size; }
  QSizeF getSize() const;

  void updateListLayout(const QList<Item>& items) override;

 private:
  int rows() const { return (numItems() + inRow_ - 1) / inRow_; }
  void arrange();
  void onItemResize();

  QList<Item> items_;
  platform::Ref<platform::Container> box_;
  bool locked_ = false;
  // Null for the list's own layout.
  platform::Ref<IListLayout> layout_;
  int inRow_ = 1;
  int hMargin_ = 0;
  int vMargin_ = 0;
  QSizeF itemSize_;
};

}  // namespace devlib::controls::list
