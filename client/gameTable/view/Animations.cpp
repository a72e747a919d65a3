/*
 * Plays queued animations in order. A new one starts at once if nothing is playing, and each
 * "complete" brings on the next.
 */
#include "client/gameTable/view/Animations.h"

namespace der2::gameTable {

void AnimationsQueue::addAnimation(const Ref<IAnimation>& animation) {
  waiting_ += animation;
  if (!current_) playNext();
}

void AnimationsQueue::playNext() {
  const platform::Callback next = callback(this, &AnimationsQueue::playNext);
  if (current_) current_->removeEventListener(IAnimation::COMPLETE, next);
  current_ = waiting_.isEmpty() ? nullptr : waiting_.takeFirst();
  if (!current_) {
    dispatchEvent(IDLE);
    return;
  }
  // Listens before playing, because `LocalizedAnimation::play` sends "complete" within the call.
  current_->addEventListener(IAnimation::COMPLETE, next);
  current_->play();
}

void AnimationsQueue::clear() {
  // Emptied first, so that `playNext` finds nothing to start and sends "idle".
  waiting_.clear();
  if (current_) current_->dispose();
  playNext();
}

LocalizedAnimation::LocalizedAnimation(const Ref<platform::Container>&, const QString&) {}
void LocalizedAnimation::play() { dispatchEvent(COMPLETE); }
void LocalizedAnimation::dispose() {}

}  // namespace der2::gameTable
