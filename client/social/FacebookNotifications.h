#pragma once

#include <QString>

namespace der2::social {

// What the Core does at the social network on request, and what it reports. The comments say what
// the notifications carry.
struct FacebookNotifications {
  // A `FeedData`, for the player to look at first. Not handled, since phones have no such page.
  inline static const QString FB_SHOW_FEED_DIALOG = QStringLiteral("fbShowFeedDialog");
  // {"title", "message", "to", "callback"}
  inline static const QString FB_SHOW_INVITE_DIALOG = QStringLiteral("fbShowInviteDialog");
  // A `RequestData`.
  inline static const QString FB_SHOW_REQUEST_DIALOG = QStringLiteral("fbShowRequestDialog");
  // A `FeedData`.
  inline static const QString FB_POST_FEED = QStringLiteral("fbPostFeed");
  // An `FBPayData`.
  inline static const QString FB_PAY = QStringLiteral("fbPay");
  inline static const QString FB_NEW_PAY = QStringLiteral("fbPayNew");
  inline static const QString FB_EARN = QStringLiteral("fbEarn");
  // {"body", "method", "resultHandler", "failureHandler"}
  inline static const QString FB_API = QStringLiteral("fbApi");
  // {"resultHandler"}
  inline static const QString FB_ME = QStringLiteral("fbMe");
  inline static const QString FB_GET_ALL_FRIENDS = QStringLiteral("fbGetAllFriends");
  inline static const QString FB_GET_APP_FRIENDS = QStringLiteral("fbGetAppFriends");
  inline static const QString FRIENDS_LOADED = QStringLiteral("friendsLoaded");
  inline static const QString NON_APP_FRIENDS_LOADED = QStringLiteral("nonAppFriendsLoaded");
  inline static const QString FB_GRAPH_REQUEST = QStringLiteral("fbGraphRequest");
  inline static const QString CLAIM_FACEBOOK_OFFER = QStringLiteral("claimFacebookOffer");
  // The player has liked the game's page, or taken the like back.
  inline static const QString EDGE_CREATED = QStringLiteral("edgeCreated");
  inline static const QString EDGE_REMOVED = QStringLiteral("edgeRemoved");
  inline static const QString ACCESS_TOKEN_EXPIRED = QStringLiteral("accessTokenExpired");
  inline static const QString FB_GET_PUBLISH_PERMISSION = QStringLiteral("fbGetPublishPermission");
};

}  // namespace der2::social
