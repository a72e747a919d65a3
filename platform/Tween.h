#pragma once

#include <QList>
#include <utility>

#include "platform/Clock.h"
#include "platform/Container.h"
#include "platform/Ease.h"

namespace platform::tween {

struct Options {
  double delay = 0;  // seconds
  Ease ease = ease::linear;
  Callback onComplete = {};
  Callback onUpdate = {};
};
using Targets = QList<std::pair<QString, double>>;

// Moves named numbers of an object to the given values. Ends silently if the object is destroyed.
TimerHandle to(const Ref<Object>& target, double seconds, const Targets& values,
               const Options& options = {});
TimerHandle call(double seconds, const Callback& callback, const QList<Value>& arguments = {});
// Stopping leaves the values where they are and calls nothing.
void stop(TimerHandle handle);
void stopTweensOf(const Object* target);
void stopTweensBelow(const Container* container);
void cancelCalls(const Callback& callback);

}  // namespace platform::tween
