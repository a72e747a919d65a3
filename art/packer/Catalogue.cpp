#include "Catalogue.h"

#include <QFile>
#include <QRegularExpression>
#include <stdexcept>

namespace art {

namespace {

// `frames` may name the frames, as in "17: flame_01 to flame_17, looping", or only count them, as
// in "100: frame 1 full". All other words are for the artist.
QStringList frameNames(const QString& name, const QString& frames) {
  if (frames.isEmpty()) return {name};
  static const QRegularExpression form(R"(^(\d+):(?: (\S*?)(\d+) to )?)");
  const QRegularExpressionMatch match = form.match(frames);
  const qsizetype digits = match.captured(3).isEmpty() ? 3 : match.captured(3).size();
  const QString prefix = match.captured(2).isEmpty() ? name : match.captured(2);
  QStringList names;
  for (int i = 1; i <= match.captured(1).toInt(); ++i) {
    names += prefix + QString::number(i).rightJustified(digits, '0');
  }
  return names;
}

}  // namespace

QList<Picture> readCatalogue(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) {
    throw std::runtime_error("Cannot read " + path.toStdString());
  }
  QList<Picture> pictures;
  for (const QString& line : QString::fromUtf8(file.readAll()).split('\n').mid(1)) {
    const QStringList cells = line.split('\t');
    if (cells.size() < 6 || cells[3].isEmpty()) continue;
    pictures +=
        {cells[1], cells[2], cells[3].toInt(), cells[4].toInt(), frameNames(cells[2], cells[5])};
  }
  return pictures;
}

}  // namespace art
