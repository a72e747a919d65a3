#pragma once

#include "devlibs/devlib/actions/IAction.h"
#include "devlibs/logger/LoggerChannel.h"
#include "platform/Clock.h"

namespace devlib::actions {

// Runs an action for a block, with the action's delays and timeout. Sends "complete" however the
// action ends.
class ActionProxy : public platform::EventDispatcher {
 public:
  explicit ActionProxy(const platform::Ref<IAction>& action,
                       const platform::Ref<logger::LoggerChannel>& logChannel = nullptr);
  ~ActionProxy() override;

  const platform::Ref<IAction>& action() const { return action_; }
  void execute();
  // Also cancels the delays. "complete" is not sent afterwards.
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
