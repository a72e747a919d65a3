#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/Names.h"

namespace der2::core::controller::payments {

// Reports the store's payments to the lobby server until it accepts them. Tries again after a
// reconnect, after each `Session::changePlace`, and at the next start, when the store delivers them
// again. Waits half a minute after a refusal, and after each lost connection from the third on.
class Deliveries : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("Deliveries");
  using Callback = platform::Callback;

  Deliveries();
  // `onEnd` gets whether the server has booked the payment now. If it is booked later, the new
  // balance comes with the lobby's tiles.
  void bring(const Value& payment, const Callback& onEnd);

 private:
  void receiveOthers();
  void receive(const Value& payment) { bring(payment, {}); }
  void confirm(const Value& payment, const QString& orderId, const Callback& onEnd);
  Callback whenFailed(const Value& payment, const Callback& onEnd);
  void receiveAgain();

  // Payments that wait for the connection, or for the player who ordered them.
  QList<Value> waiting_;
  // Connections that were lost before the server had answered.
  int breaks_ = 0;
};

}  // namespace der2::core::controller::payments
