// Texts, sounds, fonts and the files that every language needs.

#include <gmock/gmock.h>

#include <QDir>
#include <QFile>
#include <QFontDatabase>
#include <QFontMetricsF>
#include <QRawFont>
#include <QRegularExpression>

#include "platform/Bundle.h"
#include "platform/FontFaces.h"
#include "platform/Json.h"
#include "platform/StyleSheet.h"
#include "tests/platform/TestRun.h"

using namespace platform;

namespace {

const QString kResources = DER2_RESOURCES;
// `DER2_CATALOGUE` names a file, so `cleanPath` must remove the ".." from the text itself; the
// system could not step through a file as if it were a folder. Each "english.json" found there
// becomes the language "english".
const QStringList kLanguages = QDir(QDir::cleanPath(DER2_CATALOGUE "/../texts"))
                                   .entryList({"*.json"})
                                   .replaceInStrings(".json", "");

QByteArray read(const QString& path) {
  // GoogleTest's ASSERT macros cannot be used in a function that returns a value. A missing file
  // is therefore reported, and the test goes on with empty contents.
  QFile file(path);
  EXPECT_TRUE(file.open(QIODevice::ReadOnly)) << qPrintable(path);
  return file.readAll();
}

Value textsOf(const QString& language) {
  return json::parse(read(kResources + "/texts/" + language + ".json"));
}

// The placeholders, tags and entities of a text. The game also replaces the welcome's "2,000".
QStringList placeholders(const QString& text) {
  // "Hi [name], <b>2,000</b>" gives, once sorted, "2,000", "</b>", "<b>" and "[name]".
  static const QRegularExpression form(R"(\[\w+\]|\{[\w.]+\}|<[^>]*>|&\w+;|2,000)");
  QStringList found;
  auto matches = form.globalMatch(text);
  while (matches.hasNext()) found += matches.next().captured();
  // Languages differ in word order, so only the sorted lists can be compared. Repeated pieces stay
  // in, and their number must match as well.
  found.sort();
  return found;
}

TEST(Texts, EveryLanguageHasAllTextsAndPlaceholders) {
  const Value english = textsOf("english");
  // Guards against an English file that is empty or cut short, with which the loops below would
  // check little or nothing.
  ASSERT_GT(english.keys().size(), 200);
  for (const QString& language : kLanguages) {
    const Value texts = textsOf(language);
    EXPECT_EQ(texts.keys(), english.keys()) << qPrintable(language);
    for (const QString& id : english.keys()) {
      EXPECT_FALSE(texts[id].toText().isEmpty()) << qPrintable(language + ' ' + id);
      EXPECT_EQ(placeholders(texts[id].toText()), placeholders(english[id].toText()))
          << qPrintable(language + ' ' + id);
    }
  }
}

// The catalogue's files in `static/`, which a server hands out.
QStringList servedFiles() {
  QStringList files;
  for (const QString& line : QString::fromUtf8(read(DER2_CATALOGUE)).split('\n')) {
    const QStringList cells = line.split('\t');
    // `value` gives an empty text for lines with fewer cells, where an index would be out of
    // range.
    const QString& name = cells.value(2);
    if (cells[0] == "sound") files += "static/sounds/" + name + ".mp3";
    // The mark "<language>" stays in the path here; the test below puts in each language in turn.
    if (cells[0] == "bundle") files += "static/loc/<language>/" + name;
    if (cells[0] == "file" && name.startsWith("static/") && !name.contains("<id>")) files += name;
  }
  return files;
}

TEST(Catalogue, EveryServedFileExists) {
  const QStringList files = servedFiles();
  ASSERT_GT(files.size(), 35);
  for (QString file : files) {
    // Of numbered files only the first is checked.
    file.replace("<number>", "1");
    // A path without a language still needs one pass, which the list with a single entry provides.
    for (const QString& language : file.contains("<language>") ? kLanguages : QStringList("")) {
      const QString path = kResources + '/' + QString(file).replace("<language>", language);
      // The size is 0 for a missing file too, so this finds both missing and empty ones.
      EXPECT_GT(QFileInfo(path).size(), 0) << qPrintable(path);
    }
  }
}

class LanguageFonts : public TestRun, public testing::WithParamInterface<QString> {
 protected:
  // The characters of a text that none of our fonts has. Only players' names may need others.
  static QString missingSigns(const QFont& font, const QString& text) {
    QList<QRawFont> ours;
    // A raw font answers for itself alone. An ordinary `QFont` could borrow a sign from a font of
    // the system and hide that ours lack it.
    for (const QString& family : font.families()) ours += QRawFont::fromFont(QFont(family));
    QString missing;
    // Works on whole code points, because signs beyond the first 65536 take two units in a
    // `QString`.
    for (const uint sign : text.toUcs4()) {
      const auto has = [&](const QRawFont& one) { return one.supportsCharacter(sign); };
      if (std::none_of(ours.begin(), ours.end(), has))
        missing += QString::fromUcs4(reinterpret_cast<const char32_t*>(&sign), 1);
    }
    return missing;
  }
};

TEST_P(LanguageFonts, HaveEveryCharacterOfTheTexts) {
  const QString folder = kResources + "/static/loc/" + GetParam();
  // Loaded before any face is asked for, since the bundle brings the fonts of this language.
  make<Bundle>()->read(read(folder + "/fonts.bundle"), Bundle::Space::Application);
  const Ref<StyleSheet> styles = make<StyleSheet>();
  styles->parse(read(folder + "/text.css"));

  QString texts;
  const Value all = textsOf(GetParam());
  for (const QString& id : all.keys()) texts += all[id].toText();
  for (const char* style : {"basic", "fat"}) {
    const auto font = fonts::face(styles->style(style).font.value_or("none"), 24, true, false);
    ASSERT_TRUE(font) << style;
    EXPECT_EQ(missingSigns(*font, texts), "") << style;
  }
}

// The language becomes part of the test's name, so a failure shows which one is affected.
// GoogleTest allows only letters, digits and underscores there, which also limits the names of the
// text files.
INSTANTIATE_TEST_SUITE_P(Each, LanguageFonts, testing::ValuesIn(kLanguages),
                         [](const auto& language) { return language.param.toStdString(); });

}  // namespace
