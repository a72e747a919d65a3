#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/Names.h"
#include "client/core/model/payments/GooglePayData.h"

namespace der2::core::controller::payments {

// Runs at the login, and makes the Core handle payments.
class InitPaymentsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "corePay": places an order with the lobby server, lets the player pay in the phone's store, and
// passes the payment to `Deliveries`.
class GooglePayCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void handleFault();
  void pay(const Value& order);
  void refuse(const QString& reasonId, const std::function<bool()>& holds = {});
  void googleOrderStatushandler(const Value& payment);
  void googleErrorStatushandler(const Value& error);
  // Called however the purchase ends, unless the store never answers.
  void end(bool isBooked);

  Ref<model::payments::GooglePayData> data_;
  QString orderId_;
};

}  // namespace der2::core::controller::payments
