#pragma once

#include "platform/EventDispatcher.h"

namespace devlib::selection {

// Implemented by event dispatchers that can be selected, such as the view of a card.
class ISelectable {
 public:
  virtual ~ISelectable() = default;
  virtual void setSelected(bool selected) = 0;
  virtual bool selected() const = 0;
  virtual bool equals(const ISelectable& other) const = 0;
};

// Manages items of which any number may be selected; their own flags hold the selection. Sends
// "selectionChange", and only once even if all items change.
class MultiSelectionManager : public platform::EventDispatcher {
 public:
  inline static const QString SELECTION_CHANGE = QStringLiteral("selectionChange");
  // Must also be an `ISelectable`, otherwise `add` throws.
  using Item = platform::Ref<platform::EventDispatcher>;

  explicit MultiSelectionManager(const QString& selectEventType = "select",
                                 const QString& deselectEventType = {})
      : selectType_(selectEventType), deselectType_(deselectEventType) {}

  void add(const Item& item);
  void remove(const Item& item);
  void removeAll();
  const QList<Item>& items() const { return items_; }
  QList<Item> selectedItems() const;
  void select(const Item& item) { set(item, true); }
  void deselect(const Item& item) { set(item, false); }
  void selectAll();
  void deselectAll();

 protected:
  virtual void handleItemSelect(platform::Event& event);
  virtual void handleItemDeselect(platform::Event& event);

 private:
  void set(const Item& item, bool selected);
  void listen(platform::EventDispatcher& item, bool on);
  void changed();

  QList<Item> items_;
  QString selectType_;
  QString deselectType_;
  bool locked_ = false;
};

}  // namespace devlib::selection
