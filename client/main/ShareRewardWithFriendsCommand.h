#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/Names.h"
#include "client/common/RewardVO.h"

namespace der2::main {

// Tells the player's friends of a reward (a `RewardVO`), with a link that brings them one too.
class ShareRewardWithFriendsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void askForLink(const common::BonusKeyVO& key);
  void post(const QString& bonusLink);
};

}  // namespace der2::main
