#include "platform/SafeFile.h"

#include <QSaveFile>
#include <cerrno>

namespace platform {

QString writeSafely(const QString& path, const QByteArray& text) {
  QSaveFile file(path);
  // Small texts wait in a buffer, and only `flush` tells whether they fit on the disk.
  const bool isWritten = file.open(QIODevice::WriteOnly) &&
                         file.setPermissions(QFileDevice::ReadOwner | QFileDevice::WriteOwner) &&
                         file.write(text) == text.size() && file.flush() && file.commit();
  // `QSaveFile` has no message for a full disk.
  return isWritten ? QString() : qt_error_string(errno);
}

}  // namespace platform
