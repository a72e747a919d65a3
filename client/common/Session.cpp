/*
 * Keeps what the game knows during a run: the player, the login, the storages, the dialogs and two
 * queues of actions. `onRegister` creates the queues and the storage of script switches, so it
 * must run before they are used. `takeLogin` then fills in the account. A counter of places ties
 * late callbacks and alerts to the moment they were made: `changePlace` raises it, and whatever
 * `here` tied to the old number stops applying. `getLoginParameters` gathers what a login sends.
 */
#include "client/common/Session.h"

#include <QRegularExpression>

#include "client/common/AlertFeedVO.h"
#include "client/common/GoogleAnalyticsProxy.h"
#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/core/CoreNotifications.h"
#include "client/setting/GameSettings.h"
#include "devlibs/devlib/storage/RuntimeStorage.h"
#include "devlibs/devlib/storage/SharedObjectStorage.h"
#include "devlibs/devlib/utils/Utils.h"
#include "devlibs/logger/Logger.h"
#include "kit/utils/SystemInformation.h"
#include "platform/Runtime.h"

namespace der2::common {

using core::CoreNotifications;
using devlib::actions::ActionsSequenceBlock;
using devlib::storage::SharedObjectStorage;
using setting::GameSettings;

Session::Session(const Ref<SocialParameters>& social, bool isGuestUser)
    : AbstractProxy(NAME),
      isGuest(isGuestUser),
      popupManager_(make<PopupManager>()),
      social_(social) {}

// A running queue keeps itself alive.
Session::~Session() {
  // Both are null if the session was never registered.
  for (const Ref<ActionsSequenceBlock>& queue : {actionsQueue_, popupsQueue_}) {
    if (queue) queue->cancel();
  }
}

void Session::onRegister() {
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, "on session Register");
  globalStorage_ = make<SharedObjectStorage>("der2.global");
  sessionStorage_ = make<devlib::storage::RuntimeStorage>();
  sessionStorage_->setProperty("numGames", 0);
  scriptParser_ = make<devlib::actions::ScriptParser>();
  actionsQueue_ = make<ActionsSequenceBlock>();
  actionsQueue_->setAutoExecute(true);
  resetPopupsQueue();
}

// Only the text "true" counts as on; "1" does not.
bool Session::isOn(const QString& scriptSwitch) const {
  return sessionStorage_->getProperty(scriptSwitch).toText() == "true";
}

void Session::setUserId(const QString& userId) {
  userId_ = userId;
  // The user id is part of the storage's name, so accounts on one device don't share their data.
  playerStorage_ = make<SharedObjectStorage>("der2.player." + userId);
}

void Session::changePlace() {
  // Raised before the notification, so that receivers who check `here` already find callbacks from
  // the old place out of date.
  ++place_;
  isEntering = false;
  sendAndRoute(CoreNotifications::PLACE_CHANGED);
}

bool Session::isLogin(const Value& answer) {
  return answer["userId"].toFlag() && answer["sessionId"].toFlag() && answer["player"].isObject();
}

std::function<bool()> Session::here() const {
  // Captures the number, not the session, which may be gone by the time of the check. Made at
  // place 3, the check fails once `changePlace` has moved on to 4.
  return [at = place_] { return session() && session()->place_ == at; };
}

platform::Callback Session::onlyHere(const platform::Callback& wanted) const {
  return callback([wanted, isHere = here()](const Value& answer) {
    if (isHere()) wanted(answer);
  });
}

// Changes the given alert itself, and replaces any earlier `holds` condition.
Ref<AlertFeedVO> Session::onlyHere(const Ref<AlertFeedVO>& alert) const {
  alert->holds = here();
  return alert;
}

void Session::takeLogin(const Value& answer) {
  const QString before = userId_;
  takePlayer(answer["player"]);
  setUserId(answer["userId"].toText(QString()));
  sessionId = answer["sessionId"].toText(QString());
  isFTD = answer["isFTD"].toFlag();
  shareParams = answer["bonusShareURL"].toText(QString());
  playerFriendsSaved = answer["savedPlayerFriends"].toFlag();
  startupWindows = answer["showWindows"];
  chipsRewardForInvitingUsers = answer["chipsRewardForInvitingUsers"].toInt();
  chipsRewardForPublishPermission = answer["publishPermissionAllowedChipsReward"].toInt();
  paymentMethod = model::premium::PaymentMethod::GOOGLE;
  ftueCompleted = player->stats && player->stats->games > 0;
  // Comes last, so that receivers of the notification see the new account complete. Logging in
  // again as the same user keeps the place, and with it the pending callbacks.
  if (userId_ != before) changePlace();
}

void Session::takePlayer(const Value& record) {
  // The changes below must not reach the caller's record.
  const Value own = record.copy();
  if (isGuest) own.set("avatarURL", QString());
  // A record without chips or coins leaves the balance as it is.
  if (player && player->id == own["id"].toText(QString())) {
    // With 500 chips held, a record of the same player that only has coins keeps the 500; for
    // another player nothing is carried over.
    if (own["chips"].isNone()) own.set("chips", player->chips);
    if (own["coins"].isNone()) own.set("coins", player->coins);
  }
  player = make<PlayerVO>(own);
}

void Session::setLanguage(const QString& language) {
  static const QRegularExpression strange(QStringLiteral("[^A-Za-z0-9_]"));
  // "pt-BR" becomes "ptBR".
  language_ = QString(language).remove(strange);
}

QString Session::appXmlVersion() const {
  return platform::Runtime::current().services().native->appVersion();
}

// Two actions are the same if their descriptions match, so different dialogs need different
// descriptions to wait side by side.
void Session::queueOnce(const Ref<devlib::actions::IAction>& popup) {
  const auto isSame = [&](const auto& other) {
    return other && other->action()->description() == popup->description();
  };
  // The running action may still wait for other dialogs to close.
  if (isSame(popupsQueue_->current()) || std::ranges::any_of(popupsQueue_->actions(), isSame))
    return;
  popupsQueue_->pushAction(popup);
}

void Session::resetPopupsQueue(bool lock, Waiting waiting) {
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, "on session resetPopupsQueue");
  // The new queue is in place before the old one is cancelled, so anything queued during the
  // cancelling lands in the new one.
  const Queue old = std::exchange(popupsQueue_, make<ActionsSequenceBlock>());
  if (old) old->cancel();
  if (old && waiting == Waiting::KEEP) {
    // The kept actions go in first, in their old order, before the queue may run by itself.
    for (const auto& entry : old->actions()) popupsQueue_->pushAction(entry->action());
  }
  popupsQueue_->setAutoExecute(true);
  // Without `lock`, a lock that is already held stays held.
  if (lock) lock_.hold();
}

void Session::unlockStartupWindowsActionsQueue() {
  lock_.release();
  logger::Logger::getChannel("popups")->debug(
      "unlock popups queue after preloading finished, queue: " + popupsQueue_->trace());
}

Value Session::getLoginParameters() const {
  const Value extra = Value::object();
  const Value bonusKey = getLaunchVar("bonusKey");
  if (!bonusKey.isNone()) extra.set("bonusKey", bonusKey);

  QString campaign = getLaunchVar("campaign").toText(QString());
  if (campaign.isEmpty()) {
    campaign = "No_Campaign_User_Clicked";
  } else {
    GameSettings::forceTrackEvent("Login_Campaign_" + campaign);
  }
  const platform::NativeServices& device = *platform::Runtime::current().services().native;
  const QString deviceId = GameSettings::uniqueDeviceId();
  const bool isApple =
      kit::utils::SystemInformation::opSystem() == kit::utils::SystemInformation::IOS;
  const Value parameters =
      Value::object({{"locale", getLaunchVar("locale")},
                     {"campaign", campaign},
                     {"browser", getLaunchVar("browserName")},
                     {"browserVersion", getLaunchVar("browserVersion")},
                     {"flash", device.runtimeVersion()},
                     {"operationSystem", device.osDescription()},
                     {"platform", isApple ? "iOS" : "Android"},
                     {"version", appXmlVersion()},
                     {"hardwareId", deviceId},
                     {"supportWebsockets", getLaunchVar("supportsWebsockets")}});
  if (isGuest) {
    // A guest is identified by the device id, and returns before the social login parameters are
    // added.
    parameters.set("guestId", deviceId);
    return devlib::utils::Utils::mergeObjects(extra, parameters);
  }
  parameters.set("language", getLaunchVar("fbLocale"));
  parameters.set("parent_user_id", getLaunchVar("parentUserId"));
  // The value is inverted: the default "0" sends true.
  parameters.set("hazCreditCard", getLaunchVar("isEligiblePromo").toText() != "1");
  return devlib::utils::Utils::mergeObjects(
      extra, devlib::utils::Utils::mergeObjects(parameters, social_->loginParameters()));
}

}  // namespace der2::common
