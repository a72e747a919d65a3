/*
 * Checks how locale files are loaded and searched, and how values are put into texts with
 * placeholders. The tests write their own XML files, register them with the shared LocaleManager
 * and then select a locale. Loading takes time, so lookups find nothing until the callback of the
 * registration has run.
 */
#include "kit/locale/LocaleManager.h"
#include "tests/platform/FilesRun.h"

using kit::locale::LocaleManager;
using platform::callback;

namespace {

class LocaleTest : public FilesRun {
 protected:
  LocaleManager& locales = LocaleManager::Instance();
};

}  // namespace

TEST_F(LocaleTest, FindsTextsOfTheCurrentLocaleOnceLoaded) {
  // The emoji takes two UTF-16 units, which have to stay in order when the text is reversed.
  write("he.xml", R"(<locale><strings><entry key="Play" value="a😀b"/></strings>
                     <sounds><entry key="win" value="he/win.mp3"/></sounds></locale>)");
  write("en.xml", R"(<locale><strings leftToRight="true"><entry key="Play" value="Go"/>
                     <entry key="coins" value="chips"/></strings></locale>)");
  bool read = false;
  locales.registerBatch({{"he.xml", "he"}, {"en.xml", "en"}}, callback([&] { read = true; }));
  locales.setCurrentLocale("he");
  EXPECT_TRUE(locales.getAlternativeString("Play").isNull());
  ASSERT_TRUE(run.stepUntil([&] { return read; }));
  // Texts are reversed unless the file says `leftToRight`. Sounds never are.
  EXPECT_EQ(locales.getAlternativeString("Play"), "b😀a");
  EXPECT_EQ(locales.getAlternativeSound("win"), "he/win.mp3");
  // The default locale replaces one without a file, but not single missing texts.
  locales.setDefaultLocale("en");
  EXPECT_TRUE(locales.getAlternativeString("coins").isNull());
  locales.setCurrentLocale("fr");
  EXPECT_EQ(locales.getAlternativeString("coins"), "chips");
  // The words around a placeholder are looked up too: `coins` becomes `chips`, while `You have`
  // has no entry and stays.
  EXPECT_EQ(locales.dynamicText("You have {{d1}} coins", false, {"5"}), "You have 5 chips");
  // Registering the same file and locale a second time throws.
  EXPECT_THROW(locales.registerLocale("en.xml", "en"), platform::Error);
}

TEST_F(LocaleTest, FillsPlaceholdersInTheirOrder) {
  struct Case {
    QString text;
    bool order;
    QString filled;
  };
  // Placeholders count from `{{d1}}`, which takes the first value; `{{d0}}` and `{{d01}}` stay as
  // plain text. With `order` set, a leading value keeps its place.
  for (const Case& expected : {Case{"You have {{d1}} coins", false, "You have 5 coins"},
                               {"{{d1}} coins", true, "5 coins"},
                               {"{{d1}} coins", false, "coins5 "},
                               {"{{d1}}{{d2}}", false, ""},
                               {"{{d0}} and {{d01}}", false, "{{d0}} and {{d01}}"}}) {
    EXPECT_EQ(locales.dynamicText(expected.text, expected.order, {"5", "6"}), expected.filled)
        << qPrintable(expected.text);
  }
}

TEST_F(LocaleTest, AnUnreadableFileLeavesItsLocaleEmpty) {
  write("broken.xml", "<locale><strings>");
  bool read = false;
  locales.registerLocale("broken.xml", "broken", callback([&] { read = true; }));
  locales.registerLocale("missing.xml", "missing", callback([&] { read = true; }));
  run.step(500);
  // Neither malformed XML nor a missing file calls back, so a caller cannot rely on the callback
  // to learn of a failure.
  EXPECT_FALSE(read);
  locales.setCurrentLocale("broken");
  EXPECT_TRUE(locales.getAlternativeString("Play").isNull());
}
