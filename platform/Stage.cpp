#include "platform/Stage.h"

#include <QGuiApplication>
#include <QImage>
#include <QInputMethod>
#include <QPainter>
#include <QScopedValueRollback>
#include <QTransform>
#include <QWindow>
#include <algorithm>

#include "platform/Clock.h"
#include "platform/Renderer.h"

namespace platform {

namespace {
// Milliseconds.
constexpr double kDoubleClick = 500;
constexpr double kTap = 300;   // the longest tap of any finger but the newest
constexpr double kHold = 350;  // how long `holdTaps` lasts
// After this many frames, an object appears even if the frame has to wait for its pictures.
constexpr int kMostFramesLate = 2 * frames::kRate;
}  // namespace

Stage::Stage(int width, int height) : width_(width), height_(height) {}
Stage::~Stage() = default;

void Stage::resize(int width, int height) {
  if (width == width_ && height == height_) return;
  width_ = width;
  height_ = height;
  invalidatePicture();
  dispatchEvent("resize");
}

// Focus.

void Stage::setFocus(DisplayObject* object) {
  if (focus_.get() == object) return;
  const Ref<DisplayObject> before = focus_.hold();
  focus_ = object;
  if (before) before->dispatchEvent(make<Event>("focusOut", true));
  if (object && focus_.get() == object) object->dispatchEvent(make<Event>("focusIn", true));
  // Tells input methods whether the player is typing, and where.
  if (QWindow* window = QGuiApplication::focusWindow()) {
    window->focusObjectChanged(window->focusObject());
    QGuiApplication::inputMethod()->update(Qt::ImCursorRectangle);
  }
}

void Stage::showKeyboard(bool shown) { QGuiApplication::inputMethod()->setVisible(shown); }

void Stage::forget(const DisplayObject& leaving) {
  if (focus_.get() == &leaving) setFocus(nullptr);
  if (dragged_.get() == &leaving) dragged_ = nullptr;
}

// The pointer.

DisplayObject* Stage::objectUnder(const QPointF& point) {
  DisplayObject* found = hit(point);
  return found ? found : this;
}

void Stage::send(DisplayObject& target, const QString& type, double delta) {
  target.dispatchEvent(make<PointerEvent>(type, pointer_, buttonDown_, delta));
}

void Stage::hover(DisplayObject* under) {
  Way now;
  for (DisplayObject* at = under; at && at != this; at = at->parent()) {
    now.prepend(Weak<DisplayObject>(at));
  }
  const auto isIn = [](const Way& way, const DisplayObject* object) {
    return std::any_of(way.begin(), way.end(),
                       [&](const auto& other) { return other.get() == object; });
  };
  const Way before = std::exchange(hovered_, now);
  for (qsizetype i = before.size(); i-- > 0;) {
    if (const Ref<DisplayObject> left = before[i].hold(); left && !isIn(now, left.get())) {
      left->dispatchEvent(make<PointerEvent>("pointerOut", pointer_, buttonDown_, 0, false));
    }
  }
  for (const Weak<DisplayObject>& object : now) {
    if (const Ref<DisplayObject> entered = object.hold(); entered && !isIn(before, entered.get())) {
      entered->dispatchEvent(make<PointerEvent>("pointerOver", pointer_, buttonDown_, 0, false));
    }
  }
}

namespace {

// As a fraction of the stage's height, since phones have small pixels. A finger that has moved
// further is probably not tapping but, for example, scrolling.
constexpr double kStray = 0.03;
// The two taps of a double tap lie no further apart.
constexpr double kDoubleTap = 3 * kStray;

// The button that an object belongs to, or null.
DisplayObject* buttonOf(DisplayObject* object) {
  while (object && !object->handCursor()) object = object->parent();
  return object;
}

// The object that a finger has tapped if it came down on `pressed` and was lifted from `left`, or
// null. It may move within a button, for example from the picture to the text.
DisplayObject* tapped(DisplayObject* pressed, DisplayObject* left) {
  if (pressed == left) return left;
  DisplayObject* button = buttonOf(left);
  return button == buttonOf(pressed) ? button : nullptr;
}

bool isUrgent(const DisplayObject* object) {
  while (object && !object->urgent()) object = object->parent();
  return object != nullptr;
}

}  // namespace

// Looks each time, since what lies under a mouse at rest may change.
bool Stage::isOverButton() const {
  DisplayObject* under = asStage()->objectUnder(pointer_);
  const TextField* field = dynamic_cast<TextField*>(under);
  return buttonOf(under) || (field && !field->linkAt(field->fromStage(pointer_)).isEmpty());
}

bool Stage::strays(const QPointF& from, const QPointF& to, double limit) const {
  return (to - from).manhattanLength() > limit * height_;
}

void Stage::drag(Container* object, const std::optional<QRectF>& bounds) {
  dragged_ = object;
  dragBounds_ = bounds;
  if (!object) return;
  const DisplayObject* space = object->parent() ? object->parent() : this;
  grip_ = QPointF(object->x(), object->y()) - space->fromStage(pointer_);
}

void Stage::moveDragged() {
  const Ref<Container> object = dragged_.hold();
  if (!object || !object->parent()) return;
  QPointF place = object->parent()->fromStage(pointer_) + grip_;
  if (dragBounds_) {
    place.setX(std::clamp(place.x(), dragBounds_->left(),
                          std::max(dragBounds_->right(), dragBounds_->left())));
    place.setY(std::clamp(place.y(), dragBounds_->top(),
                          std::max(dragBounds_->bottom(), dragBounds_->top())));
  }
  object->setX(place.x());
  object->setY(place.y());
}

bool Stage::isPointer(int finger) const {
  if (buttonDown_) return fingers_.last().id == finger;
  // Only the mouse moves without being down. A finger that does so came down while taps were held.
  return finger == 0 && std::ranges::find(fingers_, finger, &Finger::id) == fingers_.end();
}

void Stage::holdTaps() { tapsHeldUntil_ = now() + kHold; }

bool Stage::hearsTaps(const DisplayObject& object, const QPointF& point) const {
  if (isLate(object)) return false;
  if (now() >= tapsHeldUntil_) return true;
  const bool repeats = now() - clickedAt_ < kHold && !strays(clickedWhere_, point, kDoubleTap);
  return isUrgent(&object) && !repeats;
}

void Stage::pointerDown(const QPointF& point, int finger) {
  const Ref<DisplayObject> target(objectUnder(point));
  if (!hearsTaps(*target, point)) return;
  letGo();
  pointer_ = point;
  buttonDown_ = true;
  fingers_.removeIf([&](const Finger& lost) { return lost.id == finger; });
  fingers_.append({finger, point, now(), target});
  hover(target.get());
  Renderer::press(buttonOf(target.get()));
  if (const TextField* field = dynamic_cast<TextField*>(target.get()); field && field->input()) {
    setFocus(target.get());
  }
  send(*target, "mouseDown");
}

void Stage::pointerMove(const QPointF& point, int finger) {
  if (!isPointer(finger)) return;
  pointer_ = point;
  moveDragged();
  const Ref<DisplayObject> target(objectUnder(point));
  if (Renderer::pressed() && (strays(fingers_.last().at, point, kStray) ||
                              Renderer::pressed() != buttonOf(target.get()))) {
    Renderer::press(nullptr);
  }
  hover(target.get());
  send(*target, "mouseMove");
}

// Ends the press without a tap; whatever follows the pointer stops.
void Stage::letGo() {
  if (!std::exchange(buttonDown_, false)) return;
  Renderer::press(nullptr);
  send(*this, "mouseUp");
}

void Stage::pointerUp(const QPointF& point, int finger) {
  const auto found = std::ranges::find(fingers_, finger, &Finger::id);
  if (found == fingers_.end()) return;
  const bool leads = isPointer(finger);
  const Finger lifted = *found;
  fingers_.erase(found);
  const Ref<DisplayObject> target(objectUnder(point));
  // Taken from the raw press and release: handlers that stop both events do not stop the click.
  const Ref<DisplayObject> clicked(tapped(lifted.target.get(), target.get()));
  if (leads) {
    pointer_ = point;
    buttonDown_ = false;
    Renderer::press(nullptr);
    send(*target, "mouseUp");
    // Unlike the mouse, which is finger 0, a lifted finger is over nothing.
    if (finger != 0) hover(this);
  } else if (now() - lifted.since > kTap || strays(lifted.at, point, kStray)) {
    return;
  }
  // Afterwards a newer finger is the pointer again.
  const QScopedValueRollback pointer(pointer_, point);
  if (clicked) click(*clicked);
}

void Stage::click(DisplayObject& target) {
  if (TextField* field = dynamic_cast<TextField*>(&target)) {
    field->followLink(field->fromStage(pointer_));
  }
  const bool twice = clicked_.get() == &target && now() - clickedAt_ < kDoubleClick;
  clicked_ = twice ? nullptr : &target;
  clickedAt_ = now();
  clickedWhere_ = pointer_;
  send(target, "click");
  if (twice && target.takesDoubleClick()) send(target, "doubleClick");
}

void Stage::pointerLeave() {
  hover(this);
  send(*this, "mouseLeave");
}

void Stage::rightClick(const QPointF& point) {
  pointer_ = point;
  const Ref<DisplayObject> target(objectUnder(point));
  send(*target, "rightClick");
}

void Stage::pointerCancel() {
  fingers_.clear();
  letGo();
  hover(this);
}

void Stage::wheel(const QPointF& point, double delta) {
  pointer_ = point;
  const Ref<DisplayObject> target(objectUnder(point));
  send(*target, "mouseWheel", delta);
}

// Keys.

bool Stage::keyDown(int keyCode, const QString& text) {
  const Ref<DisplayObject> target(focus_ ? focus_.get() : this);
  const int character = text.isEmpty() ? 0 : text[0].unicode();
  const bool stands = target->dispatchEvent(make<KeyEvent>(keyCode, character));
  TextField* field = dynamic_cast<TextField*>(target.get());
  if (stands && field && field->input()) field->type(keyCode, text);
  return stands;
}

void Stage::activate() { dispatchEvent("activate"); }
void Stage::deactivate() {
  Renderer::press(nullptr);
  dispatchEvent("deactivate");
}

// Drawing.

bool Stage::isLate(const DisplayObject& object) const {
  return std::ranges::any_of(late_, [&](const Weak<DisplayObject>& late) {
    const Container* screen = as<Container>(late.get());
    return screen && screen->hasChild(&object);
  });
}

bool Stage::isAwaited(const DisplayObject& object) const {
  bool isDrawn = true;
  for (const DisplayObject* at = &object; at != this; at = at->parent()) {
    if (!at || !at->visible()) return false;
    // The parents count, too: inside a hidden screen `drawn_` is outdated.
    isDrawn = isDrawn && !at->drawn_.isEmpty();
  }
  return waitsForPictures_ && !isDrawn;
}

void Stage::changeScreen() {
  holdTaps();
  changesScreen_ = true;
}

bool Stage::render(QImage& picture, std::vector<QRect>* painted) {
  const QRect all(0, 0, width_, height_);
  late_.clear();
  const bool waits = waitsForPictures_ && framesLate_ < kMostFramesLate;
  Areas changed = Renderer::changes(*this, all, vacated_, waits ? &late_ : nullptr);
  for (const auto& object : std::as_const(late_)) object.get()->invalidateAround();
  framesLate_ = late_.isEmpty() ? 0 : framesLate_ + 1;
  // Held taps stay held until everything has appeared.
  if (framesLate_ > 0 && now() < tapsHeldUntil_) holdTaps();
  if (picture.size() != all.size()) {
    picture = QImage(all.size(), QImage::Format_RGB32);
    changed.add(all);
  } else if (changesScreen_) {
    if (!late_.isEmpty()) return false;
    changesScreen_ = false;
    changed.add(all);
  }
  const std::vector<QRect> areas = changed.list();
  for (const QRect& area : areas) Renderer::paintStage(*this, picture, area);
  if (painted) *painted = areas;
  return !areas.empty();
}

}  // namespace platform
