#pragma once

#include <vector>

#include "platform/DisplayObject.h"
#include "platform/Graphics.h"

namespace platform {

// Holds children, and a drawing of its own behind them. Child 0 is at the back.
//
// Adding a child to its own parent again only moves it, without any event. A child of another
// parent is removed from there first. An added object gets "added"; if it is then on the stage, it
// and everything below it get "addedToStage". "removedFromStage" is sent before an object leaves.
class Container : public DisplayObject {
 public:
  Container();
  ~Container() override;

  Graphics& graphics() { return graphics_; }
  const Graphics& graphics() const { return graphics_; }

  // The add and remove methods are virtual and do not call each other. Each returns the child, or
  // null if there was nothing to do.
  virtual Ref<DisplayObject> addChild(const Ref<DisplayObject>& child);
  // Several at once, from back to front.
  template <class... Parts>
  void add(const Parts&... parts) {
    (addChild(parts), ...);
  }
  virtual Ref<DisplayObject> addChildAt(const Ref<DisplayObject>& child, int index);
  virtual Ref<DisplayObject> removeChild(const Ref<DisplayObject>& child);
  virtual Ref<DisplayObject> removeChildAt(int index);
  virtual void removeChildren(int from = 0, int to = 0x7fffffff);

  Ref<DisplayObject> childAt(int index) const;
  Ref<DisplayObject> childByName(const QString& name) const;
  template <class T>
  Ref<T> childByName(const QString& name) const {
    return as<T>(childByName(name));
  }
  int indexOf(const DisplayObject* child) const;
  int childCount() const { return static_cast<int>(children_.size()); }
  // Whether the object is this one or lies anywhere below it.
  bool hasChild(const DisplayObject* object) const;

  // False: this container is the pointer's target for everything inside it.
  void setChildrenTakePointer(bool take) { childrenTakePointer_ = take; }

  // Follows the pointer, within the bounds (in the parent's space) when there are any.
  void startDrag(const std::optional<QRectF>& bounds = std::nullopt);
  void stopDrag();

 protected:
  QRectF contentBounds() const override;
  QRectF paintedBounds() const override;
  void paint(QPainter& painter) const override;
  DisplayObject* hit(const QPointF& point) override;
  const Container* asContainer() const override { return this; }

 private:
  friend class DisplayObject;
  friend class Stage;
  friend class Renderer;

  void insert(const Ref<DisplayObject>& child, int index);
  Ref<DisplayObject> take(const Ref<DisplayObject>& child);

  std::vector<Ref<DisplayObject>> children_;
  Graphics graphics_;
  bool childrenTakePointer_ = true;
};

}  // namespace platform
