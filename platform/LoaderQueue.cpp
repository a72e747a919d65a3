/*
 * Runs the members of a queue with a limited number at a time, and finds members by name through a
 * list of weak references kept for the run. `begin`, or an `append` after it, leads to `next`,
 * which fills the free connections. Each member that ends comes back through `memberEnded`, which
 * starts another or finishes the queue.
 */
#include "platform/LoaderQueue.h"

#include "platform/Hold.h"
#include "platform/PerRun.h"

namespace platform {

namespace {

QList<Weak<QueueMember>>& members() {
  static PerRun<QList<Weak<QueueMember>>> all;
  return *all;
}

}  // namespace

QueueMember::QueueMember(QString name) : memberName_(std::move(name)) {
  // Clears out dead members, so that the list does not grow with every loader ever created.
  members().removeIf([](const Weak<QueueMember>& member) { return !member; });
  members() += Weak<QueueMember>(this);
}

LoaderQueue::LoaderQueue(const QString& name, int connections)
    : QueueMember(name), connections_(connections) {}

// Of several living members with the same name, the one constructed first is found.
Ref<QueueMember> LoaderQueue::find(const QString& name) {
  for (const Weak<QueueMember>& member : members()) {
    if (member && member->memberName() == name) return member.hold();
  }
  return nullptr;
}

void LoaderQueue::append(const Ref<QueueMember>& member) {
  members_ += member;
  waiting_ += member;
  if (!begun_) return;
  // The queue may already have finished and let go of itself. It then completes once more after
  // the new member.
  hold(this);
  next();
}

void LoaderQueue::begin() {
  if (std::exchange(begun_, true)) return;
  hold(this);
  if (members_.isEmpty()) return finish();
  next();
}

void LoaderQueue::next() {
  // A member may end inside its own `begin`, which can finish this queue and let go of it while
  // the loop still runs.
  const Ref<LoaderQueue> self(this);
  while (loading_ < connections_ && !waiting_.isEmpty()) {
    const Ref<QueueMember> member = waiting_.takeFirst();
    ++loading_;
    // With low priority, so that a file's own "complete" is heard before its queue's.
    for (const char* type : {"complete", "ioError"}) {
      member->addEventListener(type, callback(this, &LoaderQueue::memberEnded), false, -1000);
    }
    member->addEventListener("progress", callback(this, &LoaderQueue::reportProgress));
    member->begin();
  }
}

void LoaderQueue::reportProgress() { dispatchEvent("progress"); }

void LoaderQueue::memberEnded(Event& event) {
  QueueMember* member = event.targetAs<QueueMember>();
  for (const char* type : {"complete", "ioError"}) {
    member->removeEventListener(type, callback(this, &LoaderQueue::memberEnded));
  }
  member->removeEventListener("progress", callback(this, &LoaderQueue::reportProgress));
  --loading_;
  ++ended_;
  reportProgress();
  if (ended_ == members_.size())
    finish();
  else
    next();
}

void LoaderQueue::finish() {
  // Keeps the queue alive through the dispatch, as `letGo` may give up the last other reference.
  const Ref<LoaderQueue> self(this);
  letGo(this);
  dispatchEvent("complete");
}

double LoaderQueue::progress() const {
  if (members_.isEmpty()) return begun_ ? 1 : 0;
  double sum = 0;
  for (const Ref<QueueMember>& member : members_) sum += member->progress();
  return sum / static_cast<double>(members_.size());
}

}  // namespace platform
