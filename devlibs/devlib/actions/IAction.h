#pragma once

#include "platform/EventDispatcher.h"

namespace devlib::actions {

// One asynchronous step: started by `execute`, ended by its event "complete". Delays and timeout
// are in seconds; the block that runs the action applies them.
class IAction : public platform::EventDispatcher {
 public:
  virtual void execute() = 0;
  virtual void cancel() = 0;
  // In a sequence, higher runs first.
  virtual int priority() const = 0;
  virtual double delayBefore() const = 0;
  virtual double delayAfter() const = 0;
  virtual double timeout() const = 0;
  // For log lines.
  virtual QString description() const { return shortName(); }
};

using ActionList = QList<platform::Ref<IAction>>;

}  // namespace devlib::actions
