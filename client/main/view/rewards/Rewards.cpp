/*
 * Ties the startup rows of the daily bonus, the reward, the unlocked table and the unlocked boost
 * to their views and mediators, and the row for showing a reward to its command.
 */
#include "client/main/view/rewards/Rewards.h"

#include "client/main/view/rewards/BoostUnlockedPopup.h"
#include "client/main/view/rewards/DailyBonusPopupMediator.h"
#include "client/main/view/rewards/RewardPopupMediator.h"
#include "client/main/view/rewards/TableUnlockedPopup.h"

namespace der2::main::view::rewards {

void registerRewards(common::StartupRows& rows) {
  rows.dailyBonus.is<DailyBonusAssets, DailyBonusPopupMediator>();
  rows.rewardDialog.is<RewardDialogsAssets, RewardPopupMediator>();
  rows.unlockTable.is<UnlockTableDialogAssets, TableUnlockedPopup>();
  rows.boostUnlock.is<BoostUnlockDialogAssets, BoostUnlockedPopup>();
  rows.showRewardDialogCommand.is<ShowRewardDialogCommand>();
}

}  // namespace der2::main::view::rewards
