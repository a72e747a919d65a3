#pragma once

#include <QString>

namespace der2::core {

// Paths of files in the static directory and in that of the content-delivery network.
class Env {
 public:
  static QString STATIC_DIR();
  static QString STATIC_CDN_DIR();
  // "{static}/a.png" and "static/a.png" below the directory, with the version behind it.
  static QString STATIC_PATH(const QString& path, const QString& version = {},
                             bool fromCdn = false);
  // "?&v=1.2.3", without the "?" when the path holds one.
  static QString versionSuffix(const QString& path, const QString& version);
};

}  // namespace der2::core
