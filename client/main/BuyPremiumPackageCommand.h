#pragma once

#include "client/common/AbstractCommand.h"
#include "devlibs/devlib/actions/ActionsSequenceBlock.h"

namespace der2::main {

// "buyPremiumPackage": what follows a purchase is fixed before the Core begins it.
class BuyPremiumPackageCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
  // What every purchase begins to show for: the new balance, and the tiles that fit it.
  static Ref<devlib::actions::ActionsSequenceBlock> creditActions(std::int64_t coins,
                                                                  std::int64_t chips);
};

// "quickbuyPremium", from an alert.
class QuickBuyCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
