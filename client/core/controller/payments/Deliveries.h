#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/Names.h"
#include "platform/Clock.h"

namespace der2::core::controller::payments {

// Brings what the store says is paid to the lobby server, until that says yes: again half a minute
// after a refusal, when a lost line is back, and at the next start, when the store delivers it once
// more.
class Deliveries : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("Deliveries");
  using Callback = platform::Callback;

  Deliveries();
  // For a player who waits: `onEnd` gets whether the server has booked it now. What it books later
  // comes with the lobby's tiles.
  void bring(const Value& payment, const Callback& onEnd);

 private:
  void receiveOthers();
  void receive(const Value& payment) { bring(payment, {}); }
  void confirm(const Value& payment, const QString& orderId, const Callback& onEnd);
  Callback whenFailed(const Value& payment, const Callback& onEnd);
  void receiveAgain();

  // For the next try, or for their player.
  QList<Value> waiting_;
  platform::TimerHandle nextTry_ = 0;
};

}  // namespace der2::core::controller::payments
