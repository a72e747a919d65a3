/*
 * Moves a cursor picture across the stage in small steps chained by a timer, while the real
 * pointer is hidden. A move runs from `move` through repeated `step` calls to `rest` and
 * `giveBack`, which shows the pointer again and then calls back. `timer_` holds the pending stage
 * and also marks the object as busy; a move requested meanwhile is dropped along with its
 * callback. `init` has to supply the cursor first, and again after `destroy`.
 */
#include "kit/brisloTutorialModule/MouseMover.h"

#include <cmath>

#include "kit/brisloTutorialModule/Single.h"
#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace kit::brisloTutorialModule {

using guiModule::textures::AssetsManager;
using platform::callback;
using platform::Callback;

namespace {

constexpr int NUM_OF_INTERVALS = 50;
constexpr double INTERVAL_TIME = 2;  // milliseconds
constexpr double kRest = 1000;       // milliseconds

QPointF middleOf(const platform::DisplayObject& object) {
  const QPointF middle = object.getBounds(TutorialSettings::get().STAGE_REF.get()).center();
  return {std::trunc(middle.x()), std::trunc(middle.y())};
}

double stepTo(double distance) {
  // A distance of -130 gives -3, 100 gives 2 and 24 gives 0.
  return std::copysign(std::round(std::abs(distance) / NUM_OF_INTERVALS), distance);
}

// The first axis to arrive ends the move. For short distances the step is 0.
bool isUnderway(double left, double step) { return step == 0 ? left != 0 : left * step > 0; }

}  // namespace

MouseMover& MouseMover::Instance() { return single<MouseMover>(); }

void MouseMover::init(const Callback& onComplete, const Item& attachedObject) {
  // Ends a running move and clears the former attachment, so the new one must be set after it.
  destroy();
  attached_ = attachedObject;
  const TutorialSettings::Fields& settings = TutorialSettings::get();
  const QString& name = settings.TUTORIAL_CURSOR_ASSET;
  const QString& atlas = settings.TUTORIAL_SPRITE_ATLAS_NAME;
  if (!name.isEmpty() && AssetsManager::hasBitmap(name, atlas)) {
    cursor_ = AssetsManager::getImg(name, atlas);
  }
  onComplete();
}

void MouseMover::MoveMouse(const platform::DisplayObject& obj, const Callback& onComplete) {
  if (isReady()) move(TutorialSettings::get().STAGE_REF->pointer(), middleOf(obj), onComplete);
}

void MouseMover::MoveMouseToPos(int X, int Y, const Callback& complete) {
  if (!isReady()) return;
  const QPointF from =
      attached_ ? middleOf(*attached_) : TutorialSettings::get().STAGE_REF->pointer();
  move(from, QPointF(X, Y), complete);
}

void MouseMover::move(const QPointF& from, const QPointF& to, const Callback& onComplete) {
  onComplete_ = onComplete;
  target_ = to;
  step_ = {stepTo(to.x() - from.x()), stepTo(to.y() - from.y())};
  cursor_->moveTo(from.x(), from.y());
  TutorialSettings::TutorialLayer().addChild(cursor_);
  TutorialSettings::get().STAGE_REF->showPointer(false);
  step();
}

void MouseMover::step() {
  cursor_->moveBy(step_.x(), step_.y());
  if (attached_) attached_->moveBy(step_.x(), step_.y());
  const QPointF left = target_ - QPointF(cursor_->x(), cursor_->y());
  // From (0, 0) to (100, 40) the step is (2, 1). After 40 steps the cursor is at (80, 40), y has
  // arrived, and `rest` puts it on the target. When both steps are 0, `rest` follows directly.
  const bool goesOn =
      !step_.isNull() && isUnderway(left.x(), step_.x()) && isUnderway(left.y(), step_.y());
  timer_ = platform::after(INTERVAL_TIME,
                           callback(this, goesOn ? &MouseMover::step : &MouseMover::rest));
}

void MouseMover::rest() {
  cursor_->moveTo(target_.x(), target_.y());
  timer_ = platform::after(kRest, callback(this, &MouseMover::giveBack));
}

void MouseMover::giveBack() {
  // Cleared before the callback runs, so that the callback can start another move.
  timer_ = 0;
  attached_.reset();
  TutorialSettings::get().STAGE_REF->showPointer(true);
  if (cursor_->parent()) cursor_->parent()->removeChild(cursor_);
  // Emptied before the call, since the callback may start a move that stores its own.
  std::exchange(onComplete_, {})();
}

void MouseMover::destroy() {
  platform::cancel(timer_);
  // Dropped before `giveBack`, so that an aborted move does not report completion.
  onComplete_ = nullptr;
  if (timer_) giveBack();
  attached_.reset();
  cursor_.reset();
}

}  // namespace kit::brisloTutorialModule
