/*
 * Keeps an ordered list of children and finds what the pointer hits among them. The adding methods
 * share `insert` and the removing ones share `take`; both run event handlers midway, which may
 * change the tree, so the child's parent is checked again afterwards. Bounds and painting combine
 * the container's own drawing with its children. `hit` searches the children from front to back,
 * then the own drawing, and at last looks for a button close to the point.
 */
#include "platform/Container.h"

#include <QPainter>
#include <QTransform>
#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/Drawing.h"
#include "platform/Error.h"
#include "platform/Renderer.h"
#include "platform/Stage.h"

namespace platform {

Container::Container() : graphics_(*this) {}

Container::~Container() {
  // A child can outlive the container through another reference and must not keep a pointer to it.
  for (const Ref<DisplayObject>& child : children_) child->parent_ = nullptr;
}

Ref<DisplayObject> Container::addChild(const Ref<DisplayObject>& child) {
  insert(child, childCount());
  return child;
}

Ref<DisplayObject> Container::addChildAt(const Ref<DisplayObject>& child, int index) {
  insert(child, index);
  return child;
}

Ref<DisplayObject> Container::removeChild(const Ref<DisplayObject>& child) { return take(child); }

Ref<DisplayObject> Container::removeChildAt(int index) { return take(childAt(index)); }

void Container::removeChildren(int from, int to) {
  const int first = std::max(from, 0);
  const int last = std::min(to, childCount() - 1);
  if (first > last) return;
  // `take` erases from `children_` and may run handlers, so the loop needs its own list.
  const std::vector<Ref<DisplayObject>> gone(children_.begin() + first,
                                             children_.begin() + last + 1);
  for (const Ref<DisplayObject>& child : gone) take(child);
}

void Container::insert(const Ref<DisplayObject>& child, int index) {
  if (!child) return;
  // `hasChild` also counts the object itself, so adding a container to itself is refused too.
  if (child->asContainer() && child->asContainer()->hasChild(this)) {
    throw Error("An object cannot be added below itself");
  }
  // Handlers may drop the last other reference to this container while it is still working.
  const Ref<DisplayObject> self(this);
  if (child->parent_ == this) {
    std::erase(children_, child);
    // The index counts without the child: moving A to 2 in A, B, C gives B, C, A.
    children_.insert(children_.begin() + std::clamp(index, 0, childCount()), child);
    child->invalidateAround();
    return;
  }
  if (child->parent_) child->parent_->take(child);
  if (child->parent_) return;  // a handler has put it elsewhere
  children_.insert(children_.begin() + std::clamp(index, 0, childCount()), child);
  child->parent_ = this;
  child->invalidatePlace();
  child->dispatchEvent(make<Event>("added", true));
  // A handler of "added" may have moved the child away again; then it has not entered here.
  if (child->parent_ == this) child->tellEntered();
}

Ref<DisplayObject> Container::take(const Ref<DisplayObject>& child) {
  if (!child || child->parent_ != this) return nullptr;
  const Ref<DisplayObject> self(this);
  // Told while the child is still attached, so handlers can still reach its parent and stage.
  child->tellLeaving();
  if (child->parent_ != this) return child;
  // The area last drawn is handed to the stage before it is emptied below.
  if (Stage* top = stage(); top && !child->drawn_.isEmpty()) top->vacated_ += child->drawn_;
  child->drawn_ = QRect();
  child->invalidatePlace();
  std::erase(children_, child);
  child->parent_ = nullptr;
  return child;
}

Ref<DisplayObject> Container::childAt(int index) const {
  return index >= 0 && index < childCount() ? children_[static_cast<std::size_t>(index)] : nullptr;
}

Ref<DisplayObject> Container::childByName(const QString& name) const {
  for (const Ref<DisplayObject>& child : children_) {
    if (child->name_ == name) return child;
  }
  return nullptr;
}

int Container::indexOf(const DisplayObject* child) const {
  for (int i = 0; i < childCount(); ++i) {
    if (children_[static_cast<std::size_t>(i)] == child) return i;
  }
  return -1;
}

// Climbs from the object through its parents, so the cost depends on depth, not on the number of
// children.
bool Container::hasChild(const DisplayObject* object) const {
  while (object && object != this) object = object->parent_;
  return object != nullptr;
}

void Container::startDrag(const std::optional<QRectF>& bounds) {
  if (Stage* top = stage()) top->drag(this, bounds);
}

void Container::stopDrag() {
  // Leaves the drag of another object running.
  if (Stage* top = stage(); top && top->dragged_.get() == this) top->drag(nullptr, std::nullopt);
}

QRectF Container::contentBounds() const {
  QRectF bounds = graphics_.bounds();
  for (const Ref<DisplayObject>& child : children_) bounds |= child->boundsInParent();
  return bounds;
}

QRectF Container::paintedBounds() const {
  QRectF bounds = graphics_.drawing().paintedBounds();
  for (const Ref<DisplayObject>& child : children_) {
    // Unlike `contentBounds`, this leaves out hidden children and those that serve as masks.
    if (child->visible_ && !child->maskOf_) bounds |= Renderer::boxInParent(*child);
  }
  return bounds;
}

void Container::paint(QPainter& painter) const {
  graphics_.drawing().paint(painter);
  Renderer::paintChildren(*this, painter);
}

namespace {

// As fractions of the screen's height: a fingertip, and how far from a button a tap may land.
constexpr double kFingertip = 0.11;
constexpr double kLargestMiss = 0.03;

// Whether the object, or a parent of it inside the container, reacts to clicks.
bool answers(const DisplayObject* object, const Container* container) {
  // The container itself is not asked, and null gives false.
  for (; object && object != container; object = object->parent()) {
    if (object->handCursor() || object->hasEventListener("click") ||
        object->hasEventListener("mouseDown")) {
      return true;
    }
  }
  return false;
}

// Where taps count for a button: a small one gets some room around it.
QRectF touchArea(const QRectF& button, double screen) {
  // On a screen 1000 high, a side of 90 gets (110 - 90) / 2 = 10 on both ends, a side of 40 gets
  // 30 instead of 35, and sides from 110 up get nothing.
  const auto margin = [&](double side) {
    return std::clamp((kFingertip * screen - side) / 2, 0.0, kLargestMiss * screen);
  };
  const double x = margin(button.width());
  const double y = margin(button.height());
  return button.adjusted(-x, -y, x, y);
}

double distance(const QRectF& button, const QPointF& point) {
  // On each axis at most one difference is positive; inside the button both are 0.
  return std::hypot(std::max({button.left() - point.x(), point.x() - button.right(), 0.0}),
                    std::max({button.top() - point.y(), point.y() - button.bottom(), 0.0}));
}

}  // namespace

DisplayObject* Container::hit(const QPointF& point) {
  if (!takesPointer() && !childrenTakePointer_) return nullptr;
  const auto covering = [&]() -> DisplayObject* {
    DisplayObject* own = takesPointer() ? this : nullptr;
    // The last child is in front, so the first match from the back of the list is the topmost.
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
      DisplayObject& object = **child;
      if (!object.visible_ || object.maskOf_ || !object.boundsInParent().contains(point)) continue;
      // The child tests the point in its own coordinates.
      DisplayObject* found = object.hitThroughMask(object.placement().inverted().map(point));
      if (!found) continue;
      if (found->isTarget() && childrenTakePointer_) return found;
      // Bitmaps and shapes count as the container's own area. If the container takes no pointer,
      // events pass through them.
      if (own) return own;
    }
    // The own drawing lies behind the children, so it comes last.
    return graphics_.drawing().covers(point) ? own : nullptr;
  };
  DisplayObject* found = covering();
  const Stage* stage = this->stage();
  // If the object found already reacts to clicks, it keeps the tap, even where a neighbour's
  // enlarged area overlaps it. Without a stage there is no height to measure the margins by.
  if (!childrenTakePointer_ || !stage || answers(found, this)) return found;
  // A tap beside small buttons counts for the nearest one.
  double least = std::numeric_limits<double>::infinity();
  for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
    DisplayObject& object = **child;
    if (!object.handCursor_ || !object.visible_ || !object.takesPointer_ || object.mask_) continue;
    const QRectF button = object.boundsInParent();
    const double miss = distance(button, point);
    // At equal distance the button further in front stays, because it was visited first.
    if (miss >= least || !touchArea(button, stage->height()).contains(point)) continue;
    found = &object;
    least = miss;
  }
  return found;
}

}  // namespace platform
