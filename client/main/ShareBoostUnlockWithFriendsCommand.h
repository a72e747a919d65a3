#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/Names.h"
#include "client/gameTable/TableValues.h"

namespace der2::main {

// "shareBoostUnlockWithFriends", with the `Boost`: tells friends about it, with a link to a bonus.
class ShareBoostUnlockWithFriendsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void tell(const Value& bonus);

  Ref<gameTable::Boost> boost_;
};

}  // namespace der2::main
