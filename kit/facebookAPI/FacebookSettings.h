#pragma once

#include <QString>

namespace kit::facebookAPI {

// What every request to the social network reads when it is built. Applications may change it.
struct FacebookSettings {
  static QString& USER_FIELDS();
};

}  // namespace kit::facebookAPI
