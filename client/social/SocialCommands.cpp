/*
 * Connects the social network's notifications with their commands, and runs some of those
 * commands. InitFacebookCommand has to come first, since the others react to notifications only
 * once it has registered them. Permission and login work in two steps: `execute` asks
 * BrisloSocialConnection, and a callback goes on when it has answered. The like command needs no
 * answer and just informs the server.
 */
#include "client/social/SocialCommands.h"

#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/core/OwedRewards.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/social/DialogCommands.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FacebookProxy.h"
#include "client/social/GraphCommands.h"

namespace der2::social {

void InitFacebookCommand::execute(const platform::Notification&) {
  common::StartupMonitor::getInstance().info("InitFacebookCommand execute");
  progress(0.7);
  debug("InitFacebookCommand");
  using N = FacebookNotifications;
  facade()->registerCommand<BrisloFaceBookMeCommand>(N::FB_ME);
  facade()->registerCommand<BrisloFaceBookApiCommand>(N::FB_API);
  facade()->registerCommand<BrisloGetAllFreindsCommand>(N::FB_GET_ALL_FRIENDS);
  facade()->registerCommand<BrisloGetAppFreindsCommand>(N::FB_GET_APP_FRIENDS);
  facade()->registerCommand<BrisloPostFeedCommand>(N::FB_POST_FEED);
  facade()->registerCommand<BrisloShowInviteDialogCommand>(N::FB_SHOW_INVITE_DIALOG);
  facade()->registerCommand<ShowRequestDialogCommand>(N::FB_SHOW_REQUEST_DIALOG);
  facade()->registerCommand<EarnCommand>(N::FB_EARN);
  facade()->registerCommand<FacebookOfferCommand>(N::CLAIM_FACEBOOK_OFFER);
  // One command serves both events and tells them apart by the notification's name.
  facade()->registerCommand<FacebookLikeToggledCommand>(N::EDGE_CREATED);
  facade()->registerCommand<FacebookLikeToggledCommand>(N::EDGE_REMOVED);
  facade()->registerCommand<FacebookLoginCommand>(N::ACCESS_TOKEN_EXPIRED);
  facade()->registerCommand<GetPublishPermissionCommand>(N::FB_GET_PUBLISH_PERMISSION);
  // Registered last, so all the commands above are in place when the proxy starts its work.
  facade()->registerProxy(make<FacebookProxy>());
}

void GetPublishPermissionCommand::execute(const platform::Notification&) {
  // The reward is claimed only in the callback, not when the permission is asked for.
  BrisloSocialConnection::getInstance().getPublishActionsPermission(
      callback(this, &GetPublishPermissionCommand::onGranted));
}

void GetPublishPermissionCommand::onGranted() {
  core::OwedRewards::claim("publishPermissionAllowed");
  setting::GameSettings::forceTrackEvent("AND_Permission", "PermissionDialog_Granted");
}

void FacebookLikeToggledCommand::execute(const platform::Notification& notification) {
  // Every name other than EDGE_CREATED counts as the end of a like, so a further event bound to
  // this command would send false.
  const bool isLike = notification.name() == FacebookNotifications::EDGE_CREATED;
  sendAndRoute(rest::RestNotifications::REST_REQUEST,
               make<rest::LobbyServerRequest>("likeVvs3Ienoxjc", platform::Callback(),
                                              Value::object({{"isLike", isLike}})));
}

void FacebookLoginCommand::execute(const platform::Notification&) {
  common::StartupMonitor::getInstance().info("FacebookLoginCommand execute");
  BrisloSocialConnection::getInstance().init(callback(this, &FacebookLoginCommand::onLoggedIn), {});
}

void FacebookLoginCommand::onLoggedIn() {
  const BrisloSocialConnection& connection = BrisloSocialConnection::getInstance();
  const auto social = connection.socialParameters();
  const auto& present = session()->socialParameters();
  // Without both the new login and the session's present one, there is nothing to compare, and the
  // session stays as it is.
  if (!social || !present) return;
  // Comes before the comparison, so the new user is remembered even if the game restarts for him.
  connection.rememberUser();
  if (social->socialId() != present->socialId()) return setting::GameSettings::restart();
  // The same player has logged in again: the session gets the new parameters before the proxy
  // loads its data anew.
  session()->setSocialParameters(social);
  FacebookProxy::current()->loadNewData();
}

}  // namespace der2::social
