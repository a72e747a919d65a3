/*
 * Posts a story about a boost in two stages. `execute` keeps the boost and asks the lobby server
 * for a bonus link, then `tell` builds the story from the answer and the kept boost and hands it
 * to the social side.
 */
#include "client/main/ShareBoostUnlockWithFriendsCommand.h"

#include "client/core/Env.h"
#include "client/core/Localization.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FeedData.h"
#include "devlibs/logger/Logger.h"
#include "platform/Text.h"

namespace der2::main {

void ShareBoostUnlockWithFriendsCommand::execute(const platform::Notification& notification) {
  boost_ = notification.body().as<gameTable::Boost>();
  // A notification without a boost ends here, before anything is asked of the server. `tell`
  // therefore always has a boost to read.
  if (!boost_) return;
  logger::Logger::getChannel("boost")->debug("share unlock " + boost_->id);
  sendAndRoute(
      rest::RestNotifications::REST_REQUEST,
      make<rest::LobbyServerRequest>("getBoostUnlockingBonus",
                                     callback(this, &ShareBoostUnlockWithFriendsCommand::tell),
                                     Value::object({{"boostId", boost_->id}})));
}

void ShareBoostUnlockWithFriendsCommand::tell(const Value& bonus) {
  const auto story = make<social::FeedData>("boost");
  story->bonusLink = bonus["bonusLink"].toText(QString());
  // The link is the point of the story, so without one nothing is posted.
  if (story->bonusLink.isEmpty()) return;
  story->name = localization()->getText("UnlockBoost_Post_Name");
  // The ids of these two texts are swapped.
  story->caption = localization()->getText("UnlockBoost_Post_Description");
  story->description = localization()->getText("UnlockBoost_Post_Caption");
  story->picture = core::Env::STATIC_PATH(boost_->iconURl, {}, true);
  // The name is passed as a variable beside the texts, after `plainText` has processed it.
  story->variables.set("BOOST_NAME", platform::plainText(boost_->name));
  sendAndRouteFromCore(social::FacebookNotifications::FB_POST_FEED, story);
}

}  // namespace der2::main
