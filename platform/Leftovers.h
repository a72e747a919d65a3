#pragma once

#include <QDir>
#include <QRegularExpression>

namespace platform {

// Whoever is killed while he writes "a.json" leaves a copy called "a.json." and six letters, small
// ones and capitals at random. "a.json.backup" and "a.json.Backup" are somebody's own.
inline void removeLeftovers(const QString& folder, const QString& name) {
  static const QRegularExpression mixed(QStringLiteral("[a-z][A-Z]"));
  QDir files(folder);
  for (const QString& left : files.entryList({name + ".??????"}, QDir::Files)) {
    if (mixed.match(left.last(6)).hasMatch()) files.remove(left);
  }
}

}  // namespace platform
