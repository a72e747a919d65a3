#pragma once

#include <QString>

namespace der2::core {

// Paths of files in the static directory and on the content delivery network.
class Env {
 public:
  static QString STATIC_DIR();
  static QString STATIC_CDN_DIR();
  // Resolves "{static}/a.png" and "static/a.png" to the directory, and appends the version.
  static QString STATIC_PATH(const QString& path, const QString& version = {},
                             bool fromCdn = false);
  // "?&v=1.2.3", or "&v=1.2.3" if the path has a "?" already.
  static QString versionSuffix(const QString& path, const QString& version);
};

}  // namespace der2::core
