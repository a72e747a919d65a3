#pragma once

#include <functional>

#include "platform/EventDispatcher.h"

namespace kit::animator {

// An animation that advances frame by frame. `advance` returns false to be removed from the
// animator.
class IAdvanceable {
 public:
  virtual ~IAdvanceable() = default;
  virtual bool advance() = 0;
  // Whether frames can be skipped for now, because nobody sees the animation.
  virtual bool rests() const { return false; }
};

// An animation that advances by a number of seconds. `advanceTime` returns false once it has
// finished.
class ITimeManageable : public IAdvanceable {
 public:
  virtual bool advanceTime(double seconds) = 0;
  // Whether the animator removes the object once it has finished.
  virtual bool autoHandleAnimator() const = 0;
  bool advance() override { return advanceTime(-1); }
};

class AnimatorEvent : public platform::Event {
 public:
  inline static const QString ADDED_TO_ANIMATOR = QStringLiteral("AnimatorEvent.ADDED_TO_ANIMATOR");
  inline static const QString REMOVED_FROM_ANIMATOR =
      QStringLiteral("AnimatorEvent.REMOVED_FROM_ANIMATOR");

  AnimatorEvent(const QString& type, IAdvanceable* animation) : Event(type), animation(animation) {}
  platform::Ref<platform::Event> clone() const override {
    return platform::make<AnimatorEvent>(type(), animation);
  }

  IAdvanceable* const animation;
};

// Advances every registered object once per frame, by a fixed step whatever the clock says.
class Animator {
 public:
  // Keeps the object, which must also be a `platform::Object`, alive until it is removed.
  static void submitAnimation(IAdvanceable* animation);
  // Calls `advanceTime` with -1 at every frame, until the returned wrapper is removed.
  static platform::Ref<platform::Object> submitWorldClock(
      const std::function<void(double)>& advanceTime);
  // Returns whether it was registered.
  static bool removeAnimation(IAdvanceable* animation);
  static int stopAll();
  // The speed of all animations, from 0.1 to 200.
  static void setTimeFactor(double factor);
  static int countKeys();
  static void stats();
};

}  // namespace kit::animator
