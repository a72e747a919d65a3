/*
 * Keeps a list of running animations and moves them on at each "enterFrame" event of its own
 * container, the ticker. Submitting adds an entry and starts or wakes the ticker; the tick
 * advances the entries that do not rest and removes those that report their end. List, speed
 * factor and ticker share one state object, which the static methods reach through `running`. The
 * ticker is dropped once the list is empty, and built again at the next submission.
 */
#include "kit/animator/Animator.h"

#include <algorithm>

#include "platform/Clock.h"
#include "platform/Container.h"
#include "platform/Frames.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"

namespace kit::animator {

using platform::callback;
using platform::make;
using platform::Object;
using platform::Ref;

namespace {

// Is no `ITimeManageable`, so the time factor never reaches it, and its `advance` never asks for
// removal.
class WorldClockWrapper : public Object, public IAdvanceable {
 public:
  explicit WorldClockWrapper(const std::function<void(double)>& advanceTime)
      : advanceTime_(advanceTime) {}
  bool advance() override {
    advanceTime_(-1);
    return true;
  }

 private:
  std::function<void(double)> advanceTime_;
};

struct Running {
  struct Entry {
    IAdvanceable* animation;
    Ref<Object> hold;
  };

  bool has(const IAdvanceable* animation) const {
    return std::any_of(entries.begin(), entries.end(),
                       [&](const Entry& entry) { return entry.animation == animation; });
  }

  void start() {
    // `tick` may have put the frames to rest, so an existing ticker is woken rather than built
    // twice.
    if (ticker) return platform::frames::wake();
    ticker = make<platform::Container>();
    ticker->addEventListener("enterFrame", callback([this] { tick(); }));
  }

  void tick() {
    const double step = factor / platform::frames::kRate;
    // Animations may submit or remove others while they advance, so the loop walks a copy. `has`
    // skips those removed meanwhile; new ones first advance in the next frame.
    const QList<Entry> present = entries;
    for (const Entry& entry : present) {
      if (!has(entry.animation) || entry.animation->rests()) continue;
      platform::guarded([&] {
        ITimeManageable* timed = dynamic_cast<ITimeManageable*>(entry.animation);
        // A timed animation that has finished stays registered if it does not leave its removal to
        // the animator. One that throws skips the removal below.
        const bool goesOn = timed ? timed->advanceTime(step) || !timed->autoHandleAnimator()
                                  : entry.animation->advance();
        if (!goesOn) Animator::removeAnimation(entry.animation);
      });
    }
    if (entries.isEmpty()) return ticker.reset();
    if (std::ranges::all_of(entries, [](const Entry& each) { return each.animation->rests(); })) {
      platform::frames::rest();
    }
  }

  QList<Entry> entries;
  double factor = 1;
  Ref<platform::Container> ticker;
};

Running& running() {
  static platform::PerRun<Running> instance;
  return *instance;
}

}  // namespace

void Animator::submitAnimation(IAdvanceable* animation) {
  if (!running().has(animation)) {
    running().entries.append({animation, Ref<Object>(dynamic_cast<Object*>(animation))});
  }
  running().start();
}

Ref<Object> Animator::submitWorldClock(const std::function<void(double)>& advanceTime) {
  if (!advanceTime) return nullptr;
  const Ref<WorldClockWrapper> wrapper = make<WorldClockWrapper>(advanceTime);
  submitAnimation(wrapper.get());
  return wrapper;
}

bool Animator::removeAnimation(IAdvanceable* animation) {
  if (!running().has(animation)) return false;
  if (auto* dispatcher = dynamic_cast<platform::EventDispatcher*>(animation)) {
    dispatcher->dispatchEvent(make<AnimatorEvent>(AnimatorEvent::REMOVED_FROM_ANIMATOR, animation));
  }
  // The entry may hold the last reference to the animation.
  const QList<Running::Entry> keep = running().entries;
  running().entries.removeIf([&](const auto& entry) { return entry.animation == animation; });
  return true;
}

int Animator::stopAll() {
  // `removeAnimation` edits the list, so this walks a copy. The result counts the entries present
  // at the start.
  const QList<Running::Entry> present = running().entries;
  for (const Running::Entry& entry : present) removeAnimation(entry.animation);
  return static_cast<int>(present.size());
}

// A factor of 0 becomes 0.1 and 500 becomes 200, so time neither stops nor runs backwards.
void Animator::setTimeFactor(double factor) { running().factor = std::clamp(factor, 0.1, 200.0); }
int Animator::countKeys() { return static_cast<int>(running().entries.size()); }

void Animator::stats() {
  QString names;
  for (const Running::Entry& entry : running().entries) {
    const auto* object = dynamic_cast<platform::DisplayObject*>(entry.animation);
    if (object && !object->id().isEmpty()) names += object->id() + u'\n';
  }
  platform::trace("Number of active animations: " + QString::number(countKeys()) +
                  ".\n Names of identifiable:\n" + names);
}

}  // namespace kit::animator
