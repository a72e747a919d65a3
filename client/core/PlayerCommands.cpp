/*
 * Exchanges player data with the lobby server in two separate commands. One fetches the full
 * record of the session's user, puts it into the session and then announces it. The other sends
 * the ids and names of the app's users known to the Facebook proxy, as JSON in Base64.
 */
#include "client/core/PlayerCommands.h"

#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/core/CoreNotifications.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/social/FacebookProxy.h"
#include "devlibs/logger/Logger.h"
#include "platform/Json.h"
#include "platform/Text.h"

namespace der2::core {

using rest::LobbyServerRequest;

void UpdatePlayerCommand::execute(const platform::Notification&) {
  common::StartupMonitor::getInstance().info("UpdatePlayerCommand");
  sendAndRoute(
      rest::RestNotifications::REST_REQUEST,
      make<LobbyServerRequest>("getFullPlayer", callback(this, &UpdatePlayerCommand::handleResult),
                               Value::object({{"id", session()->userId()}})));
}

void UpdatePlayerCommand::handleResult(const Value& result) {
  // An answer without a player object leaves the session as it was, and nothing is announced.
  if (!result["player"].isObject()) return;
  session()->takePlayer(result["player"]);
  // Comes after takePlayer, so that listeners are handed the session's player as it stands after
  // the update.
  sendAndRoute(CoreNotifications::PLAYER_UPDATED, session()->player);
}

void SaveFriendsCommand::execute(const platform::Notification&) {
  const auto people =
      coreFacade()->retrieveProxy<social::FacebookProxy>(social::FacebookProxy::NAME);
  // Without the proxy nothing is sent. A proxy that knows no users still leads to a request, with
  // an empty list.
  if (!people) return;
  const Value friends = Value::list();
  for (const social::SocialUserVO& user : people->appUsers()) {
    friends.append(Value::object({{"id", user.id}, {"name", user.name()}}));
  }
  const QString list = platform::base64(platform::json::write(friends));
  sendAndRoute(rest::RestNotifications::REST_REQUEST,
               make<LobbyServerRequest>(
                   "savePlayerFriends",
                   callback([] { logger::Logger::getChannel("facebook")->debug("friends saved"); }),
                   Value::object({{"friends", list}})));
}

}  // namespace der2::core
