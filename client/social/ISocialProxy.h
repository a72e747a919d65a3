#pragma once

#include "client/common/PlayerVO.h"
#include "client/social/SocialUserVO.h"

namespace der2::social {

// The player's friends, as those who pick some of them see them.
class ISocialProxy {
 public:
  using Users = QList<SocialUserVO>;
  using Players = QList<Ref<common::PlayerVO>>;

  virtual ~ISocialProxy() = default;

  // Who has the game / who can be invited to it, by name.
  virtual const Users& appUsers() const = 0;
  virtual const Users& nonAppUsers() const = 0;
  virtual QStringList appUsersIds() const = 0;
  // The network names no other friends than those who have the game.
  const Users& friends() const { return appUsers(); }
  QStringList friendsIds() const { return appUsersIds(); }

  // Addresses of pictures of some who can be invited, whoever it may be.
  virtual QStringList getNonAppUsersAvatars(int count) const = 0;
  virtual Users getAppUsersExcluding(const Players& players) const = 0;
  Users getFriendsExcluding(const Players& players) const { return getAppUsersExcluding(players); }
  virtual Users getUsersExcludingIds(const Users& users, const QStringList& ids) const = 0;
};

}  // namespace der2::social
