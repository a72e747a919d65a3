/*
 * Scrolls a column of items behind a mask by moving one container, whose y runs from 0 at the top
 * to the view's height minus the full height at the bottom. Items are submitted first and laid out
 * by `build`; from then on, setting the container's y calls `onListMoved`, which swaps items in
 * and out at both ends. Drags, flings, the wheel and the bar all work by changing y.
 * `showPosition` passes the position on to the bar without an event, so that the bar does not move
 * the list in turn.
 */
#include "kit/guiModule/gui/scrollers/GuiScroller.h"

#include <cmath>

#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gui/scrollers/GuiScrollBar.h"
#include "kit/guiModule/gui/stageEvents/DraggingParsers.h"
#include "kit/guiModule/gui/stageEvents/StageEventsManager.h"
#include "platform/InputEvents.h"
#include "platform/Numbers.h"
#include "platform/Text.h"

namespace kit::guiModule::gui {

using animationUtils::TweenFactory;
using platform::callback;
using platform::make;
using platform::toInt;
using platform::Value;

namespace {

// Sent by `onDrag` to the list itself, to end a drag whose pointer has left the view.
const QString kLeftView = QStringLiteral("MouseEvent.MOUSE_OUT_OF_BOUNDS");
constexpr double kSampleTime = 50;  // milliseconds

double sizeOf(double given, double stage) {
  const bool scales = GuiModuleSettings::get().AUTOSCALE_COMPONENTS_DIMENTIONS;
  // NaN is `kStage`. It equals nothing, not even itself, so a comparison would not find it. The
  // stage's size is used without scaling.
  if (std::isnan(given)) return stage;
  return scales ? ScalingFactors::getScaleNum(given) : given;
}

}  // namespace

GuiScroller::GuiScroller(double w, double h, const QString& id)
    : GuiBasicScroller(id),
      view_(0, 0, sizeOf(w, stageWidth()), sizeOf(h, stageHeight())),
      list_(make<ScrollList>([this] { onListMoved(); })),
      mask_(make<platform::Shape>()) {
  addChild(list_);
  mask_->graphics().fill(0);
  mask_->graphics().rect(0, 0, view_.width(), view_.height());
  addChild(mask_);
  list_->setMask(mask_);
  // In the capture phase, before the items themselves get the events.
  list_->addEventListener("mouseDown", callback(this, &GuiScroller::onPress), true);
  list_->addEventListener("click", callback(this, &GuiScroller::onClick), true);
  list_->addEventListener("mouseWheel", callback(this, &GuiScroller::onWheel), true);
}

// The list may outlive the scroller, and must not call it then.
GuiScroller::~GuiScroller() { list_->destroy(); }

double GuiScroller::width() const { return view_.width() + (bar_ ? toInt(bar_->width()) : 0); }

// Layout.

void GuiScroller::build() {
  arrange();
  // The visible share of the list: a view of 300 on a list of 1200 gives a thumb scale of 0.25.
  if (bar_) bar_->setHeightScale(mask_->height() / list_->height());
}

double GuiScroller::itemX(const DisplayObject& item) const {
  if (alignment_ == GuiScrollerAlignmentMethods::ALIGN_TO_RIGHT)
    return view_.width() - item.width();
  if (alignment_ == GuiScrollerAlignmentMethods::ALIGN_TO_X_CENTER) {
    return (view_.width() - item.width()) * 0.5;
  }
  return 0;
}

void GuiScroller::arrange() {
  // Also resets the first and last item, which would otherwise point to removed ones.
  if (items_.isEmpty()) return clearList();
  firstIndex_ = 0;
  first_ = items_.first();
  double bottom = 0;
  for (int i = 0; i < numItems(); ++i) {
    const Item& item = items_[i];
    item->setY(bottom + spacing_);
    item->setX(itemX(*item));
    list_->addChild(item);
    lastIndex_ = i;
    last_ = item;
    // Checked after adding, so the last displayed item may lie just below the view. The items
    // after it wait for `updateShown`.
    if (item->y() > view_.height()) break;
    bottom = item->getBounds(list_.get()).bottom();
  }
  // Gives the items that the loop did not reach their places as well, and finds the full height.
  measure();
  finish(true);
}

void GuiScroller::measure() {
  realHeight_ = 0;
  for (const Item& item : std::as_const(items_)) {
    // The spacing also goes above the first item: with a spacing of 5, heights of 20 and 30 give
    // places 5 and 30 and a full height of 60.
    item->setY(realHeight_ + spacing_);
    item->setX(itemX(*item));
    realHeight_ += item->height() + spacing_;
  }
}

void GuiScroller::finish(bool reset) {
  // Gives the list its full height, whichever items are displayed, and takes drags that begin
  // between two of them.
  ground_->graphics().clear();
  ground_->graphics().fill(0, 0);
  ground_->graphics().rect(0, 0, view_.width(), realHeight_);
  // Index 0 keeps it behind the items, so that they still get the pointer first.
  list_->addChildAt(ground_, 0);
  if (reset) resetPosition();
  // Has to come after `resetPosition`, which disables the bar.
  if (bar_) bar_->setEnable(realHeight_ >= view_.height());
  if (debugMode()) redrawDebug();
}

void GuiScroller::redraw() {
  measure();
  onListMoved();
  resetPosition();
  finish(true);
}

void GuiScroller::redrawNoReset() {
  measure();
  onListMoved();
  finish(false);
  // Has to come after `finish`, since a bar that is still disabled ignores the position.
  showPosition();
}

void GuiScroller::resetPosition() {
  list_->setY(0);
  if (!bar_) return;
  bar_->setCurrentVisualPosition(0);
  bar_->setEnable(false);
}

// The displayed items.

// After a jump across several items, moves the list on by single pixels until the right ones are
// displayed, but not past its ends.
void GuiScroller::onListMoved() {
  // `setY` in the loop below calls back into this method, which would otherwise recurse for each
  // pixel.
  if (updating_) return;
  updating_ = true;
  const int direction = list_->direction();
  // A direction of 0 allows one pass, since there is no way to move on.
  while (updateShown() && direction != 0) {
    const double next = list_->y() + direction;
    if (next <= 0 && next >= view_.height() - realHeight_) list_->setY(next);
  }
  updating_ = false;
}

// Adds or removes one item at each end. Returns whether there may be more to do.
bool GuiScroller::updateShown() {
  // Without a first item nothing is updated until `arrange` picks one again.
  if (items_.isEmpty() || !first_) return false;
  const int count = numItems();
  // Measured in the scroller's coordinates, where the view begins at 0 and the list's own y is
  // already included.
  const QRectF firstBounds = first_->getBounds(this);
  // There is a gap above the first item, so the one before it is put back.
  if (firstBounds.top() > 0) {
    if (firstIndex_ > 0) {
      first_ = items_[--firstIndex_];
      list_->addChild(first_);
      playRoll();
    }
  } else if (firstBounds.bottom() < 0 && firstIndex_ + 1 < count) {
    ++firstIndex_;
    if (first_->parent() != list_.get()) {
      first_.reset();
      return false;
    }
    list_->removeChild(first_);
    first_ = items_[firstIndex_];
    playRoll();
  }
  if (!last_) return false;
  const QRectF lastBounds = last_->getBounds(this);
  const int edge = toInt(view_.height());
  // The last item has left the view at the bottom. Item 0 is kept, so that there is still a last
  // one.
  if (lastBounds.top() > edge) {
    if (lastIndex_ > 0) {
      --lastIndex_;
      if (last_->parent() != list_.get()) {
        last_.reset();
        return false;
      }
      list_->removeChild(last_);
      last_ = items_[lastIndex_];
    }
  } else if (lastBounds.bottom() < edge && lastIndex_ + 1 < count) {
    last_ = items_[++lastIndex_];
    list_->addChild(last_);
  }
  // Once the displayed items reach either end of the list, the caller's loop stops.
  if (lastIndex_ == count - 1 || firstIndex_ == 0) return false;
  // The bounds date from before this pass, so a gap that was just filled still asks for another
  // look.
  return firstBounds.top() > 0 || lastBounds.bottom() < edge;
}

// Drag and fling.

void GuiScroller::onPress() {
  if (!dragEnabled_) return;
  // A fling that is still running would go on changing y against the pointer.
  TweenFactory::removeTweensOf(list_.get(), true);
  // Equal samples give a speed of 0 if the pointer is released without having moved.
  newer_ = older_ = {platform::now(), list_->y()};
  // Where the list was gripped, so that it does not jump to the pointer with the first move.
  grip_ = mouseY() - list_->y();
  overlap_ = std::max(0.0, realHeight_ - view_.height());
  StageEventsManager::registerStageMove(callback(this, &GuiScroller::onDrag));
  StageEventsManager::registerStageUp(callback(this, &GuiScroller::onRelease));
  list_->addEventListener(kLeftView, callback(this, &GuiScroller::onRelease));
}

// The end of a drag is not a click on the item under the pointer.
void GuiScroller::onClick(platform::Event& event) {
  // This runs in the capture phase, so stopping the event keeps it from the item.
  if (DraggingParsers::IsDragged()) event.stop();
}

void GuiScroller::onDrag() {
  // Beyond either end the list follows at half the speed.
  const double wanted = mouseY() - grip_;
  // A wanted y of 40 gives 20. At the other end, with an overlap of 300, -340 gives -320. Both
  // formulas meet the normal one at the ends, so the list does not jump there.
  if (wanted > 0)
    list_->setY(wanted * 0.5);
  else if (wanted < -overlap_)
    list_->setY((wanted - overlap_) * 0.5);
  else
    list_->setY(wanted);
  // Shifts the samples once the older one is more than 50 ms old. The release measures from
  // `older_`, so the fling follows the recent movement and not the average of the whole drag.
  if (platform::now() - older_.time > kSampleTime) {
    older_ = std::exchange(newer_, {platform::now(), list_->y()});
  }
  const QPointF pointer(mouseX(), mouseY());
  if (pointer.x() < 0 || pointer.x() > view_.width() || pointer.y() < 0 ||
      pointer.y() > view_.height()) {
    // `onRelease` listens for this, so leaving the view flings the list just like letting go.
    list_->dispatchEvent(make<platform::PointerEvent>(kLeftView, toStage(pointer), true));
  }
  showPosition();
}

void GuiScroller::stopListening() {
  StageEventsManager::unregisterStageMove(callback(this, &GuiScroller::onDrag));
  StageEventsManager::unregisterStageUp(callback(this, &GuiScroller::onRelease));
  list_->removeEventListener(kLeftView, callback(this, &GuiScroller::onRelease));
}

// Turns the speed since the older sample, in pixels per second, into a fling that slows down to a
// target within the list.
void GuiScroller::onRelease() {
  stopListening();
  const double seconds = (platform::now() - older_.time) / 1000;
  const double speed = seconds > 0 ? (list_->y() - older_.y) / seconds : 0;
  const Settings& settings = GuiModuleSettings::get();
  // Grows with the speed: 2100 gives 0.5, and 4100 or more gives 1. It is slightly negative below
  // 100, which makes the shortest flings shorter still.
  const double share = std::min(1.0, (std::abs(speed) - 100) / 4000);
  const double time =
      toInt((settings.SCROLLLIST_MAX_TWEEN_TIME * share + settings.SCROLLLIST_MIN_TWEEN_TIME) *
            100) /
      100.0;
  const double lowest = view_.height() - realHeight_;
  // Half of time times speed: 1 second at -600 carries the list 300 up. The limits also bring back
  // a list that was dragged past an end. A list shorter than the view goes to 0, since
  // `std::clamp` needs its lower limit not to exceed the upper one.
  const double target =
      lowest > 0 ? 0 : toInt(std::clamp(list_->y() + time * speed * 0.5, lowest, 0.0));
  TweenFactory::tweenTo(list_, time,
                        Value::object({{"y", target},
                                       {"ease", animationUtils::Strong::easeOut},
                                       {"onUpdate", callback(this, &GuiScroller::showPosition)}}));
}

// Positions in percent, shared with the bar.

int GuiScroller::relativePosition() const {
  const double room = view_.height() - realHeight_;
  // A room of -600 and a y of -150 give 25. The first case also avoids a division by 0, and the
  // limits cover a list dragged beyond its ends.
  return room >= 0 ? 0 : std::clamp(toInt(100 * list_->y() / room), 0, 100);
}

void GuiScroller::setRelativePosition(int position) {
  const double room = view_.height() - realHeight_;
  // The reverse of `relativePosition`: 25 with a room of -600 gives -150. A list that fits into
  // the view stays where it is.
  if (room <= 0) list_->setY(std::min(position, 100) / 100.0 * room);
}

void GuiScroller::showPosition() {
  if (bar_) bar_->setCurrentVisualPosition(relativePosition());
}

void GuiScroller::onWheel(platform::PointerEvent& event) {
  // The delta is in percent, too. Touchpads send small parts of one, which must add up.
  const double room = std::min(0.0, view_.height() - realHeight_);
  // With a room of -600, a delta of -10 moves the list up by 60.
  list_->setY(std::clamp(list_->y() - event.delta() / 100 * room, room, 0.0));
  showPosition();
}

void GuiScroller::onBarMoved(GuiScrollBarEvent& event) {
  // A running fling would pull the list away from where the bar puts it.
  TweenFactory::removeTweensOf(list_.get(), false);
  setRelativePosition(event.RelativePosition);
}

void GuiScroller::setScrollBar(const Bar& bar) {
  const platform::Callback listener = callback(this, &GuiScroller::onBarMoved);
  // Otherwise the replaced bar would still move this list.
  if (bar_) bar_->removeEventListener(GuiScrollBarEvent::SCROLL_POSITION_CHANGE, listener);
  bar_ = bar;
  if (bar) bar->addEventListener(GuiScrollBarEvent::SCROLL_POSITION_CHANGE, listener);
}

void GuiScroller::bindScrollbar(const Bar& scrollbar) {
  if (!scrollbar) return;
  if (bar_) {
    return BrisloGuiModule::logger().fatal("you can bind only one scrollbar!", "GuiScroller");
  }
  setScrollBar(scrollbar);
  addChild(scrollbar);
  // Right beside the view, not on top of it, which is why `width` adds the bar's own width.
  scrollbar->setX(view_.width());
  scrollbar->setY(0);
  // Set before disabling, because a disabled bar ignores positions. `finish` enables it again if
  // the list is long enough.
  scrollbar->setCurrentVisualPosition(0);
  scrollbar->setEnable(false);
}

void GuiScroller::autoCreateScrollbar(std::uint32_t scrollbarWidth) {
  if (bar_) return;
  // The default of 15 is scaled, while a given width is used as it is.
  const double width =
      scrollbarWidth == Settings::kDefault ? ScalingFactors::getScaleNum(15) : scrollbarWidth;
  bindScrollbar(make<GuiScrollBar>(view_.height(), width, false));
}

// Items.

void GuiScroller::removeItem(int insOrder, bool destroy) {
  if (insOrder < 1 || insOrder > numItems()) return;
  // Read before `arrange`, which goes back to the top.
  const int position = relativePosition();
  // This reference keeps the item alive until it has been taken off the list and destroyed.
  const Item item = items_.takeAt(insOrder - 1);
  if (item->parent() == list_.get()) list_->removeChild(item);
  if (auto* destroyable = dynamic_cast<IDestroyable*>(item.get()); destroy && destroyable) {
    destroyable->destroy();
  }
  arrange();
  if (bar_) bar_->setCurrentPosition(position);
  // Without a bar, or with one that is disabled or already at this position, no event arrives to
  // move the list, so it is moved here as well.
  setRelativePosition(position);
}

bool GuiScroller::removeItemByID(const QString& id, bool destroy) {
  for (int i = 0; i < numItems(); ++i) {
    if (items_[i]->id() != id) continue;
    // From an index that starts at 0 to an order that starts at 1. Only the first match is
    // removed.
    removeItem(i + 1, destroy);
    return true;
  }
  return false;
}

void GuiScroller::clearList(bool destroy) {
  // A drag in progress would go on moving the emptied list.
  stopListening();
  while (!items_.isEmpty()) {
    const Item item = items_.takeLast();
    if (auto* destroyable = dynamic_cast<IDestroyable*>(item.get()); destroy && destroyable) {
      destroyable->destroy();
    }
  }
  first_.reset();
  last_.reset();
  firstIndex_ = lastIndex_ = 0;
  list_->removeChildren();
  TweenFactory::removeTweensOf(list_.get(), true);
}

void GuiScroller::pushItemToTop(const Item& item) {
  // Items outside the display list are left alone, as `updateShown` decides when they appear.
  if (item && item->parent() == list_.get()) list_->addChild(item);
}

void GuiScroller::scrollToItem(const Item& item) {
  TweenFactory::removeTweensOf(list_.get(), true);
  // An item that is not displayed at the moment is not scrolled to, though a running fling has
  // already been stopped.
  if (!item || item->parent() != list_.get()) return;
  const double top = item->getBounds(list_.get()).top();
  // Stops at the end of the list: with a list of 900 and a view of 300, an item at 700 gives -600.
  // The outer limit keeps a short list at 0.
  list_->setY(-std::max(0.0, std::min(list_->height() - view_.height(), top)));
}

void GuiScroller::sort(const std::function<double(const Item&, const Item&)>& compareFunction) {
  platform::sortBy(items_, compareFunction);
  // Lays out the new order from the top, so the scroll position is lost.
  build();
}

void GuiScroller::destroy() {
  GuiBasicScroller::destroy();
  // Takes the items out without destroying them, so that remains up to the caller.
  clearList();
  list_->destroy();
  if (bar_) bar_->destroy();
  // Removes the listener and lets go of the bar.
  setScrollBar(nullptr);
}

}  // namespace kit::guiModule::gui
