#pragma once

#include <QString>

namespace der2::social {

// What the Core does at the social network for whoever asks, and what it tells.
struct FacebookNotifications {
  // A `FeedData`, for the player to look at first. Phones have no such page: nobody takes it up.
  inline static const QString FB_SHOW_FEED_DIALOG = QStringLiteral("fbShowFeedDialog");
  // A `FeedData`.
  inline static const QString FB_POST_FEED = QStringLiteral("fbPostFeed");
  inline static const QString FB_GET_PUBLISH_PERMISSION = QStringLiteral("fbGetPublishPermission");
  // The player likes the game's page there, or does so no more.
  inline static const QString EDGE_CREATED = QStringLiteral("edgeCreated");
  inline static const QString EDGE_REMOVED = QStringLiteral("edgeRemoved");
  inline static const QString FRIENDS_LOADED = QStringLiteral("friendsLoaded");
  inline static const QString NON_APP_FRIENDS_LOADED = QStringLiteral("nonAppFriendsLoaded");
};

}  // namespace der2::social
