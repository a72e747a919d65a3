#pragma once

#include <functional>

#include "platform/EventDispatcher.h"

namespace kit::animator {

// Something that moves itself on by one frame; false asks the animator to drop it.
class IAdvanceable {
 public:
  virtual ~IAdvanceable() = default;
  virtual bool advance() = 0;
  // Whether it can stand still for now, since nobody sees it.
  virtual bool rests() const { return false; }
};

// Something that moves itself on by a time; false means "finished".
class ITimeManageable : public IAdvanceable {
 public:
  virtual bool advanceTime(double seconds) = 0;
  // Whether the animator drops the object once it is finished.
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

// Moves every registered object on once a frame by a fixed step, whatever the clock says.
class Animator {
 public:
  // The object is held until it is removed; it must be an object of the runtime too.
  static void submitAnimation(IAdvanceable* animation);
  // Calls `advanceTime` with -1 at every frame, until the returned wrapper is removed.
  static platform::Ref<platform::Object> submitWorldClock(
      const std::function<void(double)>& advanceTime);
  // Gives whether it was registered.
  static bool removeAnimation(IAdvanceable* animation);
  static int stopAll();
  // From 0.1 to 200.
  static void setTimeFactor(double factor);
  static int countKeys();
  static void stats();
};

}  // namespace kit::animator
