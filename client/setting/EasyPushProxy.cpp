/*
 * Connects the device's push service to the game. init() subscribes to the service's events and
 * starts it; a token is stored in public fields, while the data of a notification goes to
 * takeInvitation(). That method is static and needs no proxy, so other ways of opening the game
 * use it too. It stores the campaign and bonus key as launch variables and, for a player who is
 * already logged in, has the bonus claimed at once.
 */
#include "client/setting/EasyPushProxy.h"

#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"
#include "client/setting/Hosts.h"
#include "devlibs/logger/LogFormatter.h"
#include "platform/Clock.h"
#include "platform/Runtime.h"

namespace der2::setting {

using common::LaunchVars;

void EasyPushProxy::init() {
  platform::PushNotifications& push = *platform::Runtime::current().services().push;
  // Without push there are no listeners and no start, so gotNewToken stays false.
  if (!push.isSupported() || !push.isAvailable()) {
    return platform::trace("Push is not supported or is turned off...");
  }
  push.addEventListener("tokenRegistered", callback(this, &EasyPushProxy::onToken));
  push.addEventListener("registrationFailed", callback(this, &EasyPushProxy::onNotice));
  push.addEventListener("alertDismissed", callback(this, &EasyPushProxy::onNotice));
  push.addEventListener("foregroundNotification", callback(this, &EasyPushProxy::onNotification));
  push.addEventListener("resumedFromNotification", callback(this, &EasyPushProxy::onNotification));
  // Started after the listeners are in place, so that no event of the start is missed.
  push.start(Hosts::load().pushSenderNumber);
}

void EasyPushProxy::onToken(const platform::PushEvent& event) {
  gotNewToken = true;
  NewToken = event.data.toText(QString());
}

void EasyPushProxy::onNotice(const platform::PushEvent& event) {
  platform::trace(event.type() + ' ' + logger::LogFormatter::dump(event.data));
}

void EasyPushProxy::onNotification(const platform::PushEvent& event) { takeInvitation(event.data); }

void EasyPushProxy::takeInvitation(const Value& invitation) {
  const QString source = invitation["source"].toText(QString());
  // Independent of the bonus: an invitation with a source but no bonusKey still sets the campaign,
  // then returns below.
  if (!source.isEmpty()) LaunchVars::setNewValue("campaign", source);
  const QString bonusKey = invitation["bonusKey"].toText(QString());
  if (bonusKey.isEmpty()) return;
  // Stored before the notification goes out, so that the key is in place when the claim is
  // handled.
  LaunchVars::setNewValue("bonusKey", bonusKey);
  // Before the login is complete, the start itself will claim the key.
  const common::Session* player = session();
  platform::Facade* main = getFacade("Main");
  if (player && player->isPlayerLoggedIn && main) {
    main->sendNotification(core::CoreNotifications::CLAIM_BONUS);
  }
}

}  // namespace der2::setting
