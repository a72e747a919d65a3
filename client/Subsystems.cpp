/*
 * Fills the shared startup rows with the dialogs, modules, proxies and commands that make up the
 * game. Preloader calls it from its constructor, before the kit or the login has started. Each
 * feature's own register function adds what belongs to it, while the proxies and commands of the
 * Main module are listed here one by one.
 */
#include "client/Subsystems.h"

#include "client/common/StartupRows.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/controller/payments/PaymentCommands.h"
#include "client/ftue/FTUEMediator.h"
#include "client/gameTable/GameTableModule.h"
#include "client/lobby/LobbyModule.h"
#include "client/main/BuyPremiumPackageCommand.h"
#include "client/main/MainNotifications.h"
#include "client/main/MainProxy.h"
#include "client/main/QuestProxy.h"
#include "client/main/ShareBoostUnlockWithFriendsCommand.h"
#include "client/main/ShareDer2PostCommand.h"
#include "client/main/ShareRewardWithFriendsCommand.h"
#include "client/main/view/buyPremium/BuyPremiumMediator.h"
#include "client/main/view/fbConnect/FBConnectMediator.h"
#include "client/main/view/gifts/InboxMediator.h"
#include "client/main/view/header/HeaderMediator.h"
#include "client/main/view/inviteFriends/FriendsSelector.h"
#include "client/main/view/options/OptionsMediator.h"
#include "client/main/view/profile/ProfileMediator.h"
#include "client/main/view/questions/LikeDialog.h"
#include "client/main/view/questions/QuestionDialogs.h"
#include "client/main/view/rewards/BoostUnlockedPopup.h"
#include "client/main/view/rewards/DailyBonusPopupMediator.h"
#include "client/main/view/rewards/RewardPopupMediator.h"
#include "client/main/view/rewards/TableUnlockedPopup.h"
#include "client/main/view/wheel/WheelOfFortuneMediator.h"
#include "client/tutorial/TutorialSystem.h"

namespace der2 {

namespace {

// In the order of their layers, from bottom to top.
void addDialogs(common::StartupRows& rows) {
  using namespace main::view;
  // A dialog registered later lies above the earlier ones, so the reward dialog is at the bottom
  // and the like dialog on top. Put a new one after those it has to cover and before those that
  // must cover it. Moving a line changes what the player sees when two dialogs are open together,
  // which is why those of one namespace, such as rewards, are not grouped.
  rewards::registerRewardDialog(rows);
  inviteFriends::registerFriendsSelectors(rows);
  gifts::registerGifts(rows);
  options::registerOptions(rows);
  profile::registerProfile(rows);
  rewards::registerTableUnlocked(rows);
  rewards::registerBoostUnlocked(rows);
  fbConnect::registerFBConnect(rows);
  wheel::registerWheel(rows);
  buyPremium::registerShop(rows);
  questions::registerQuestions(rows);
  rewards::registerDailyBonus(rows);
  questions::registerLikeDialog(rows);
}

}  // namespace

void registerSubsystems() {
  common::StartupRows& rows = common::StartupRows::get();
  using N = main::MainNotifications;
  addDialogs(rows);
  main::view::header::registerHeader(rows);
  ftue::registerBaloons(rows);
  gameTable::registerGameTable(rows);
  lobby::registerLobby(rows);
  tutorial::registerTutorial(rows);
  // Proxies are given by their type alone, whereas a command also needs the notification that it
  // is tied to. A notification without such a row here or in a register function has no command
  // from this list.
  rows.addProxy<main::MainProxy>();
  rows.addProxy<main::QuestProxy>();
  rows.addCommand<main::ShowQuestCommand>(N::SHOW_QUEST);
  rows.addCommand<main::ShareDer2PostCommand>(N::SHARE_DER2_POST);
  rows.addCommand<main::ShareRewardWithFriendsCommand>(N::SHARE_REWARD_WITH_FRIENDS);
  rows.addCommand<main::ShareBoostUnlockWithFriendsCommand>(N::SHARE_BOOST_UNLOCK_WITH_FRIENDS);
  // This and the next line fill a named place in the rows with one class, instead of adding a
  // further entry. The commands around them are tied to a notification.
  rows.initPaymentsCommand.is<core::controller::payments::InitPaymentsCommand>();
  rows.premiumProxy.is<common::model::premium::PremiumProxy>();
  rows.addCommand<main::BuyPremiumPackageCommand>(N::BUY_PREMIUM_PACKAGE);
  rows.addCommand<main::QuickBuyCommand>(N::QUICKBUY_PREMIUM);
}

}  // namespace der2
