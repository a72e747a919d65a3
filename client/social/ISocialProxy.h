#pragma once

#include "client/common/PlayerVO.h"
#include "client/social/SocialUserVO.h"

namespace der2::social {

// The player's friends, for screens where he chooses some of them.
class ISocialProxy {
 public:
  using Users = QList<SocialUserVO>;
  using Players = QList<Ref<common::PlayerVO>>;

  virtual ~ISocialProxy() = default;

  // The friends who have the game, and those who can be invited to it; sorted by name.
  virtual const Users& appUsers() const = 0;
  virtual const Users& nonAppUsers() const = 0;
  virtual QStringList appUsersIds() const = 0;
  // The network only names friends who have the game.
  const Users& friends() const { return appUsers(); }
  QStringList friendsIds() const { return appUsersIds(); }

  // The picture addresses of up to `count` random friends who can be invited.
  virtual QStringList getNonAppUsersAvatars(int count) const = 0;
  virtual Users getAppUsersExcluding(const Players& players) const = 0;
  Users getFriendsExcluding(const Players& players) const { return getAppUsersExcluding(players); }
  virtual Users getUsersExcludingIds(const Users& users, const QStringList& ids) const = 0;
};

}  // namespace der2::social
