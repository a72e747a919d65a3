#include "client/Subsystems.h"

#include "client/common/StartupRows.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/controller/payments/PaymentCommands.h"
#include "client/ftue/FTUEMediator.h"
#include "client/gameTable/GameTableModule.h"
#include "client/lobby/LobbyModule.h"
#include "client/main/BuyPremiumPackageCommand.h"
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
#include "client/main/view/questions/QuestionDialogs.h"
#include "client/main/view/rewards/Rewards.h"
#include "client/main/view/wheel/WheelOfFortuneMediator.h"
#include "client/tutorial/TutorialSystem.h"

namespace der2 {

void registerSubsystems() {
  common::StartupRows& rows = common::StartupRows::get();
  ftue::registerBaloons(rows);
  gameTable::registerGameTable(rows);
  lobby::registerLobby(rows);
  main::view::buyPremium::registerShop(rows);
  main::view::fbConnect::registerFBConnect(rows);
  main::view::gifts::registerGifts(rows);
  main::view::header::registerHeader(rows);
  main::view::inviteFriends::registerFriendsSelectors(rows);
  main::view::options::registerOptions(rows);
  main::view::profile::registerProfile(rows);
  main::view::questions::registerQuestions(rows);
  main::view::rewards::registerRewards(rows);
  main::view::wheel::registerWheel(rows);
  tutorial::registerTutorial(rows);
  rows.mainProxy.is<main::MainProxy>();
  rows.questProxy.is<main::QuestProxy>();
  rows.showQuestCommand.is<main::ShowQuestCommand>();
  rows.shareDer2PostCommand.is<main::ShareDer2PostCommand>();
  rows.shareRewardWithFriendsCommand.is<main::ShareRewardWithFriendsCommand>();
  rows.initPaymentsCommand.is<core::controller::payments::InitPaymentsCommand>();
  rows.premiumProxy.is<common::model::premium::PremiumProxy>();
  rows.buyPremiumPackageCommand.is<main::BuyPremiumPackageCommand>();
  rows.quickBuyCommand.is<main::QuickBuyCommand>();
  rows.shareBoostUnlockWithFriendsCommand.is<main::ShareBoostUnlockWithFriendsCommand>();
}

}  // namespace der2
