#pragma once

#include "client/rest/RestableProxy.h"
#include "client/social/ISocialProxy.h"

namespace der2::social {

// The player's friends in the social network. A guest has none, and is done at once. The start
// waits until it is `loaded`, which it is in any case.
class FacebookProxy : public rest::RestableProxy, public ISocialProxy {
 public:
  inline static const QString NAME = QStringLiteral("SocialProxy");

  FacebookProxy() : RestableProxy(NAME) {}
  // None while the Core has not begun to load it.
  static platform::Ref<FacebookProxy> current();
  // Asks the server for the stories that wait to be told in the player's name, and tells them.
  static void getGraphRequests();

  void onRegister() override;
  bool loaded() const { return progress_ == 1; }
  double loadingProgress() const { return progress_; }
  // The friends of the account that the player has changed to.
  void loadNewData();

  const Users& appUsers() const override { return appUsers_; }
  const Users& nonAppUsers() const override { return nonAppUsers_; }
  Users getAppUsersExcluding(const Players& players) const override;
  Users getUsersExcludingIds(const Users& users, const QStringList& ids) const override;

 private:
  void progress(double value);
  void onFriends(const platform::Value& friends);
  void onInvitable(const platform::Value& friends);
  void loadExtendedToken();
  void askForRequests();
  void replay(const platform::Value& result);

  double progress_ = 0;
  Users appUsers_;
  Users nonAppUsers_;
  // One that lasts; empty until the server has given it.
  QString extendedToken_;
  bool loadingToken_ = false;
};

}  // namespace der2::social
