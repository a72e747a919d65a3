/*
 * Turns paths that begin with a static placeholder or directory name into paths below the
 * directory set by a launch parameter, and adds a version where one is given.
 */
#include "client/core/Env.h"

#include "client/common/LaunchVars.h"

namespace der2::core {

using common::LaunchVars;

namespace {

void replaceFirst(QString& text, const QString& before, const QString& after) {
  const qsizetype at = text.indexOf(before);
  if (at >= 0) text.replace(at, before.size(), after);
}

}  // namespace

QString Env::STATIC_DIR() {
  const QString directory = LaunchVars::get("staticDir").toText(QString());
  return directory.isEmpty() ? "static/" : directory;
}

QString Env::STATIC_CDN_DIR() { return LaunchVars::get("staticCdnDir").toText(QString()); }

QString Env::STATIC_PATH(const QString& path, const QString& version, bool fromCdn) {
  if (path.isEmpty()) return path;
  QString result = path;
  // Both spellings become "static/" first, so one replacement below serves them all. With
  // "staticDir" set to "files/", "{static}/a.png" turns into "static/a.png", then "files/a.png",
  // and version "1.2" makes it "files/a.png?&v=1.2".
  replaceFirst(result, "{static}/", "static/");
  replaceFirst(result, "{static}", "static");
  replaceFirst(result, "static/", fromCdn ? STATIC_CDN_DIR() : STATIC_DIR());
  // Servers choose these paths, which must not leave the directory.
  if (result.split(u'/').contains("..")) return {};
  return version.isEmpty() ? result : result + versionSuffix(result, version);
}

QString Env::versionSuffix(const QString& path, const QString& version) {
  return (path.contains(u'?') ? "&v=" : "?&v=") + version;
}

}  // namespace der2::core
