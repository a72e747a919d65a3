#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/Names.h"

namespace der2::core::controller::payments {

// Brings what the store says is paid to the lobby server, until that says yes: again when a lost
// line is back, and at the next start, when the store delivers it once more.
class Deliveries : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("Deliveries");

  Deliveries();
  // `onBooked` comes once the server has booked the payment.
  void bring(const Value& payment, const platform::Callback& onBooked);

 private:
  struct Delivery {
    Value payment;
    platform::Callback onBooked;
    // By the player, who has just paid.
    bool isAwaited;
  };

  void receiveOthers();
  void receive(const Value& payment);
  void send(const Delivery& delivery);
  void confirm(const Delivery& delivery, const QString& orderId);
  void handleBooked(const Delivery& delivery);
  platform::Callback whenFailed(const Delivery& delivery);
  void sendAgain();

  QList<Delivery> cutOff_;
};

}  // namespace der2::core::controller::payments
