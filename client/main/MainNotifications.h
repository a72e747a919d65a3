/*
 * Holds the names of the notifications that commands, proxies and mediators around the Main core
 * exchange. Senders and receivers meet only through these strings, so two equal values would reach
 * the same receivers. Some values differ from their constants' names, so a text used elsewhere has
 * to be compared with the value.
 */
#pragma once

#include <QString>

namespace der2::main {

// What the Main core is asked for and reports.
struct MainNotifications {
  // Being inline, each constant has a single definition however many files include this header.
  inline static const QString SHOW_PROFILE = QStringLiteral("showProfile");
  inline static const QString BUY_PREMIUM = QStringLiteral("buyPremium");
  inline static const QString SHOW_OPTIONS = QStringLiteral("showOptions");
  inline static const QString SHOW_QUEST = QStringLiteral("showQuest");
  inline static const QString INVITE_FRIENDS = QStringLiteral("inviteFriends");
  // The next two carry the ids of the friends.
  inline static const QString FRIENDS_INVITED = QStringLiteral("friendsInvited");
  inline static const QString GIFTS_SENT = QStringLiteral("giftsSent");
  // The value is close to that of `GIFTS_SENT`, but this one asks for the dialog.
  inline static const QString SHOW_SEND_GIFTS_DIALOG = QStringLiteral("sendGifts");
  inline static const QString SEND_GIFT_TO_PLAYER = QStringLiteral("sendGiftToPlayer");
  // {"premiumPackage": a `PremiumPackageVO`, "callback": called after a confirmed purchase,
  // "onCancel": called if it ends in any other way}. Both callbacks are optional.
  inline static const QString BUY_PREMIUM_PACKAGE = QStringLiteral("buyPremiumPackage");
  inline static const QString QUEST_UPDATED = QStringLiteral("questUpdated");
  // Sent and routed when the request queue first runs empty after the initial requests, just
  // before the loading screen is told.
  inline static const QString INITIAL_DATA_LOADED = QStringLiteral("initialDataLoaded");
  inline static const QString SHOW_LIKE_DIALOG = QStringLiteral("showLikeDialog");
  inline static const QString GIFTS_LIST_LOADED = QStringLiteral("giftsListLoaded");
  inline static const QString SHOW_GIFTS_INBOX = QStringLiteral("showGiftsInbox");
  inline static const QString INBOX_UPDATED = QStringLiteral("giftsListUpdated");
  inline static const QString SHOW_FACEBOOK_OFFER_DIALOG =
      QStringLiteral("showFacebookOfferDialog");
  // After a bonus key that brings premium packages, the body is the server's whole answer.
  inline static const QString SHOW_BROKE_OFFER_DIALOG = QStringLiteral("showBrokeOfferDialog");
  // After a bonus key, the body is a `RewardVO`. Its `onCollected` closes the key, so if it is not
  // called, the key is claimed again in a later run.
  inline static const QString SHOW_REWARD_DIALOG = QStringLiteral("showRewardDialog");
  inline static const QString SHOW_BONUS_EXPIRED_DIALOG = QStringLiteral("showBonusExpiredDialog");
  // {"quest": whether the spin is a quest's reward}
  inline static const QString SHOW_WHEEL_OF_FORTUNE = QStringLiteral("showWheelOfFortune");
  // Takes the same body as `BUY_PREMIUM_PACKAGE`, to which it is passed on, but "callback" is used
  // for both outcomes and a given "onCancel" is replaced.
  inline static const QString QUICKBUY_PREMIUM = QStringLiteral("quickbuyPremium");
  inline static const QString PARSE_POPUPS_QUEUE = QStringLiteral("parsePopupsQueue");
  inline static const QString SHARE_DER2_POST = QStringLiteral("shareDer2Post");
  inline static const QString SHARE_REWARD_WITH_FRIENDS = QStringLiteral("shareRewardWithFriends");
  inline static const QString SHARE_BOOST_UNLOCK_WITH_FRIENDS =
      QStringLiteral("shareBoostUnlockWithFriends");
  inline static const QString SHOW_PUBLISH_PERMISSION_DIALOG =
      QStringLiteral("showPublishPermissionDialog");
  inline static const QString SHOW_RATE_US_DIALOG = QStringLiteral("showRateUsDialog");
  inline static const QString SHOW_FACEBOOK_CONNECT = QStringLiteral("showFbConnectDialog");
  // The capital letter matters, since the strings are compared exactly.
  inline static const QString FACEBOOK_CONNECT = QStringLiteral("FbConnect");
};

}  // namespace der2::main
