#pragma once

#include "client/common/AbstractCommand.h"
#include "devlibs/devlib/actions/ActionsSequenceBlock.h"

namespace der2::main {

// "buyPremiumPackage": has the Core take the payment, and passes it the actions that follow.
class BuyPremiumPackageCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
  // The first actions after every purchase: update the balance, and reload the lobby's tiles.
  static Ref<devlib::actions::ActionsSequenceBlock> creditActions(std::int64_t coins,
                                                                  std::int64_t chips);
};

// "quickbuyPremium", from an alert.
class QuickBuyCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
