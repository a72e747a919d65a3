#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// "buyPremiumPackage": what follows a purchase is fixed before the Core begins it.
class BuyPremiumPackageCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "quickbuyPremium", from an alert.
class QuickBuyCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
