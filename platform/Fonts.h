#pragma once

#include <QByteArray>
#include <QStringList>

namespace platform {

// The families that embedded texts may use, by the names that the game gives them.
namespace fonts {

// Makes a font file's face known under a name of ours; gives whether it could be read.
bool add(const QString& name, const QByteArray& file, int face = 0, int weight = 400);
// Another name for a face of the system.
bool addSystem(const QString& name, const QString& family, int weight);
// The two faces that every run begins with, from the files of their names in a folder.
void addBuiltIn(const QString& folder);
bool has(const QString& name);
QStringList list();
// Writes a line for each to the debug output.
void report();

}  // namespace fonts

}  // namespace platform
