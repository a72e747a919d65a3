#pragma once

#include <QString>

namespace platform {

// Puts the text into a file that only its owner may read. Until all of it is on the disk the old
// file stays, whatever happens. Gives what went wrong, if anything.
QString writeSafely(const QString& path, const QByteArray& text);

}  // namespace platform
