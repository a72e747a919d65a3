/*
 * Turns the tab-separated catalogue into a list of pictures, skipping the headings and rows that
 * have no width, and splitting each animation into its frames.
 */
#include "Catalogue.h"

#include <QFile>
#include <stdexcept>

QList<Wanted> readCatalogue(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) throw std::runtime_error("There is no catalogue");
  QList<Wanted> wanted;
  const QStringList lines = QString::fromUtf8(file.readAll()).split(u'\n', Qt::SkipEmptyParts);
  for (const QString& line : lines.mid(1)) {
    const QStringList cells = line.split(u'\t');
    const int width = cells.value(3).toInt();
    const int height = cells.value(4).toInt();
    const QString kind = cells[0];
    if (width == 0 || (kind == "file" && !cells[2].endsWith(".png"))) continue;
    // Takes the number before a colon, and 1 if the cell is missing or no number.
    const int frames = std::max(cells.value(5).section(u':', 0, 0).toInt(), 1);
    if (kind != "animation") {
      wanted += Wanted{cells[1], cells[2], width, height, frames};
      continue;
    }
    for (int frame = 1; frame <= frames; ++frame) {
      // Frame 3 of "a_" is named "a_03".
      wanted += Wanted{cells[1], cells[2] + QString::number(frame).rightJustified(2, u'0'), width,
                       height, 1};
    }
  }
  return wanted;
}
