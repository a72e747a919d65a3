/*
 * Plays queued animations in order, each started by the "complete" of the one before, and disposes
 * of each as it moves on.
 */
#include "client/gameTable/view/AnimationsQueue.h"

namespace der2::gameTable {

using gameElements::IAnimation;

void AnimationsQueue::addAnimation(const Animation& animation) {
  waiting_ += animation;
  if (!current_) playNext();
}

void AnimationsQueue::playNext() {
  const platform::Callback next = callback(this, &AnimationsQueue::playNext);
  if (current_) {
    // Stops listening before `dispose`, so that an event sent from there cannot advance the queue
    // a second time.
    current_->removeEventListener(IAnimation::COMPLETE, next);
    current_->dispose();
  }
  current_ = waiting_.isEmpty() ? nullptr : waiting_.takeFirst();
  if (!current_) {
    dispatchEvent(IDLE);
    return;
  }
  current_->addEventListener(IAnimation::COMPLETE, next);
  current_->play();
}

void AnimationsQueue::clear() {
  waiting_.clear();
  playNext();
}

}  // namespace der2::gameTable
