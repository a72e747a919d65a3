#include "client/main/MainModule.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/StartupRows.h"
#include "client/core/CoreNotifications.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "client/core/OptionsProxy.h"
#include "client/core/PostLoginCommands.h"
#include "client/core/Sounds.h"
#include "client/core/SoundsProxy.h"
#include "client/main/AlertMediator.h"
#include "client/main/DebugMenu.h"
#include "client/main/LoadingHost.h"
#include "client/main/MainAssets.h"
#include "client/main/MainNotifications.h"
#include "client/main/MainView.h"
#include "client/main/ParsePopupsQueueCommand.h"
#include "client/main/PreloadingFinishedCommand.h"
#include "client/main/WalletProxy.h"
#include "client/setting/GameSettings.h"
#include "platform/PerRun.h"
#include "platform/Stage.h"

namespace der2::main {

using common::AlertFeedVO;
using common::StartupRows;
using core::CoreNotifications;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;
using setting::GameSettings;

namespace {

// In the order of registering; the ones that stand in no row yet are left out.
const QList<std::pair<QString, QString>>& commandTable() {
  using N = MainNotifications;
  static const QList<std::pair<QString, QString>> table{
      {CoreNotifications::PLAYER_UPDATED, "UpdateHeaderCommand"},
      {N::SHOW_PROFILE, "ShowProfileCommand"},
      {N::BUY_PREMIUM, "ShowBuyPremiumPanelCommand"},
      {N::SHOW_OPTIONS, "ShowOptionsCommand"},
      {N::SHOW_QUEST, "ShowQuestCommand"},
      {N::INVITE_FRIENDS, "InviteFriendsCommand"},
      {N::SHOW_SEND_GIFTS_DIALOG, "ShowSendGiftsDialogCommand"},
      {"lobbyReady", "LoadInitialDataCommand"},
      {N::FRIENDS_INVITED, "FriendsInvitedCommand"},
      {N::GIFTS_SENT, "GiftsSentCommand"},
      {N::SHOW_GIFTS_INBOX, "ShowGiftsInboxCommand"},
      {N::SHOW_LIKE_DIALOG, "ShowLikeDialogCommand"},
      {N::MOBILE_PREMIUM_PACKAGES_LOADED, "ShowMobilePremiumPackages"},
      {N::SHOW_FACEBOOK_OFFER_DIALOG, "ShowFacebookSpecialOfferPopupCommand"},
      {N::SHOW_BROKE_OFFER_DIALOG, "ShowBrokeOfferPopupCommand"},
      {N::BUY_PREMIUM_PACKAGE, "BuyPremiumPackageCommand"},
      {N::SEND_GIFT_TO_PLAYER, "SendGiftToPlayerCommand"},
      {N::SHOW_REWARD_DIALOG, "ShowRewardDialogCommand"},
      {N::SHOW_BONUS_EXPIRED_DIALOG, "ShowBonusExpiredDialogCommand"},
      {N::SHARE_DER2_POST, "ShareDer2PostCommand"},
      {N::QUICKBUY_PREMIUM, "QuickBuyCommand"},
      {N::PARSE_POPUPS_QUEUE, "ParsePopupsQueueCommand"},
      {"tutorialWaitForNotification", "TutorialWaitForNotificationCommand"},
      {"showWheelOfFortune", "ShowWheelOfFortuneCommand"},
      {"reloadMenuTiles", "GetLobbyInitialDataCommand"},
      {N::SHARE_REWARD_WITH_FRIENDS, "ShareRewardWithFriendsCommand"},
      {N::SHARE_BOOST_UNLOCK_WITH_FRIENDS, "ShareBoostUnlockWithFriendsCommand"},
      {N::SHOW_PUBLISH_PERMISSION_DIALOG, "PublishPermissionCommand"},
      {N::SHOW_RATE_US_DIALOG, "ShowRateUsPopupCommand"},
      {N::SHOW_FACEBOOK_CONNECT, "ShowFBConnectCommand"},
      {N::FACEBOOK_CONNECT, "FacebookConnectCommand"}};
  return table;
}

const QStringList kProxies{"WalletProxy", "FacebookInvitationsProxy",
                           "QuestProxy",  "InboxMessagesProxy",
                           "MainProxy",   "WheelOfFortuneProxy"};

// What the frame brings itself.
void addOwnRows() {
  StartupRows& rows = StartupRows::get();
  rows.commands["LoadInitialDataCommand"] = [] {
    return Ref<platform::Command>(make<core::LoadInitialDataCommand>());
  };
  rows.commands["ParsePopupsQueueCommand"] = [] {
    return Ref<platform::Command>(make<ParsePopupsQueueCommand>());
  };
  rows.proxies["WalletProxy"] = [] { return Ref<platform::Proxy>(make<WalletProxy>()); };
}

// The loading screen follows the Core's start.
void relay(platform::Facade& facade, const QString& notification,
           const std::function<void(LoadingHost&, const Value&)>& tell) {
  class Relay : public common::AbstractCommand {
   public:
    explicit Relay(std::function<void(LoadingHost&, const Value&)> tell) : tell_(std::move(tell)) {}
    void execute(const platform::Notification& notification) override {
      if (LoadingHost* host = LoadingHost::current()) tell_(*host, notification.body());
    }

   private:
    std::function<void(LoadingHost&, const Value&)> tell_;
  };
  facade.registerCommand(notification,
                         [tell] { return Ref<platform::Command>(make<Relay>(tell)); });
}

}  // namespace

platform::CommandFactory MainModule::startupCommand() const {
  return [] { return Ref<platform::Command>(make<MainStartupCommand>()); };
}

void MainStartupCommand::execute(const platform::Notification& notification) {
  if (LoadingHost* host = LoadingHost::current()) {
    host->setPreloadingFinishedCallback(
        callback(this, &MainStartupCommand::handlePreloadingFinished));
    // The lower half of the bar is the loading screen's own.
    relay(*facade(), CoreNotifications::CORE_INIT_PROGRESS,
          [](LoadingHost& to, const Value& body) { to.setProgress(0.5 + 0.5 * body.toNumber()); });
    relay(*facade(), CoreNotifications::CORE_INIT_DEBUG,
          [](LoadingHost& to, const Value& body) { to.print(body.toText()); });
    relay(*facade(), CoreNotifications::CORE_INIT_RESTART,
          [](LoadingHost& to, const Value&) { to.ReloadMain(); });
  }
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, "MainStartupCommand");
  facade()->registerCommand<ShowAlertCommand>(CoreNotifications::SHOW_ALERT);
  GameSettings::DefaultBackButtonHandler() = callback(&MainStartupCommand::exitFunction);
  ModuleStartupCommand::execute(notification);
}

void MainStartupCommand::startupComplete() {
  addOwnRows();
  const StartupRows& rows = StartupRows::get();
  for (const auto& [notification, command] : commandTable()) {
    if (const auto create = rows.commands.value(command)) {
      facade()->registerCommand(notification, create);
    }
  }
  for (const QString& proxy : kProxies) {
    if (const auto create = rows.proxies.value(proxy)) facade()->registerProxy(create());
  }
  initView([](const QList<Value>&) { return Ref<platform::Object>(make<MainAssets>()); },
           [](const Ref<platform::DisplayObject>& view) {
             return Ref<platform::Mediator>(make<MainView>(platform::as<MainAssets>(view)));
           },
           "main.bundle");
}

void MainStartupCommand::createView(const Ref<platform::DisplayObject>& view) {
  const auto elements = make<core::GUIElementsManager>(platform::as<platform::Container>(view));
  coreFacade()->registerProxy(make<common::AbstractProxy>("GuiElementsManagerProxy", elements));
  StartupRows::call("createTutorialSystem", elements);
  ModuleStartupCommand::createView(view);
}

void MainStartupCommand::viewReady() {
  if (session()->player && session()->player->isSuperuser()) {
    application()->stage()->addChild(DebugMenu::getInstance());
  }
}

void MainStartupCommand::handlePreloadingFinished() {
  if (options() && options()->music()) {
    core::SoundsProxy::soundManager()->playSound(core::Sounds::LOBBY_MUSIC);
  }
  facade()->executeCommand<PreloadingFinishedCommand>();
}

// The back key, when nothing else has taken it.
void MainStartupCommand::exitFunction() {
  const platform::Facade* main = getFacade("Main");
  const bool canAsk = localization() && main && main->hasMediator(AlertMediator::NAME);
  if (!canAsk) return GameSettings::tempDefaultBackButtonHandler();
  // Pressed again and again, the key asks once.
  static platform::PerRun<bool> asking;
  if (std::exchange(*asking, true)) return;
  sendAndRouteFromCore(CoreNotifications::SHOW_ALERT,
                       make<AlertFeedVO>(localization()->getText("Mobile_ExitAppPressed"),
                                         callback([](unsigned option) {
                                           *asking = false;
                                           if (option == AlertFeedVO::OK) GameSettings::exit();
                                         }),
                                         QList<Value>(), AlertFeedVO::OK | AlertFeedVO::CANCEL));
}

void ShowAlertCommand::execute(const platform::Notification& notification) {
  const auto feed = notification.body().as<AlertFeedVO>();
  if (!feed) return;
  if (const auto alerts = facade()->retrieveMediator<AlertMediator>(AlertMediator::NAME)) {
    return alerts->show(feed);
  }
  // Nothing can show it yet but the loading screen, which has no buttons for it.
  if (LoadingHost* host = LoadingHost::current()) host->showFailure(feed->message());
  feed->answer(feed->options & AlertFeedVO::CANCEL ? AlertFeedVO::CANCEL : AlertFeedVO::OK);
}

}  // namespace der2::main
