#pragma once

#include <QStringList>
#include <optional>

namespace kit::facebookAPI {

// What an application asks of the social network; what is absent stays as it is.
struct FacebookPermissionsConf {
  std::optional<QStringList> Permissions;
  std::optional<QStringList> RequestedFriendsFields;
  std::optional<QString> RequestedUserFields;
};

}  // namespace kit::facebookAPI
