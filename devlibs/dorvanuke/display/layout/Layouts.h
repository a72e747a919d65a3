/*
 * Arranges display objects in two ways. A layout keeps no items and positions those it is handed,
 * while a row holds its items and arranges them itself.
 */
#pragma once

#include "platform/DisplayObject.h"

namespace dorvanuke::display::layout {

using Item = platform::Ref<platform::DisplayObject>;

// Places items by their index.
class AbstractLayout : public platform::Object {
 public:
  void setItemsPositions(const QList<Item>& items) const;
  // Without an override, items stay where they are.
  virtual void setItemPosition(platform::DisplayObject& /*item*/, int /*index*/) const {}
};

// x_ and y_ are the steps from one cell's origin to the next, so they have to include the item's
// size and not just the gap.
class GridLayout : public AbstractLayout {
 public:
  GridLayout(int x, int y, int cols) : x_(x), y_(y), cols_(cols) {}
  void setItemPosition(platform::DisplayObject& item, int index) const override;

 private:
  int x_;
  int y_;
  int cols_;
};

// A row of objects, arranged again when one of them sends "resize".
class AbstractLayoutList : public platform::EventDispatcher {
 public:
  explicit AbstractLayoutList(int width) : width_(width) {}

  void addItem(const Item& displayObject);
  void removeItem(const Item& displayObject);
  // The objects keep their places.
  void removeAll();
  virtual void resize() = 0;
  int numItems() const { return static_cast<int>(items_.size()); }

 protected:
  int totalItemsWidth() const;
  int width() const { return width_; }
  const QList<Item>& items() const { return items_; }

 private:
  // A fixed callback target for adding and removing the listener, which forwards to the subclass's
  // resize().
  void onResize() { resize(); }

  int width_;
  QList<Item> items_;
};

// The same margin between all items.
class ConstantMarginList : public AbstractLayoutList {
 public:
  inline static const QString ALIGN_LEFT = QStringLiteral("left");
  inline static const QString ALIGN_CENTER = QStringLiteral("center");
  inline static const QString ALIGN_RIGHT = QStringLiteral("right");

  // Only stores the settings; items are placed once resize() runs, for instance through addItem.
  ConstantMarginList(int width, int margin, const QString& align = ALIGN_CENTER, int sideMargin = 0)
      : AbstractLayoutList(width), margin_(margin), align_(align), sideMargin_(sideMargin) {}

  void resize() override;
  void setAlign(const QString& align);

 private:
  int margin_;
  // A value other than "center" or "right" leaves the offset at 0, which aligns left.
  QString align_;
  int sideMargin_;
};

}  // namespace dorvanuke::display::layout
