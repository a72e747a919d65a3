#pragma once

#include <QString>

namespace platform {

// Writes the text to a file that only its owner may read. The old file stays until all of the text
// is on the disk. Returns what went wrong, if anything.
QString writeSafely(const QString& path, const QByteArray& text);

}  // namespace platform
