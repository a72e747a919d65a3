/*
 * Posts a story about a reward as soon as there is a link for it. A reward that brings its own
 * link is posted at once, while one with only a key takes a detour to the lobby server. Both paths
 * end in `post`.
 */
#include "client/main/ShareRewardWithFriendsCommand.h"

#include "client/core/Env.h"
#include "client/core/Localization.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FeedData.h"

namespace der2::main {

using rest::LobbyServerRequest;
using rest::RestNotifications;

void ShareRewardWithFriendsCommand::execute(const platform::Notification& notification) {
  const auto reward = notification.body().as<common::RewardVO>();
  // A link wins over a key, which saves the request. A reward with neither posts nothing.
  if (!reward->bonusLink.isEmpty())
    post(reward->bonusLink);
  else if (reward->bonusKey)
    askForLink(*reward->bonusKey);
}

void ShareRewardWithFriendsCommand::askForLink(const common::BonusKeyVO& key) {
  // Runs when the server has answered, and continues where a reward with its own link would have
  // started.
  const auto onLink = [this](const Value& answer) { post(answer["bonusLink"].toText()); };
  // The server gets the key as a nested object, with the id and the shared flag together.
  const Value bonusKey = Value::object({{"id", key.id}, {"isSharedBonus", key.isSharedBonus}});
  sendAndRoute(RestNotifications::REST_REQUEST,
               make<LobbyServerRequest>("getCollectBonus", callback(this, onLink),
                                        Value::object({{"bonusKey", bonusKey}})));
}

void ShareRewardWithFriendsCommand::post(const QString& bonusLink) {
  const core::Localization& texts = *localization();
  const auto story = make<social::FeedData>("bonus");
  story->name = texts.getText("Share_Reward_Post_Name");
  story->caption = texts.getText("Share_Reward_Post_Caption");
  story->description = texts.getText("Share_Reward_Post_Description");
  // The picture's path is built with the client's full version, which the boost and game stories
  // leave out.
  story->picture = core::Env::STATIC_PATH(texts.getText("Share_Reward_Post_Picture"),
                                          version().fullVersion(), true);
  story->bonusLink = bonusLink;
  routeNotification(social::FacebookNotifications::FB_POST_FEED, story);
}

}  // namespace der2::main
