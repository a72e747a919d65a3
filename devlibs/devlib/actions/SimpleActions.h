#pragma once

#include "devlibs/devlib/actions/AbstractAction.h"

namespace devlib::actions {

// Calls a function with fixed arguments.
class CallFunctionAction : public AbstractAction {
 public:
  explicit CallFunctionAction(const platform::Callback& function,
                              const QList<platform::Value>& arguments = {}, double delayBefore = 0,
                              double delayAfter = 0, double timeout = 0, int priority = 0)
      : AbstractAction(delayBefore, delayAfter, timeout, priority),
        function_(function.held()),
        arguments_(arguments) {}
  void execute() override;

 private:
  platform::Callback function_;
  QList<platform::Value> arguments_;
};

// Makes its block wait for `delay` seconds, by way of `delayBefore`.
class DelayAction : public AbstractAction {
 public:
  explicit DelayAction(double delay = 0) : AbstractAction(delay) {}
  void execute() override { actionFinished(); }
};

// Writes one line to the debug output.
class TraceAction : public AbstractAction {
 public:
  explicit TraceAction(const QString& message) : message_(message) {}
  void execute() override;

 private:
  QString message_;
};

}  // namespace devlib::actions
