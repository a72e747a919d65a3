/*
 * Turns arrows, dragger and pulls on the list into one value. Both kinds of drag go through
 * `follow`, which listens on the stage so that they continue outside the view, and end in
 * `onRelease`. `setValue` clamps the value, places the dragger and sends the event, while `onMove`
 * leaves the dragger where the pointer has put it.
 */
#include "client/gameElements/Scroll.h"

#include "client/common/Names.h"
#include "platform/Numbers.h"
#include "platform/Stage.h"

namespace der2::gameElements {

void Scroll::setUp() {
  const assets::ScrollAssets& parts = view();
  for (const auto& part : {parts.dragger, parts.upBtn, parts.downBtn}) part->setHandCursor(true);
  parts.upBtn->addEventListener("click", callback(this, &Scroll::onUp));
  parts.downBtn->addEventListener("click", callback(this, &Scroll::onDown));
  parts.dragger->addEventListener("mouseDown", callback(this, &Scroll::onPress));
}

QRectF Scroll::track() const {
  const assets::ScrollAssets& parts = view();
  // The dragger's own height is taken off, so that it stops at the track's lower end.
  return {parts.dragger->x(), parts.bg->y(), 0, parts.bg->height() - parts.dragger->height()};
}

// The listeners of an unfinished drag are on the stage and would outlast the view's removal.
void Scroll::tearDown() { onRelease(); }

void Scroll::setMax(int max) {
  max_ = max;
  view().setVisible(max > 0);
}

void Scroll::setValue(int value) {
  value_ = std::clamp(value, 0, std::max(max_ - 1, 0));
  placeDragger();
  dispatchEvent("change");
}

void Scroll::onUp() { setValue(value_ - step_); }
void Scroll::onDown() { setValue(value_ + step_); }

void Scroll::placeDragger() {
  // With a maximum of 5, value 2 gives 2 / 4, half way down.
  const double share = max_ > 1 ? double(value_) / (max_ - 1) : 0;
  view().dragger->setY(track().y() + share * track().height());
}

void Scroll::follow(const platform::Callback& moved) {
  onRelease();
  moved_ = moved;
  draggedOn_ = stage();
  draggedOn_->addEventListener("mouseMove", moved_);
  draggedOn_->addEventListener("mouseUp", callback(this, &Scroll::onRelease));
}

void Scroll::onPress() {
  follow(callback(this, &Scroll::onMove));
  // Must come after `follow`, which ends an earlier drag and would stop this one too.
  view().dragger->startDrag(track());
}

void Scroll::onMove() {
  const QRectF way = track();
  if (way.height() <= 0) return;
  // On a way of 200 pixels with a maximum of 8, a dragger 50 below the top gives 2.
  value_ = platform::toInt((view().dragger->y() - way.y()) / way.height() * max_);
  dispatchEvent("change");
}

void Scroll::onRelease() {
  if (!draggedOn_) return;
  draggedOn_->removeEventListener("mouseMove", moved_);
  draggedOn_->removeEventListener("mouseUp", callback(this, &Scroll::onRelease));
  draggedOn_ = nullptr;
  view().dragger->stopDrag();
}

// The list.

void Scroll::setList(const Ref<platform::Container>& list, double distance) {
  distance_ = distance;
  list->addEventListener("mouseDown", callback(this, &Scroll::onListPress));
  list->addEventListener("click", callback(this, &Scroll::onListClick), true);
}

void Scroll::onListPress(const platform::PointerEvent& event) {
  // Reset before the early return, so that an earlier pull does not swallow a later click.
  pulled_ = false;
  if (view().hasChild(event.targetAs<platform::DisplayObject>())) return;
  // The dragger can leave the value at `max_`, one past what a pull allows.
  value_ = std::min(value_, std::max(max_ - 1, 0));
  // A press at 300 with value 2 and distance 50 gives 400. Moving to 240 then gives 160 / 50,
  // rounded to 3.
  origin_ = mouseY() + value_ * distance_;
  follow(callback(this, &Scroll::onPull));
}

void Scroll::onPull() {
  const int wanted = qRound((origin_ - mouseY()) / distance_);
  const int value = std::clamp(wanted, 0, std::max(max_ - 1, 0));
  if (value == value_) return;
  pulled_ = true;
  setValue(value);
}

void Scroll::onListClick(platform::Event& event) {
  if (pulled_) event.stopNow();
}

}  // namespace der2::gameElements
