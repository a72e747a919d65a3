/*
 * Reads the table of fonts and writes cut fonts, bundles and style sheets. run goes through the
 * rows in order: a built-in row becomes a font file at once, while the others are gathered by
 * language, since a bundle can only be written when its last font is in. wantedSigns decides which
 * characters of a font stay, with signsOf listing those of a character set. Failures travel as
 * exceptions to main, which prints them.
 */
#include <iconv.h>

#include <QDir>
#include <QFile>
#include <QMap>
#include <QSaveFile>
#include <cstdio>
#include <stdexcept>

#include "BundleWriter.h"
#include "FontCutter.h"

namespace {

const char* const kUsage =
    "art_bundler ART FONTS RESOURCES\n"
    "  Makes the built-in fonts, and each language's bundles and text styles, from the lists in\n"
    "  the folder ART and the system's fonts in the folder FONTS.\n";

// A row of fonts/fonts.tsv.
struct FontRow {
  QStringList libraries;
  QString name;
  QString file;
  int face;
  int weight;
  // Empty for all characters. Otherwise a two-byte character set, and the first and the last value
  // that the first byte of its common characters can have.
  QStringList signs;
};

QByteArray read(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) {
    throw std::runtime_error("Cannot read " + path.toStdString());
  }
  return file.readAll();
}

// Makes the folders first. QSaveFile puts the new file in place only at commit, so a failure
// leaves the old one whole.
void write(const QString& path, const QByteArray& data) {
  QDir().mkpath(QFileInfo(path).path());
  QSaveFile file(path);
  if (!file.open(QIODevice::WriteOnly) || file.write(data) != data.size() || !file.commit()) {
    throw std::runtime_error("Cannot write " + path.toStdString());
  }
}

QList<FontRow> readTable(const QString& path) {
  QList<FontRow> rows;
  for (const QString& line : QString::fromUtf8(read(path)).split('\n', Qt::SkipEmptyParts).mid(1)) {
    const QStringList cells = line.split('\t');
    // Empty cells count, so a row without signs still needs its last tab.
    if (cells.size() != 6) throw std::runtime_error("Not six cells: " + line.toStdString());
    const QStringList libraries =
        cells[0] == "built in" ? QStringList() : cells[0].split(' ', Qt::SkipEmptyParts);
    rows += {libraries,        cells[1],         cells[2],
             cells[3].toInt(), cells[4].toInt(), cells[5].split(' ', Qt::SkipEmptyParts)};
  }
  return rows;
}

// The two-byte characters of a character set whose first byte is in a range.
QString signsOf(const QString& set, int first, int last) {
  // Little-endian and without a byte order mark, to land directly in char16_t on such machines.
  const iconv_t converter = iconv_open("UTF-16LE", set.toLatin1().constData());
  if (converter == reinterpret_cast<iconv_t>(-1)) {
    throw std::runtime_error("Unknown character set " + set.toStdString());
  }
  QString signs;
  // For first 0xb0 and last 0xb1 this tries 0xb040 to 0xb1fe, 447 codes. Those that fail to
  // convert are left out.
  for (int code = first << 8 | 0x40; code <= (last << 8 | 0xfe); ++code) {
    char bytes[] = {static_cast<char>(code >> 8), static_cast<char>(code)};
    char16_t sign[2] = {};
    char* from = bytes;
    char* to = reinterpret_cast<char*>(sign);
    size_t fromLeft = sizeof bytes;
    size_t toLeft = sizeof sign;
    // Back to the initial state, so that a failed pair can't affect the next.
    iconv(converter, nullptr, nullptr, nullptr, nullptr);
    if (iconv(converter, &from, &fromLeft, &to, &toLeft) != static_cast<size_t>(-1)) {
      // One unit leaves 2 of the 4 bytes and gives length 1; a surrogate pair leaves none and
      // gives 2.
      signs += QString::fromUtf16(sign, (sizeof sign - toLeft) / 2);
    }
  }
  iconv_close(converter);
  return signs;
}

// What a Chinese font is cut down to: common characters, punctuation and what our own texts use.
// Latin letters and digits come from the built-in fonts, and rare characters in players' names from
// the device's fonts.
QString wantedSigns(const FontRow& row, const QByteArray& texts) {
  if (row.signs.isEmpty()) return {};
  // signs needs three parts here, the last two in hexadecimal.
  QString signs =
      signsOf(row.signs[0], row.signs[1].toInt(nullptr, 16), row.signs[2].toInt(nullptr, 16));
  for (const auto& [first, last] :
       {std::pair(0x2010, 0x2044), std::pair(0x3000, 0x303f), std::pair(0xff00, 0xff65)}) {
    for (int sign = first; sign <= last; ++sign) signs += QChar(sign);
  }
  signs += QString::fromUtf8(texts);
  // This also drops the ASCII of the JSON around the texts. The ranges above keep the result from
  // being empty, which cutFont would take as all characters.
  return signs.removeIf([](QChar sign) { return sign < QChar(0x180); });
}

// names is in the order of the table and must not be empty: the first font is for .basic, the last
// for .fat, and a single one serves both.
void writeLanguage(const QString& folder, const art::BundleWriter& fonts,
                   const QStringList& names) {
  write(folder + "/fonts.bundle", fonts.bytes());
  // Without colours, which would override those of the text fields.
  write(folder + "/text.css", QString(".basic { font-family: %1; }\n.fat { font-family: %2; }\n")
                                  .arg(names.first(), names.last())
                                  .toUtf8());
  for (const char* pictures : {"common_loc", "main", "game_table"}) {
    write(folder + '/' + pictures + ".bundle", art::BundleWriter().bytes());
  }
}

void run(const QString& art, const QString& systemFonts, const QString& resources) {
  QMap<QString, art::BundleWriter> libraries;
  QMap<QString, QStringList> names;
  for (const FontRow& row : readTable(art + "/fonts/fonts.tsv")) {
    const QString source = systemFonts + '/' + row.file;
    // Built-in fonts keep all their characters, whatever the signs in their row.
    if (row.libraries.isEmpty()) {
      write(resources + "/fonts/" + row.name + ".ttf",
            art::cutFont(source, row.face, row.name, {}));
    }
    for (const QString& language : row.libraries) {
      const QByteArray texts = read(art + "/texts/" + language + ".json");
      libraries[language].add({{"name", row.name}, {"kind", "font"}, {"weight", row.weight}},
                              art::cutFont(source, row.face, row.name, wantedSigns(row, texts)));
      names[language] += row.name;
    }
  }
  for (const QString& language : names.keys()) {
    writeLanguage(resources + "/static/loc/" + language, libraries[language], names[language]);
  }
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::fputs(kUsage, stderr);
    return 2;
  }
  try {
    run(QString::fromLocal8Bit(arguments[1]), QString::fromLocal8Bit(arguments[2]),
        QString::fromLocal8Bit(arguments[3]));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return 0;
}
