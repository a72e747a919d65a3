/*
 * Compares the picture atlases with the catalogue, a text with one entry per line and tabs between
 * the cells. `read` joins the two files of an atlas: the sheet tells which areas are drawn, the
 * XML which name has which area. The test reads each atlas once, at the first line that mentions
 * it, and looks up the pictures of every such line.
 */
#include <gtest/gtest.h>

#include <QDataStream>
#include <QFile>
#include <QHash>
#include <QRegularExpression>
#include <QXmlStreamReader>

namespace {

struct Atlas {
  QHash<QString, QRect> pictures;
  double scale = 0;
  // The areas of the sheet that hold a picture.
  QList<QRect> drawn;
};

Atlas read(const QString& name) {
  const QString path = QStringLiteral(DER2_RESOURCES "/atlases/") + name;
  Atlas atlas;
  QFile sheet(path + ".sheet");
  sheet.open(QIODevice::ReadOnly);
  // The sheet repeats an area and the bytes of its picture to the end of the file. The bytes are
  // read only to reach the next area.
  for (QDataStream pictures(&sheet); !pictures.atEnd();) {
    QByteArray png;
    pictures >> atlas.drawn.emplace_back() >> png;
  }
  QFile file(path + ".xml");
  // Without the XML no name is known, so the test stops at its first lookup in this atlas.
  if (!file.open(QIODevice::ReadOnly)) return atlas;
  QXmlStreamReader xml(&file);
  xml.readNextStartElement();
  atlas.scale = xml.attributes().value("scale").toDouble();
  while (xml.readNextStartElement()) {
    const auto number = [&](const char* key) { return xml.attributes().value(key).toInt(); };
    atlas.pictures[xml.attributes().value("name").toString()] =
        QRect(number("x"), number("y"), number("width"), number("height"));
    // Moves to the end of this element; otherwise the next call would look for children inside it
    // and end the loop early.
    xml.skipCurrentElement();
  }
  return atlas;
}

// For an animation, "12: walk_01 to walk_12" gives "walk_01" and "walk_12", and the frames between
// them are not checked. Any other text gives the entry's own name.
QStringList firstAndLast(const QString& name, const QString& frames) {
  const QRegularExpressionMatch match = QRegularExpression(R"(^\d+: (\S+) to (\w+))").match(frames);
  return match.hasMatch() ? QStringList{match.captured(1), match.captured(2)} : QStringList{name};
}

// Asking for a missing picture is a fatal error in the game.
TEST(Catalogue, EveryPictureIsInItsAtlasWithItsSize) {
  QFile catalogue(DER2_CATALOGUE);
  ASSERT_TRUE(catalogue.open(QIODevice::ReadOnly));
  QHash<QString, Atlas> atlases;
  int checked = 0;
  for (const QString& line : QString::fromUtf8(catalogue.readAll()).split('\n')) {
    const QStringList cells = line.split('\t');
    const bool isAtlas =
        cells.size() > 5 && QRegularExpression("_(Atlas|Logo)$").match(cells[1]).hasMatch();
    if (!isAtlas) continue;
    if (!atlases.contains(cells[1])) atlases[cells[1]] = read(cells[1]);
    const Atlas& atlas = atlases[cells[1]];
    for (const QString& name : firstAndLast(cells[2], cells[5])) {
      SCOPED_TRACE(qPrintable(cells[1] + '/' + name));
      ASSERT_TRUE(atlas.pictures.contains(name));
      const QRect place = atlas.pictures[name];
      EXPECT_TRUE(atlas.drawn.contains(place));
      // The game doubles the `scale` that an atlas states, and rounds sizes down.
      EXPECT_EQ(static_cast<int>(place.width() * atlas.scale * 2), cells[3].toInt());
      // With a scale of 0.25 a height of 101 gives 50.5, so the catalogue must say 50.
      EXPECT_EQ(static_cast<int>(place.height() * atlas.scale * 2), cells[4].toInt());
      ++checked;
    }
  }
  // The totals keep the test from passing when the filter above matches too few lines. They change
  // with the catalogue.
  EXPECT_EQ(atlases.size(), 17);
  EXPECT_GT(checked, 360);
}

}  // namespace
