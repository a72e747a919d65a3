/*
 * Keeps the thumb's place in pixels and the position in percent in step. Button presses and clicks
 * on the track go through `nudge` and `setCurrentPosition`, which place the thumb and then
 * announce the change; a drag goes the other way, from the thumb's place to a percentage. Both use
 * the range that `computeRange` derives from the sizes of the drawn parts, so it has to be
 * computed again when one of them changes.
 */
#include "kit/guiModule/gui/scrollers/GuiScrollBarLogic.h"

#include "kit/guiModule/gui/stageEvents/StageEventsManager.h"
#include "platform/Numbers.h"

namespace kit::guiModule::gui {

using platform::callback;
using platform::Container;
using platform::DisplayObject;
using platform::make;
using platform::Ref;

namespace {
constexpr int kStepsOfPage = 6;
constexpr int kEnd = 100;
}  // namespace

GuiScrollBarLogic::GuiScrollBarLogic(double scrollbarLength, double scrollbarThickness,
                                     const Drawer& scrollBar, const Drawer& background,
                                     const Arrow& rightArrow, const Arrow& leftArrow,
                                     bool isHorizontal, const QString& id, int step)
    : GuiElement(id),
      length_(scrollbarLength),
      thickness_(scrollbarThickness),
      horizontal_(isHorizontal),
      step_(step),
      drawThumb_(scrollBar),
      drawTrack_(background),
      thumb_(make<Container>()),
      track_(make<Container>()) {
  // Both buttons exist or neither does, so the other methods test just one of them.
  if (rightArrow && leftArrow) {
    nudgeStart_ = make<GuiButtonWithBackground>(leftArrow, callback(this, [this] { nudge(-1); }));
    nudgeEnd_ = make<GuiButtonWithBackground>(rightArrow, callback(this, [this] { nudge(1); }));
  }
  draw();
}

double GuiScrollBarLogic::along(const DisplayObject& object) const {
  return horizontal_ ? object.width() : object.height();
}
double GuiScrollBarLogic::across(const DisplayObject& object) const {
  return horizontal_ ? object.height() : object.width();
}
double GuiScrollBarLogic::thumbPlace() const { return horizontal_ ? thumb_->x() : thumb_->y(); }

void GuiScrollBarLogic::draw() {
  track_->removeChildren();
  track_->addChild(drawTrack_(length_));
  thumb_->removeChildren();
  // A fifth of the bar: a length of 200 gives a thumb of 40.
  thumb_->addChild(drawThumb_(platform::toInt(length_ * 0.2)));
  // Measures the thumb, so it has to come after the new thumb is in place.
  computeRange();
  if (mouseEnabled_) listen(true);
  addChild(track_);
  addChild(thumb_);
  if (nudgeEnd_) {
    for (const auto& button : {nudgeStart_, nudgeEnd_}) {
      button->setY((thickness_ - button->height()) * 0.5);
    }
    if (horizontal_)
      nudgeEnd_->setX(track_->width() - nudgeEnd_->width());
    else
      nudgeEnd_->setY(track_->height() - nudgeEnd_->height());
    addChild(nudgeStart_);
    addChild(nudgeEnd_);
  }
  thumb_->setX(horizontal_ ? rangeStart_ : rangeCross_);
  thumb_->setY(horizontal_ ? rangeCross_ : rangeStart_);
}

void GuiScrollBarLogic::computeRange() {
  rangeStart_ = nudgeStart_ ? along(*nudgeStart_) : 0;
  const double nudges = nudgeEnd_ ? rangeStart_ + along(*nudgeEnd_) : 0;
  // The way the thumb's near edge can travel. A length of 200 with a thumb of 40 and two buttons
  // of 15 leaves 130, starting at 15.
  rangeLength_ = length_ - (along(*thumb_) + nudges);
  rangeCross_ = 0;
}

void GuiScrollBarLogic::centerAssets() {
  for (const Ref<DisplayObject>& part :
       {Ref<DisplayObject>(thumb_), Ref<DisplayObject>(nudgeEnd_), Ref<DisplayObject>(track_),
        Ref<DisplayObject>(nudgeStart_)}) {
    // The buttons are null on a bar without arrows.
    if (!part) continue;
    const double place = (across(*this) - across(*part)) * 0.5;
    if (horizontal_)
      part->setY(place);
    else
      part->setX(place);
  }
  // The drag rectangle uses this value, so it must follow the thumb or a drag would pull it off
  // centre.
  rangeCross_ = horizontal_ ? thumb_->y() : thumb_->x();
}

void GuiScrollBarLogic::setTotalLength(double length) {
  if (std::exchange(length_, length) != length) draw();
}

void GuiScrollBarLogic::setEnable(bool enable) {
  enabled_ = enable;
  thumb_->setVisible(enable);
  if (!nudgeStart_) return;
  nudgeStart_->setAlpha(enable ? 1 : 0.5);
  nudgeEnd_->setAlpha(enable ? 1 : 0.5);
}

void GuiScrollBarLogic::setEnableMouse(bool enable) {
  if (std::exchange(mouseEnabled_, enable) != enable) listen(enable);
}

void GuiScrollBarLogic::listen(bool on) {
  const platform::Callback thumb = callback(this, &GuiScrollBarLogic::onThumbDown);
  const platform::Callback track = callback(this, &GuiScrollBarLogic::onTrackDown);
  if (on) {
    thumb_->addEventListener("mouseDown", thumb);
    track_->addEventListener("mouseDown", track);
  } else {
    thumb_->removeEventListener("mouseDown", thumb);
    track_->removeEventListener("mouseDown", track);
  }
}

// Positions.

bool GuiScrollBarLogic::placeThumb(unsigned& position) {
  if (!enabled_) return false;
  // Limits the caller's variable, too, so that the callers store and announce 100 when given 130.
  position = std::min(position, unsigned(kEnd));
  // With a start of 15 and a range of 130, position 50 puts the thumb at 15 + 65 = 80.
  const double place = rangeStart_ + platform::toInt(position * rangeLength_ / kEnd);
  if (horizontal_)
    thumb_->setX(place);
  else
    thumb_->setY(place);
  return true;
}

void GuiScrollBarLogic::setCurrentPosition(unsigned position) {
  if (placeThumb(position)) announce(static_cast<int>(position));
}

void GuiScrollBarLogic::setCurrentVisualPosition(unsigned position) {
  if (placeThumb(position)) position_ = static_cast<int>(position);
}

void GuiScrollBarLogic::announce(int position) {
  if (position == position_) return;
  // Stored before the event goes out, so a listener that asks for `position()` gets the new one.
  position_ = position;
  if (hasEventListener(GuiScrollBarEvent::SCROLL_POSITION_CHANGE)) {
    dispatchEvent(make<GuiScrollBarEvent>(GuiScrollBarEvent::SCROLL_POSITION_CHANGE, position));
  }
}

void GuiScrollBarLogic::nudge(int steps) {
  // Limited while still signed: from position 3, a step of 5 back gives -2 and so 0. As an
  // unsigned number it would be huge and end up at 100.
  if (enabled_) setCurrentPosition(std::clamp(position_ + steps * step_, 0, kEnd));
}

void GuiScrollBarLogic::setHeightScale(double precentage) {
  const double scale = std::clamp(precentage, 0.2, 1.0);
  if (horizontal_)
    thumb_->setScaleX(scale);
  else
    thumb_->setScaleY(scale);
  // A thumb of another length leaves another range to travel.
  computeRange();
}

// The pointer.

void GuiScrollBarLogic::onThumbDown() {
  // On the stage, because the pointer may leave the thumb during a drag.
  StageEventsManager::registerStageUp(callback(this, &GuiScrollBarLogic::onStageUp));
  StageEventsManager::registerStageMove(callback(this, &GuiScrollBarLogic::onStageMove));
  // The thumb and buttons may take up more than the length, and a rectangle must not get a
  // negative size.
  const double room = std::max(rangeLength_, 0.0);
  thumb_->startDrag(horizontal_ ? QRectF(rangeStart_, rangeCross_, room, 0)
                                : QRectF(rangeCross_, rangeStart_, 0, room));
}

void GuiScrollBarLogic::onStageMove() {
  // A thumb as long as its track cannot move.
  const double share = rangeLength_ > 0 ? (thumbPlace() - rangeStart_) / rangeLength_ : 0;
  // The reverse of `placeThumb`: a thumb at 80, with a start of 15 and a range of 130, gives 50.
  // Small moves within the same percent are dropped by `announce`.
  announce(platform::toInt(kEnd * share));
}

void GuiScrollBarLogic::onStageUp() {
  StageEventsManager::unregisterStageUp(callback(this, &GuiScrollBarLogic::onStageUp));
  StageEventsManager::unregisterStageMove(callback(this, &GuiScrollBarLogic::onStageMove));
  thumb_->stopDrag();
}

void GuiScrollBarLogic::onTrackDown() {
  // The pointer measured from the thumb's near edge. Negative means before the thumb, more than
  // its length means after it, and anything between does nothing.
  const double pointer = (horizontal_ ? mouseX() : mouseY()) - thumbPlace();
  if (pointer < 0)
    nudge(-kStepsOfPage);
  else if (pointer > along(*thumb_))
    nudge(kStepsOfPage);
}

void GuiScrollBarLogic::destroy() {
  GuiElement::destroy();
  // Ends a drag that is still going on, so that the stage stops calling this object.
  onStageUp();
  listen(false);
  if (nudgeStart_) {
    nudgeStart_->destroy();
    nudgeEnd_->destroy();
  }
}

}  // namespace kit::guiModule::gui
