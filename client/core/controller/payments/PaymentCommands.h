#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/Names.h"
#include "client/core/model/payments/GooglePayData.h"

namespace der2::core::controller::payments {

// At the login: from now on the Core takes "corePay".
class InitPaymentsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "corePay": orders at the lobby server, has the phone's store take the payment, and hands it over
// to be brought to the server.
class GooglePayCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void handleFault();
  void pay(const Value& order);
  void refuse(const QString& reasonId, const std::function<bool()>& holds = {});
  void googleOrderStatushandler(const Value& payment);
  void googleErrorStatushandler(const Value& error);
  // On every way out, unless the store stays silent.
  void end(bool isBooked);

  Ref<model::payments::GooglePayData> data_;
  QString orderId_;
};

}  // namespace der2::core::controller::payments
