#pragma once

#include <QByteArray>
#include <QString>
#include <optional>

namespace platform {

// Where something is read from: the network (http and https), or a file of the application below
// the resource root. A path that would leave the root and any other scheme are neither.
struct Address {
  enum class Kind { Invalid, Network, File };

  static Address resolve(const QString& text);

  Kind kind = Kind::Invalid;
  // The address as given, or the file's absolute path.
  QString location;
};

// Whether what is sent there can be read on the way: neither https nor this machine.
bool isOpenToReaders(const QString& address);

// An embedded file, whole. None when it is missing.
std::optional<QByteArray> readResource(const QString& path);
std::optional<QString> readResourceText(const QString& path);

}  // namespace platform
