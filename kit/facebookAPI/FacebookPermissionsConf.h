#pragma once

#include <QStringList>
#include <optional>

namespace kit::facebookAPI {

// What an application requests from the social network. Empty members leave the settings unchanged.
struct FacebookPermissionsConf {
  std::optional<QStringList> Permissions;
  std::optional<QStringList> RequestedFriendsFields;
  std::optional<QString> RequestedUserFields;
};

}  // namespace kit::facebookAPI
