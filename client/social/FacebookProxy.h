#pragma once

#include "client/rest/RestableProxy.h"
#include "client/social/FacebookGraphRequest.h"
#include "client/social/ISocialProxy.h"
#include "platform/Clock.h"

namespace der2::social {

// The player's friends in the social network; a guest has none. The start waits until this is
// `loaded`, which it also is after a failure.
class FacebookProxy : public rest::RestableProxy, public ISocialProxy {
 public:
  inline static const QString NAME = QStringLiteral("SocialProxy");

  FacebookProxy() : RestableProxy(NAME) {}
  // Null until the Core has created it.
  static Ref<FacebookProxy> current();
  // The token of the player who is logged in; empty for a guest.
  static QString accessToken();
  // Gets the stories that wait on the server, and posts them in the player's name.
  static void getGraphRequests();

  void onRegister() override;
  bool loaded() const { return progress_ == 1; }
  double loadingProgress() const { return progress_; }
  // Loads the friends. Called again after a change of the account.
  void loadNewData();

  void sendFacebookRequest(const Ref<FacebookGraphRequest>& request) { sendRequest(request); }

  // The player's own record at the network; a guest has a made-up one.
  const Value& me() const { return me_; }
  const Users& appUsers() const override { return appUsers_; }
  const Users& nonAppUsers() const override { return nonAppUsers_; }
  QStringList appUsersIds() const override;
  QStringList getNonAppUsersAvatars(int count) const override;
  Users getAppUsersExcluding(const Players& players) const override;
  Users getUsersExcludingIds(const Users& users, const QStringList& ids) const override;
  // In the order of the ids.
  Users getUsersIncludingIds(const Users& users, const QStringList& ids) const;

  // Friends who like the game's pages, those with the most likes first. Not loaded on phones.
  const QStringList& friendsIdsWhoLikeGamePages() const { return friendsIdsWhoLikeGamePages_; }
  // `likes` has a {"uid"} for each page that a friend likes.
  void setFriendsWhoLikeGamePages(const Value& likes);
  Users getFriendsWhoLikeGamesAndAreNotAppUsers() const {
    return getUsersIncludingIds(nonAppUsers_, friendsIdsWhoLikeGamePages_);
  }

  // The network's own like button. Phones have none, so these only write to the log.
  void setLikeBoxPosistion(int left, int top) const;
  void showLikebox() const;
  void hideLikebox() const;

 private:
  void progress(double value);
  void onMe(const Value& me);
  void onFriends(const Value& answer);
  void onInvitable(const Value& answer);
  // Loads the friends again later.
  void askAgain();
  void loadExtendedToken();
  void askForRequests();
  void replay(const Value& result);

  double progress_ = 0;
  platform::TimerHandle nextTry_ = 0;
  double wait_ = 0;  // before the latest retry, in milliseconds; 0 after a success
  Value me_ = Value::object();
  Users appUsers_;
  Users nonAppUsers_;
  QStringList friendsIdsWhoLikeGamePages_;
  // A long-lived access token; empty until the server has sent it.
  QString extendedToken_;
  bool loadingToken_ = false;
  // When the stories may be requested again. They follow the lobby's tiles, so if the server hangs
  // up at them each time, each new connection would end at once.
  double nextStories_ = 0;
};

}  // namespace der2::social
