#pragma once

#include <QByteArray>
#include <QString>

namespace art {

// Returns one face of a font file as a font file with the family name `name`. It has only the
// characters in `signs`, or all if that is empty.
QByteArray cutFont(const QString& file, int face, const QString& name, const QString& signs);

}  // namespace art
