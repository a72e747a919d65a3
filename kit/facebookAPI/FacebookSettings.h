#pragma once

#include <QStringList>

namespace kit::facebookAPI {

struct FacebookPermissionsConf;

// Settings for requests to the social network. Applications may change them at any time.
struct FacebookSettings {
  static QString& USER_FIELDS();
  static QString& FRIENDS_FIELDS();
  static QStringList& EXTENDED_PERMISSIONS();
  // The host of the network's pages, such as dialogs and logout.
  static QString& SITE();
  // The host of its graph API.
  static QString& GRAPH();

  static void apply(const FacebookPermissionsConf& wanted);
};

}  // namespace kit::facebookAPI
