/*
 * Turns a guest's session into one tied to his social network account, or switches to the account
 * that already belongs to it. After the network's login it waits until requests and wallet are
 * quiet, asks the server for the upgrade, and then replaces the session's login. A cover blocks
 * the game and a lock holds back dialogs meanwhile. Once these are in place, success, failure and
 * cancelling all finish in end(), which removes them and calls the callback from the notification.
 */
#include "client/main/view/fbConnect/FacebookConnectCommand.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/OptionsProxy.h"
#include "client/core/model/payments/OpenOrders.h"
#include "client/gameElements/WaitingSign.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/InitialDataCommands.h"
#include "client/main/MainNotifications.h"
#include "client/main/WalletProxy.h"
#include "client/main/view/header/HeaderMediator.h"
#include "client/main/view/wheel/WheelOfFortuneProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/social/FacebookProxy.h"
#include "client/tools/AndroidPurchaseManager.h"
#include "platform/Clock.h"
#include "platform/Runtime.h"

namespace der2::main::view::fbConnect {

using common::AlertFeedVO;
using gameElements::TitledGuiButton;
using header::HeaderMediator;
using platform::Callback;
using setting::BackKey;
using setting::GameSettings;
using social::BrisloSocialConnection;

namespace {

// Milliseconds between two checks for unanswered requests, and before the header shows the new
// account.
constexpr double kLook = 100;
constexpr double kPause = 1500;

void track(const QString& action) { GameSettings::forceTrackEvent("AND_Upgrade", action); }

// `answered` goes with the alert, for steps that have to wait until the player has read it.
void alert(const QString& textId, const Callback& answered = {}) {
  common::IMVCActor::sendAndRouteFromCore(
      core::CoreNotifications::SHOW_ALERT,
      make<AlertFeedVO>(common::IMVCActor::localization()->getText(textId), answered));
}

}  // namespace

// Returns true if connecting is impossible now, after showing why. `read` is used only in that
// case; otherwise the caller has to go on by itself.
bool FacebookConnectCommand::refuse(const Callback& read) {
  const QString reason = refusal();
  if (!reason.isEmpty()) alert(reason, read);
  return !reason.isEmpty();
}

// Gives the text id of the first reason that applies, or an empty string if there is none.
QString FacebookConnectCommand::refusal() {
  if (!BrisloSocialConnection::isAvailable()) return "Alert_NotAvailable";
  // The table knows the player by his present account.
  if (session()->playing) return "Alert_ConnectInLobby";
  // A purchase under way would lose its buyer.
  if (tools::AndroidPurchaseManager::getInstance().isBuying()) return "Alert_ConnectAfterPurchase";
  return {};
}

void FacebookConnectCommand::execute(const platform::Notification& notification) {
  const Callback ended = notification.body().toCallback();
  // A player who is no guest has nothing to connect, so the caller may go on at once.
  if (!session()->isGuest) return void(ended());
  // `ended` waits for the alert too, so that nothing opens behind it.
  if (refuse(ended)) return;
  // Stored only now: a refusal has already passed the callback to the alert, and end() would not
  // be reached.
  ended_ = ended;
  // Cover and lock stay until end(), so each path from here on has to lead there.
  showCover();
  dialogsLock_.hold();
  BrisloSocialConnection::getInstance().init(
      callback(this, &FacebookConnectCommand::onConnectionSuccess),
      callback(this, &FacebookConnectCommand::onConnectionFail));
  track("FBConnect execute");
}

// The cover can be cancelled, since the network's login page may take any time, or never appear.
void FacebookConnectCommand::showCover() {
  platform::Stage& stage = platform::Runtime::current().stage();
  const Callback leave = callback(this, &FacebookConnectCommand::leave);
  const auto cover = make<common::StageCover>(0.5);
  const auto cancel =
      make<TitledGuiButton>("quick buy/btn3", assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS,
                            TitledGuiButton::Label::centred(24));
  cancel->setCaption(localization()->getText("Alert_Cancel"));
  cancel->setHandCursor(true);
  const auto sign = make<gameElements::WaitingSign>();
  sign->setVisible(true);
  // Both are near the middle, so that a dialog of the device hides both or neither.
  sign->moveBy(0, -s(34));
  cancel->moveTo((stage.width() - cancel->width()) / 2, stage.height() / 2 + s(38));
  cancel->addEventListener("click", leave);
  // The back key does the same as the cancel button. end() releases it with the same callback.
  BackKey::take(BackKey::DIALOG, leave);
  cover->add(sign, cancel);
  common::noticeLayer()->addChild(cover);
  cover_ = cover;
  cancelBtn_ = cancel;
}

// Cancels, unless the server has been asked already.
void FacebookConnectCommand::leave() {
  // Leaves the network's login, in case that is still open.
  BrisloSocialConnection::getInstance().leave();
  // A timer runs only while upgrade() waits for open requests. Before that there is none to stop,
  // and after it the server's answer decides.
  if (!wait_) return;
  platform::cancel(wait_);
  onConnectionFail();
}

void FacebookConnectCommand::onConnectionSuccess() {
  // A login without parameters cannot be sent to the server, so it counts as a failure.
  if (!BrisloSocialConnection::getInstance().socialParameters()) return onConnectionFail();
  track("FBConnect success");
  upgrade();
}

void FacebookConnectCommand::onConnectionFail() {
  track("FBConnect failed");
  end();
}

void FacebookConnectCommand::upgrade() {
  // Answers to the guest's requests must not reach another player.
  const auto line =
      coreFacade()->retrieveProxy<rest::RestWebSocketProxy>(rest::RestWebSocketProxy::NAME);
  // Looks again every 100 ms until no request is open and the wallet is settled. There is no limit
  // to the waiting, but the player can still cancel.
  if (!line->nothingInFlight() || !WalletProxy::current()->isSettled()) {
    wait_ = platform::after(kLook, callback(this, &FacebookConnectCommand::upgrade));
    return;
  }
  // Tells leave() that there is no timer left to cancel.
  wait_ = 0;
  // A table may have opened meanwhile.
  if (refuse()) return onConnectionFail();
  // From here the request can no longer be taken back. The back key still calls leave(), which
  // finds no timer and does not end the command.
  cancelBtn_->setVisible(false);
  sendAndRoute(rest::RestNotifications::REST_REQUEST,
               make<rest::LobbyServerRequest>(
                   "upgradeAccount", callback(this, &FacebookConnectCommand::playerUpgradedHandler),
                   BrisloSocialConnection::getInstance().socialParameters()->loginParameters(),
                   callback(this, &FacebookConnectCommand::upgradedErrorHandler)));
  track("Upgrade execute");
}

// Also ends the command after an answer that is no login, for which the alert is shown beforehand.
void FacebookConnectCommand::upgradedErrorHandler() {
  track("Upgrade Error");
  end();
}

void FacebookConnectCommand::playerUpgradedHandler(const Value& answer) {
  if (!common::Session::isLogin(answer)) {
    alert("Alert_ConnectFailed");
    return upgradedErrorHandler();
  }
  track("Upgrade Done");
  // Both comparisons need the guest's data, so they come before changeAccount() replaces it.
  const bool sameId = answer["userId"].toText() == session()->userId();
  // The same id means the guest's account was upgraded. Another id with the guest's nick also
  // counts as tied, but its data is still reloaded. Another id and another nick is a switch to a
  // different player.
  const bool isTied = sameId || answer["player"]["nick"].toText() == session()->player->nick;
  if (!sameId) {
    // The guest's dialogs are not for the other player. Closing the open one before the queue is
    // empty would open the next.
    session()->resetPopupsQueue(false, common::Session::Waiting::DROP);
    session()->popupManager()->closeCurrentPopup();
  }
  // Comes before the reload, so that the requests there are made with the new login.
  changeAccount(answer, isTied);
  if (!sameId)
    reload();
  else if (auto* wheel = wheel::WheelOfFortuneProxy::current())
    wheel->loadConfig();  // A login may bring a free spin.
  if (isTied) {
    // The player is captured now, so the header gets this one even if the session changes during
    // the pause. The header is looked up later, as it may be gone by then.
    platform::after(kPause, callback([player = session()->player] {
                      if (HeaderMediator* header = HeaderMediator::current())
                        header->updatePlayerOnUpgrade(player);
                    }));
  } else {
    if (HeaderMediator* header = HeaderMediator::current())
      header->updatePlayerOnUpgrade(session()->player, true);
    // The new account's startup windows wait until the player has read about the switch.
    alert("AlertDlg_AccountSwitch", callback([] {
            sendAndRouteFromCore(MainNotifications::PARSE_POPUPS_QUEUE, session()->startupWindows);
          }));
  }
  // Called after the alert has been sent, so the message is on its way before the caller's
  // callback can open anything.
  end();
  track(isTied ? "Upgrade Done - upgraded" : "Upgrade Done - switch");
}

void FacebookConnectCommand::changeAccount(const Value& answer, bool isTied) {
  BrisloSocialConnection& connection = BrisloSocialConnection::getInstance();
  const auto social = connection.socialParameters();
  // A tied account takes name and picture from the network. They are written into the answer
  // before takeLogin() reads it.
  if (isTied) {
    answer["player"].set("nick", social->loginParameters()["name"]);
    answer["player"].set("avatarURL",
                         platform::Runtime::current().services().socialGraph->pictureAddress(
                             social->socialId(), "square"));
  }
  session()->isGuest = false;
  session()->setSocialParameters(social);
  // Read before takeLogin(), which brings in the new player's id. The open orders are then handed
  // over from this old id.
  const QString guest = session()->userId();
  session()->takeLogin(answer);
  core::model::payments::OpenOrders::handOver(guest);
  // The new login is stored before the old one is deleted, so that there is always one.
  connection.rememberUser();
  GameSettings::saveGuestUserData(nullptr);
  common::LaunchVars::setNewValue("guest", "false");
  // The friends proxy may not exist; then there is no list to load again.
  if (const auto friends = social::FacebookProxy::current()) friends->loadNewData();
}

// Needed only if the user id has changed: initial data, packages, options and lobby tiles were
// loaded for the guest.
void FacebookConnectCommand::reload() {
  facade()->executeCommand<GetMainInitialDataCommand>();
  common::model::premium::PremiumProxy::current()->getPremiumPackages();
  options()->getOptions();
  lobby::LobbyServiceProxy::current()->getTiles();
}

// Undoes what execute() set up. The callback comes last, when cover and lock are gone, so that it
// can open the next dialog.
void FacebookConnectCommand::end() {
  BackKey::release(callback(this, &FacebookConnectCommand::leave));
  common::noticeLayer()->removeChild(cover_.hold());
  dialogsLock_.release();
  ended_();
}

}  // namespace der2::main::view::fbConnect
