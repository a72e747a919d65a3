#pragma once

#include <QByteArray>
#include <QString>
#include <optional>

namespace platform {

// Where something is read from: the network (http and https), or a file of the application below
// the resource root. Paths that leave the root and other schemes are `Invalid`.
struct Address {
  enum class Kind { Invalid, Network, File };

  static Address resolve(const QString& text);

  Kind kind = Kind::Invalid;
  // The address as given, or the file's absolute path.
  QString location;
};

// Whether others could read what is sent there: it is neither https nor this machine.
bool isOpenToReaders(const QString& address);

// The content of an application file, if it exists.
std::optional<QByteArray> readResource(const QString& path);
std::optional<QString> readResourceText(const QString& path);

}  // namespace platform
