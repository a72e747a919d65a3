#pragma once

#include "client/common/Names.h"
#include "client/core/model/payments/FBPayData.h"
#include "client/social/DialogCommands.h"

namespace der2::core::controller::payments {

// Places an order with the lobby server, lets the player pay in the social network's dialog, and
// reports the result to the server. No screen of the phone edition offers it.
class FacebookPayCommand : public social::AbstractFBUICommand {
 public:
  void execute(const platform::Notification& notification) override;
  static Value dialogParams(const model::payments::FBPayData& data, const Value& order);

 private:
  void handleOrder(const Value& order);
  void handleDialog(const Value& result);

  Ref<model::payments::FBPayData> data_;
  QString orderId_;
};

}  // namespace der2::core::controller::payments
