#pragma once

#include <QByteArray>
#include <QStringList>

namespace platform {

// The fonts that embedded text can use, under the game's own names.
namespace fonts {

// Registers a face of a font file. Returns whether it could be read.
bool add(const QString& name, const QByteArray& file, int face = 0, int weight = 400);
// Registers a font of the system. Returns whether it exists.
bool addSystem(const QString& name, const QString& family, int weight);
// Registers the two fonts that every run has. Their files in `folder` are named after them.
void addBuiltIn(const QString& folder);
QStringList list();
// Writes a line for each font to the log.
void report();

}  // namespace fonts

}  // namespace platform
