/*
 * Translates between pointer input, the position of a thumb and the value of a scroller. Arrows,
 * track clicks and the wheel move the scroller by steps, while the thumb reports its place as a
 * share from 0 to 1 that is mapped onto the scroller's limits. In return, the scroller's "change"
 * leads to update, which measures again, enables or disables the parts, corrects a value out of
 * range and places the thumb. The scroller is shared by nearly all of this, so setTarget has to
 * come first.
 */
#include "devlibs/devlib/controls/scrollbar/ScrollBar.h"

#include <cmath>

#include "platform/Error.h"
#include "platform/Numbers.h"
#include "platform/Stage.h"

namespace devlib::controls::scrollbar {

using platform::callback;
using platform::make;
using platform::Ref;

namespace {
// How long an arrow is held before it repeats; kRepeat is the interval after that.
constexpr double kRepeatStart = 400;  // milliseconds
constexpr double kRepeat = 100;
constexpr int kStepsOfPage = 3;

// A range without extent gives 0 instead of a division by zero.
double share(double part, double whole) { return whole > 0 ? part / whole : 0; }
}  // namespace

ThumbLogic::ThumbLogic(const Ref<platform::Container>& view) : view_(view) {
  view->addEventListener("mouseDown", callback(this, &ThumbLogic::onDown));
  view->setHandCursor(true);
  setEnabled(false);
}

void ThumbLogic::setEnabled(bool enabled) {
  view_->setTakesPointer(enabled);
  view_->setChildrenTakePointer(enabled);
}

void ThumbLogic::setDragBounds(QRectF bounds) {
  // Keeps the lower edge of the thumb within the bounds: a height of 200 and a thumb whose bottom
  // is at 40 leave 159 for its position. The floor of 0 keeps the limits in order, as std::clamp
  // needs below.
  bounds.setHeight(std::max(bounds.height() - view_->getBounds().bottom() - 1, 0.0));
  bounds_ = bounds;
  view_->setX(std::clamp(view_->x(), bounds.left(), bounds.right()));
  view_->setY(std::clamp(view_->y(), bounds.top(), bounds.bottom()));
}

void ThumbLogic::setScroll(double scroll) {
  // std::clamp would pass NaN through, so it is replaced first.
  const double place = std::isnan(scroll) ? 0 : std::clamp(scroll, 0.0, 1.0);
  // The rectangle is null when it has neither width nor height, as before the first setDragBounds;
  // the thumb then stays where it is.
  if (!bounds_.isNull()) view_->setY(bounds_.top() + place * bounds_.height());
}

double ThumbLogic::scroll() const {
  // With the top at 10, a height of 159 and the thumb at 50, 40 / 159 is about 0.252 and gives
  // 0.25.
  return platform::roundHalfUp(share(view_->y() - bounds_.top(), bounds_.height()) * 100) / 100;
}

void ThumbLogic::onDown() {
  stage_ = view_->stage();
  view_->startDrag(bounds_);
  // The listeners sit on the stage, so the drag goes on and ends properly when the pointer has
  // left the thumb. The stage is remembered for onUp to remove them from.
  stage_->addEventListener("mouseUp", callback(this, &ThumbLogic::onUp));
  stage_->addEventListener("mouseMove", callback(this, &ThumbLogic::onMove));
}

void ThumbLogic::onMove() { dispatchEvent(CHANGE); }

void ThumbLogic::onUp() {
  if (stage_) {
    stage_->removeEventListener("mouseUp", callback(this, &ThumbLogic::onUp));
    stage_->removeEventListener("mouseMove", callback(this, &ThumbLogic::onMove));
  }
  view_->stopDrag();
  // The last position is reported before the drop, so that ScrollBar first takes it over as part
  // of the drag and then settles it.
  dispatchEvent(CHANGE);
  dispatchEvent(DROP);
}

ScrollBar::ScrollBar(const Part& up, const Part& down, const Part& thumb, const Part& track,
                     bool hideIdleSlider, bool hideIdleButtons)
    : up_(up),
      down_(down),
      thumb_(thumb),
      track_(thumb ? track : nullptr),
      hidesSlider_(hideIdleSlider),
      hidesButtons_(hideIdleButtons) {
  if (up_) listenToArrow(up_, -1);
  if (down_) listenToArrow(down_, 1);
  if (thumb_) {
    thumbLogic_ = make<ThumbLogic>(thumb_);
    thumbLogic_->addEventListener(ThumbLogic::CHANGE, callback(this, &ScrollBar::onThumbMove));
    thumbLogic_->addEventListener(ThumbLogic::DROP, callback(this, &ScrollBar::onThumbDrop));
    thumb_->addEventListener("mouseWheel", callback(this, &ScrollBar::onWheel));
  }
  if (track_) {
    track_->addEventListener("click", callback(this, &ScrollBar::onTrackClick));
    track_->addEventListener("mouseWheel", callback(this, &ScrollBar::onWheel));
  }
  // No scroller is set yet, so the parts take no input until setTarget calls update.
  setEnabled(false);
  // The margins record the distance from the full height, for setHeight to keep. With the up arrow
  // at 0 and a down arrow 20 high at 180, the height is 200 and the margin 20; a height of 300
  // then puts the arrow at 280.
  if (down_) downMargin_ = height() - down_->y();
  if (track_) trackMargin_ = height() - track_->height();
}

ScrollBar::~ScrollBar() { platform::cancel(timer_); }

void ScrollBar::setTarget(const Ref<platform::Object>& target) {
  Ref<AbstractScroller> scroller = platform::as<AbstractScroller>(target);
  if (const auto field = platform::as<platform::TextField>(target)) {
    scroller = make<TextFieldScroller>(field);
  }
  // Thrown before the old scroller is detached, so a rejected target leaves the bar as it was.
  if (!scroller) throw platform::Error("Passed object has unsupported type");
  const platform::Callback listener = callback(this, &ScrollBar::update);
  if (scroller_) scroller_->removeEventListener("change", listener);
  scroller_ = scroller;
  // A step of 0 means that none was chosen, and the scroller keeps its own.
  if (scrollStep_ > 0) scroller->setScrollStep(scrollStep_);
  scroller->addEventListener("change", listener);
  update();
}

void ScrollBar::renewDragBounds() {
  if (!thumb_) return;
  // A width of 0 restricts the drag to the vertical. Without a track the height is 0 as well.
  thumbLogic_->setDragBounds(track_ ? QRectF(thumb_->x(), track_->y(), 0, track_->height())
                                    : QRectF(thumb_->x(), thumb_->y(), 0, 0));
}

void ScrollBar::updateThumb() {
  if (!thumbLogic_) return;
  thumbLogic_->setScroll(
      share(scroller_->value() - scroller_->minValue(), scroller_->valueSpread()));
}

void ScrollBar::update() {
  renewDragBounds();
  scroller_->updateValues();
  const bool scrolls = scroller_->valueSpread() > 0;
  setEnabled(scrolls);
  const double place = share(scroller_->value() - scroller_->minValue(), scroller_->valueSpread());
  scroll_ = std::clamp(place, 0.0, 1.0);
  // The limits may have moved past the value. With limits 1 and 5 and a value of 7, the place is 6
  // / 4 = 1.5, so the scroller is set back to 5.
  if (place < 0) scroller_->setValue(scroller_->minValue());
  if (place > 1) scroller_->setValue(scroller_->maxValue());
  updateThumb();
}

void ScrollBar::setScroll(double scroll) {
  const bool scrolls = scroller_->valueSpread() > 0;
  if (!scrolls) setEnabled(false);
  if (!scrolls || std::isnan(scroll) || !isNeeded()) scroll = 0;
  scroll_ = std::clamp(scroll, 0.0, 1.0);
  // With limits 1 and 5, a scroll of 0.5 sets the value 3. The scroller may snap it, which is why
  // updateThumb then reads the value back.
  scroller_->setValue(scroller_->minValue() + scroll_ * scroller_->valueSpread());
  updateThumb();
}

void ScrollBar::setScrollStep(int step) {
  scrollStep_ = step;
  if (scroller_) scroller_->setScrollStep(step);
}
void ScrollBar::setSnapping(bool snapping) {
  if (scroller_) scroller_->setSnapping(snapping);
}

void ScrollBar::setEnabled(bool enabled) {
  const bool active = enabled && scroller_ && scroller_->valueSpread() > 0;
  if (scroller_) scroller_->setEnabled(enabled);
  // Stops the repetition of an arrow that is still held when the bar becomes inactive.
  if (!active) release();
  if (thumbLogic_) {
    thumbLogic_->setEnabled(active);
    if (hidesSlider_) thumb_->setVisible(active);
  }
  for (const Part& arrow : {up_, down_}) {
    if (!arrow) continue;
    arrow->setTakesPointer(active);
    arrow->setChildrenTakePointer(active);
  }
  if (!hidesButtons_ || !scroller_) return;
  // An arrow is hidden once the value has reached the limit it leads to.
  if (up_) up_->setVisible(enabled && scroller_->value() > scroller_->minValue());
  if (down_) down_->setVisible(enabled && scroller_->maxValue() > scroller_->value());
}

int ScrollBar::height() const {
  if (down_ && up_) return platform::toInt(down_->y() + down_->height() - up_->y());
  return track_ ? platform::toInt(track_->height()) : 0;
}

void ScrollBar::setHeight(int height) {
  if (down_) down_->setY(height - downMargin_);
  if (track_) track_->setHeight(height - trackMargin_);
  renewDragBounds();
}

// Arrows.

void ScrollBar::listenToArrow(const Part& arrow, int direction) {
  arrow->setHandCursor(true);
  arrow->addEventListener("mouseDown", callback(this, [this, arrow = arrow.get(), direction] {
                            press(Part(arrow), direction);
                          }));
  arrow->addEventListener("removedFromStage", callback(this, &ScrollBar::release));
}

void ScrollBar::press(const Part& arrow, int direction) {
  // Ends an earlier press first, because timer_ can hold only one timer.
  release();
  step(direction);
  pressedOn_ = arrow->stage();
  pressedOn_->addEventListener("mouseUp", callback(this, &ScrollBar::release));
  // The first step is immediate. An arrow held for 650 ms steps at 0, 400, 500 and 600 ms, four
  // times in all.
  timer_ = platform::after(kRepeatStart, callback(this, [this, direction] { repeat(direction); }));
}

void ScrollBar::repeat(int direction) {
  step(direction);
  timer_ = platform::every(kRepeat, callback(this, [this, direction] { step(direction); }));
}

void ScrollBar::release() {
  platform::cancel(std::exchange(timer_, 0));
  if (pressedOn_) pressedOn_->removeEventListener("mouseUp", callback(this, &ScrollBar::release));
}

void ScrollBar::step(int steps) {
  if (scroller_) scroller_->scrollDown(steps);
}

// Thumb, track and wheel.

void ScrollBar::onThumbMove() {
  // The flags turn snapping off and mark the value as dragged, so the content follows the pointer
  // smoothly. scroll_ stays unchanged until the drop.
  scroller_->setValue(scroller_->minValue() + thumbLogic_->scroll() * scroller_->valueSpread(),
                      true, true);
}
// Goes through setScroll without those flags, so snapping applies now and the thumb moves to the
// resulting value.
void ScrollBar::onThumbDrop() { setScroll(thumbLogic_->scroll()); }

void ScrollBar::onTrackClick() {
  // mouseY is scaled to the same measure as the height. A click at 0.7 while scroll_ is 0.4 moves
  // three steps down.
  const double place = share(track_->mouseY() * track_->scaleY(), track_->height());
  step(place > scroll_ ? kStepsOfPage : -kStepsOfPage);
}

void ScrollBar::onWheel(const platform::PointerEvent& event) {
  // A positive delta scrolls towards the minimum.
  step(event.delta() > 0 ? -wheelSteps_ : wheelSteps_);
}

void ScrollBar::setMouseWheelTarget(const Ref<platform::DisplayObject>& target) {
  const platform::Callback listener = callback(this, &ScrollBar::onWheel);
  if (wheelTarget_) wheelTarget_->removeEventListener("mouseWheel", listener);
  wheelTarget_ = target;
  if (target) target->addEventListener("mouseWheel", listener);
}

}  // namespace devlib::controls::scrollbar
