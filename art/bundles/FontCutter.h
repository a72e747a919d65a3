#pragma once

#include <QByteArray>
#include <QString>

namespace art {

// A face of a font file as a file of its own, whose family is called `name`. With `signs` it holds
// only these characters, without it all.
QByteArray cutFont(const QString& file, int face, const QString& name, const QString& signs);

}  // namespace art
