#pragma once

#include "devlibs/devlib/actions/IAction.h"
#include "devlibs/logger/LoggerChannel.h"
#include "platform/Clock.h"

namespace devlib::actions {

// Runs an action for a block: applies its waits and its time-out, and sends "complete" once it is
// over, however it ended.
class ActionProxy : public platform::EventDispatcher {
 public:
  explicit ActionProxy(const platform::Ref<IAction>& action,
                       const platform::Ref<logger::LoggerChannel>& logChannel = nullptr);
  ~ActionProxy() override;

  const platform::Ref<IAction>& action() const { return action_; }
  void execute();
  // Also ends the waits: nothing of the action reaches the block any more.
  void cancel();

 private:
  void run();
  void handleComplete();
  void handleTimeout();
  void finish();
  void log(unsigned level, const QString& message);

  platform::Ref<IAction> action_;
  platform::Ref<logger::LoggerChannel> log_;
  platform::TimerHandle wait_ = 0;
  platform::TimerHandle timeout_ = 0;
};

}  // namespace devlib::actions
