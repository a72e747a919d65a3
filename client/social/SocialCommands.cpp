#include "client/social/SocialCommands.h"

#include "client/common/GoogleAnalyticsProxy.h"
#include "client/common/StartupMonitor.h"
#include "client/core/Localization.h"
#include "client/core/OwedRewards.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FacebookProxy.h"
#include "client/social/FeedData.h"
#include "devlibs/devlib/text/LiteralNotationSerializer.h"

namespace der2::social {

using platform::callback;
using platform::Value;

void InitFacebookCommand::execute(const platform::Notification&) {
  common::StartupMonitor::getInstance().info("InitFacebookCommand execute");
  progress(0.7);
  debug("InitFacebookCommand");
  using N = FacebookNotifications;
  facade()->registerCommand<BrisloPostFeedCommand>(N::FB_POST_FEED);
  facade()->registerCommand<FacebookLikeToggledCommand>(N::EDGE_CREATED);
  facade()->registerCommand<FacebookLikeToggledCommand>(N::EDGE_REMOVED);
  facade()->registerCommand<GetPublishPermissionCommand>(N::FB_GET_PUBLISH_PERMISSION);
  facade()->registerMediator(platform::make<core::OwedRewards>());
  facade()->registerProxy(platform::make<FacebookProxy>());
}

void BrisloPostFeedCommand::execute(const platform::Notification& notification) {
  const auto story = notification.body().as<FeedData>();
  BrisloSocialConnection& connection = BrisloSocialConnection::getInstance();
  const Value me = connection.fbConnection()->userObject();
  const Value variables = story->variables.copy();
  variables.set("ME.NAME", me["name"].toText(QString()));
  variables.set("ME.FIRST_NAME", me["first_name"].toText(QString()));
  variables.set("ME.LAST_NAME", me["last_name"].toText(QString()));
  const auto filled = [&](QString text) {
    for (const QString& name : variables.keys()) {
      text.replace(u'{' + name + u'}', variables[name].toText(QString()));
    }
    return text;
  };
  const QString link = getLaunchVar("appUrl").toText(QString()) + story->bonusLink;
  const Value follow =
      Value::object({{"name", localization()->getText("Post_PlayNow")}, {"link", link}});
  const auto told = [this, story](const Value& answer) {
    if (!answer["id"].toFlag()) return;
    story->onPosted();
    sendAndRoute(rest::RestNotifications::REST_REQUEST,
                 platform::make<rest::LobbyServerRequest>("shareVvs3Ienoxjc", platform::Callback(),
                                                          Value::object({{"id", story->kind}})));
  };
  connection.api(
      "/me/feed", callback(this, told),
      Value::object(
          {{"name", filled(story->name)},
           {"caption", filled(story->caption)},
           {"description", filled(story->description)},
           {"picture", story->picture},
           {"link", link},
           {"actions", devlib::text::LiteralNotationSerializer::serialize(Value::list({follow}))}}),
      "POST");
}

void FacebookLikeToggledCommand::execute(const platform::Notification& notification) {
  const bool isLike = notification.name() == FacebookNotifications::EDGE_CREATED;
  sendAndRoute(rest::RestNotifications::REST_REQUEST,
               platform::make<rest::LobbyServerRequest>("likeVvs3Ienoxjc", platform::Callback(),
                                                        Value::object({{"isLike", isLike}})));
}

void GetPublishPermissionCommand::execute(const platform::Notification&) {
  BrisloSocialConnection::getInstance().getPublishActionsPermission(
      callback(this, &GetPublishPermissionCommand::onGranted));
}

void GetPublishPermissionCommand::onGranted() {
  core::OwedRewards::claim("publishPermissionAllowed");
  if (const auto analytics = setting::GameSettings::googleAnalyticsProxy()) {
    analytics->forceTrackEvent("AND_Permission", "PermissionDialog_Granted");
  }
}

}  // namespace der2::social
