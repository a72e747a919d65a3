#pragma once

#include <QStringList>

namespace kit::facebookAPI {

struct FacebookPermissionsConf;

// What every request to the social network reads when it is built. Applications may change it.
struct FacebookSettings {
  static QString& USER_FIELDS();
  static QString& FRIENDS_FIELDS();
  static QStringList& EXTENDED_PERMISSIONS();
  // The host of the network's own pages: its dialogs, and the one that logs out.
  static QString& SITE();
  // The host of its graph.
  static QString& GRAPH();

  static void apply(const FacebookPermissionsConf& wanted);
};

}  // namespace kit::facebookAPI
