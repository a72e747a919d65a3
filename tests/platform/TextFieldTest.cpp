/*
 * Checks how a text field turns plain text, HTML and style sheets into lines and pixels, and how
 * it answers scrolling, links and keys. Each test starts with one field that uses embedded fonts
 * and already lies on the stage. A test sets text and formats, then either asks the field for its
 * measurements or paints it into a transparent picture and looks at the pixels that were covered.
 * Events go by type into one list, which shows their number and order.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TestRun.h"
#include "platform/Fonts.h"
#include "platform/Pixels.h"
#include "platform/TextField.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class TextFieldTest : public TestRun {
 protected:
  TextFieldTest() {
    field->setEmbeddedFonts(true);
    stage.addChild(field);
  }

  // The area that the letters cover, and the colour of their most opaque pixel.
  QRect inked() const {
    // The picture starts out transparent and the field is painted 100 pixels to the right and
    // down, so letters that stick out of the box to the left or above are still caught. The result
    // is moved back into the field's own coordinates: a first pixel at (102, 110) is reported as
    // (2, 10).
    const Ref<Pixels> pixels = make<Pixels>(600, 300, true, 0);
    pixels->draw(*field, {1, 1, 100, 100});
    return pixels->visibleBox().translated(-100, -100);
  }
  std::uint32_t colour() const {
    const Ref<Pixels> pixels = make<Pixels>(600, 300, true, 0);
    pixels->draw(*field);
    std::uint32_t densest = 0;
    for (int x = 0; x < 600; ++x) {
      // Alpha is the top byte, so the largest number belongs to the most opaque pixel: 0xff0000ff
      // beats 0x80ff0000. Among equally opaque pixels the larger colour value wins. An empty
      // picture gives 0, which looks the same as black.
      for (int y = 0; y < 300; ++y) densest = std::max(densest, pixels->pixel(x, y));
    }
    return densest & 0xffffff;
  }
  // Hands the sheet back so that a test can parse more rules into it while the field is using it.
  Ref<StyleSheet> styles(const QString& css) {
    const Ref<StyleSheet> sheet = make<StyleSheet>();
    sheet->parse(css);
    field->setStyleSheet(sheet);
    return sheet;
  }
  void listen(const QString& type) {
    // The type is captured by value because the listener outlives the argument.
    field->addEventListener(type, callback([this, type] { heard += type; }));
  }

  Ref<TextField> field = make<TextField>();
  QStringList heard;
};

}  // namespace

TEST_F(TextFieldTest, ExtractsPlainTextFromHtml) {
  // Markup on the left, expected text on the right. Breaks come out as \r, and a paragraph adds
  // one only if more text follows. Unknown entities and lone signs in running text stay as
  // written, but a tag or entity that is cut off at the very end is dropped.
  const std::pair<const char*, const char*> cases[] = {
      {"<span class=\"fat\"><p>Play</p></span>", "Play"},
      {"one<br>two<br/>three", "one\rtwo\rthree"},
      {"<p>one</p><p align='center'>two</p>", "one\rtwo"},
      {"a&amp;b&lt;&#65;&#x1F600;&oacute;&nothing;", "a&b<A😀ó&nothing;"},
      {"<font noUse=\"12\" color=red>x</font><unknown>y</unknown>", "xy"},
      {"3 < 4 & 5 > 4, AT&T", "3 < 4 & 5 > 4, AT&T"},
      // Cut off, as by a typewriter effect.
      {"cut &am", "cut "},
      {"cut <font color=\"#ff", "cut "},
      {"cut <b>here", "cut here"},
      {"<", ""}};
  for (const auto& [html, text] : cases) {
    field->setHtmlText(html);
    EXPECT_EQ(field->text().toUtf8().toStdString(), text);
    // The markup is returned exactly as it was given, even where it is malformed.
    EXPECT_EQ(field->htmlText(), html);
    // The result is not needed. Painting each case shows that odd markup also gets through layout
    // and drawing.
    inked();
  }
  // Plain text is taken literally: neither the tag nor the entity is interpreted.
  field->setText("<b>&amp;</b>");
  EXPECT_EQ(field->text(), "<b>&amp;</b>");
}

TEST_F(TextFieldTest, HandlesVeryLongTexts) {
  // No span is ever closed, so taken literally they nest 30,000 levels deep, with eight classes at
  // each level. There are only 30,000 letters, so the bound below is loose; what counts is that
  // parsing returns at all.
  field->setHtmlText(QString("<span class='a b c d e f g h'>x").repeated(30'000));
  EXPECT_LE(field->text().size(), 100'000);
  // One word of a million letters offers no space at which to break it.
  field->setText(QString(1'000'000, u'w'));
  field->setWidth(200);
  EXPECT_GT(field->height(), 0);
}

// Transparent letters are painted in another way than opaque ones.
TEST_F(TextFieldTest, FadingDoesNotMoveTheLetters) {
  field->setDefaultFormat({"_KozGoPro_Heavy", 40, 0xffffff, {}, {}, {}});
  field->setText("Jagd");
  field->setRotation(10);
  const Ref<Container> group = make<Container>();
  group->addChild(field);
  const auto drawn = [&] {
    const Ref<Pixels> pixels = make<Pixels>(300, 150, true, 0);
    // The group is drawn instead of the field because a snapshot leaves out the place of the
    // object it is given, and with it the field's rotation. The uneven offsets put the letters
    // between whole pixels, where two ways of painting would most easily differ.
    pixels->draw(*group, {1, 1, 20.3, 30.6});
    return pixels;
  };
  const Ref<Pixels> opaque = drawn();
  field->setAlpha(0.5);
  const Ref<Pixels> faded = drawn();
  EXPECT_EQ(faded->visibleBox(), opaque->visibleBox());
  for (int x = 0; x < 300; ++x) {
    for (int y = 0; y < 150; ++y) {
      // Shifting by 24 leaves the alpha: 255 becomes 127.5 at half strength, and the tolerance of
      // 2 allows for rounding.
      EXPECT_NEAR(faded->pixel(x, y) >> 24, (opaque->pixel(x, y) >> 24) / 2.0, 2);
    }
  }
}

TEST_F(TextFieldTest, AutoSizeFitsTheBoxToTheText) {
  field->setX(100);
  field->setWidth(50);
  field->setText("Chips");
  // Without auto-size, the box keeps its width whatever the text.
  EXPECT_EQ(field->width(), 50);
  field->setAutoSize("left");
  EXPECT_EQ(field->width(), std::ceil(field->textWidth()));
  EXPECT_EQ(field->height(), field->textHeight());
  EXPECT_EQ(field->x(), 100);

  const auto right = [&] { return field->x() + field->width(); };
  const auto middle = [&] { return field->x() + field->width() / 2; };
  // Measured while the alignment is still "left". Switching to "center" must keep this point,
  // however much wider the longer text makes the box.
  const double before = middle();
  field->setAutoSize("center");
  field->setText("More chips than before");
  EXPECT_EQ(middle(), before);
  // With "right" the right edge is the fixed point, so the much shorter text moves x instead.
  const double edge = right();
  field->setAutoSize("right");
  field->setText("1");
  EXPECT_EQ(right(), edge);

  // With word wrap the width that was set holds even though auto-size is still on; the text grows
  // in lines instead.
  field->setWordWrap(true);
  field->setWidth(60);
  field->setText("words that need more than one line");
  EXPECT_EQ(field->width(), 60);
  EXPECT_GT(field->lineCount(), 2);
  EXPECT_LE(field->textWidth(), 60);
}

TEST_F(TextFieldTest, CentredTextAvoidsAShortLastLine) {
  // Makes the box one pixel wider than the first part needs, so that the rest has to go to a
  // second line. Wrapping must be off while measuring, or the width left by the previous call
  // could break the text and give too small a number.
  const auto lastOf = [this](const QString& fits, const QString& more, const QString& align) {
    field->setWordWrap(false);
    field->setText(fits);
    field->setWidth(field->textWidth() + 1);
    field->setWordWrap(true);
    field->setDefaultFormat({{}, {}, {}, {}, align, {}});
    field->setText(fits + more);
    EXPECT_EQ(field->lineCount(), 2);
    return field->lines().last().text;
  };
  // Aligned left, the first line takes all that fits and "now" is left alone. Centred, "wait for
  // you" moves down to join it. The last line also ends in \r.
  EXPECT_EQ(lastOf("Chips and coins wait for you", " now", "left"), "now\r");
  EXPECT_EQ(lastOf("Chips and coins wait for you", " now", "center"), "wait for you now\r");
  // A long word stays whole.
  EXPECT_EQ(lastOf("Congratulations,", " Eve", "center"), "Eve\r");
}

TEST_F(TextFieldTest, LeadingAppliesOnlyBetweenLines) {
  field->setText("one");
  const double line = field->textHeight();
  for (const double leading : {6.0, -5.0}) {
    field->setDefaultFormat({{}, {}, {}, {}, {}, leading});
    field->setText("one");
    EXPECT_EQ(field->textHeight(), line);
    field->setText("one\ntwo\nthree");
    // Three lines have two gaps: a leading of 6 adds 12 to the height and one of -5 takes 10 away.
    // The single line above has no gap and keeps its height.
    EXPECT_EQ(field->textHeight(), 3 * line + 2 * leading);
  }
}

TEST_F(TextFieldTest, AlignsTextInItsBox) {
  field->setWidth(200);
  field->setText("I");
  const QRect left = inked();
  // This changes the text that is already there, whereas a default format is set before the text
  // that is to use it.
  field->applyFormat({{}, {}, {}, {}, "center", {}});
  EXPECT_NEAR(inked().center().x(), 100, 2);
  field->setHtmlText("<p align=\"right\">I</p>");
  // The letter has the same small gap on both sides, so the gap measured at the left edge tells
  // where it must end at the right.
  EXPECT_NEAR(inked().right(), 200 - left.left(), 3);
  // Right-to-left text is still aligned as the field says.
  field->setHtmlText(QString::fromUtf8("שלום"));
  EXPECT_LT(inked().left(), 10);
}

TEST_F(TextFieldTest, CentredLinesHaveSimilarLengths) {
  const auto lines = [&](const QString& align) {
    field->applyFormat({{}, {}, {}, {}, align, {}});
    QStringList lines;
    for (const TextLine& line : field->lines()) lines += line.text.trimmed();
    return lines;
  };
  field->setText("Open the table before it");
  const double width = field->textWidth();
  field->setWordWrap(true);
  // One pixel less than the whole sentence needs, so it must break once. Left alignment fills the
  // first line and leaves "it", while centring chooses the break that makes both lines similar.
  field->setWidth(width - 1);
  EXPECT_THAT(lines("left"), ElementsAre("Open the table before", "it"));
  EXPECT_THAT(lines("center"), ElementsAre("Open the", "table before it"));
  // Words stay whole.
  field->setText("Tournaments now");
  EXPECT_THAT(lines("center"), ElementsAre("Tournaments now"));
  // The text width now belongs to the two new words, which fitted on one line before, so this
  // again forces exactly one break.
  field->setWidth(field->textWidth() - 1);
  EXPECT_THAT(lines("center"), ElementsAre("Tournaments", "now"));
}

TEST_F(TextFieldTest, FontTagsOverrideStylesAndDefaults) {
  // Size 20 and blue are the starting point. The tests below show the order: a font tag beats a
  // class, a class beats the default colour, but a default size beats the size of a class.
  field->setDefaultFormat({{}, 20, 0x0000ff, {}, {}, {}});
  styles(
      ".big { font-size: 40; } .red { color: #ff0000; } .plain { font-family: _KozGoPro_Heavy }");
  // The class asks for 40 but the field's 20 holds, so this height serves as the unit for the
  // comparisons below.
  field->setHtmlText("<span class=\"big\">I</span>");
  const int own = inked().height();
  EXPECT_EQ(colour(), 0x0000ffu);
  field->setHtmlText("<span class=\"red\"><span class=\"plain\">I</span></span>");
  EXPECT_EQ(inked().height(), own);
  EXPECT_EQ(colour(), 0xff0000u);
  // The tag wins on both counts: 40 is twice the default size, and green replaces the red of the
  // class around it.
  field->setHtmlText("<span class=\"red\"><font color=\"#00ff00\" size=\"40\">I</font></span>");
  EXPECT_NEAR(inked().height(), 2 * own, 2);
  EXPECT_EQ(colour(), 0x00ff00u);
  // If the field's size is 0, the class in the style sheet decides.
  field->setDefaultFormat({{}, 0, {}, {}, {}, {}});
  field->setHtmlText("<span class=\"big\">I</span>");
  EXPECT_NEAR(inked().height(), 2 * own, 2);
}

TEST_F(TextFieldTest, FormatsPartOfTheText) {
  field->setText("one\ntwo");
  const double height = field->textHeight();
  const double width = field->textWidth();
  // The line break counts as one character, so in "one\rtwo" the t is at 4 and the range starts at
  // the w. Only the second line gets larger letters.
  field->applyFormat({{}, 24, 0xff0000, {}, {}, {}}, 5, 6);
  EXPECT_EQ(field->text(), "one\rtwo");
  EXPECT_GT(field->textWidth(), width);
  EXPECT_LT(field->textWidth(), 2 * width);
  // The second line becomes twice as high, so the text takes 1 + 2 = 3 units instead of 2.
  EXPECT_NEAR(field->textHeight(), 1.5 * height, 2);
  EXPECT_EQ(colour(), 0xff0000u);
}

TEST_F(TextFieldTest, ChangingAStyleSheetUpdatesTheText) {
  const Ref<StyleSheet> sheet = styles("");
  field->setAutoSize("left");
  field->setHtmlText("<span class=\"fat\">wide</span>");
  const double before = field->width();
  // The field is not told directly; it has to notice that its sheet has changed and then fit its
  // box again. The comment, the broken declaration, the stray brace and the rule cut off at the
  // end must not keep the valid size from reaching both selectors.
  sheet->parse("/* all */ .fat, .x { font-size: 50px; broken } @rule } { .y");
  EXPECT_GT(field->width(), 2 * before);
  EXPECT_EQ(sheet->style(".x").size, 50);
}

TEST_F(TextFieldTest, FallsBackToPlainTextIfItsLookFails) {
  // Fails at each drawing and knows no lines, so whatever the test sees afterwards must come from
  // the field itself.
  struct Broken : TextLook {
    Picture draw(const TextField&) const override { throw Error("too high"); }
    QList<TextLine> lines(const TextField&) const override { return {}; }
  };
  field->setText("Still here");
  const QRect plain = inked();
  field->setLook(make<Broken>());
  EXPECT_EQ(inked(), plain);
  // The look returns an empty list, so this one line shows that the fallback covers the layout as
  // well as the picture.
  EXPECT_EQ(field->lines().size(), 1);
}

TEST_F(TextFieldTest, CachesItsLookWhileVisible) {
  struct Counted : TextLook {
    Picture draw(const TextField&) const override {
      ++drawn;
      return {make<Pixels>(9, 9), QPoint()};
    }
    QList<TextLine> lines(const TextField&) const override { return {}; }
    // Mutable because drawing is const.
    mutable int drawn = 0;
  };
  const Ref<Counted> look = make<Counted>();
  field->setText("Gold");
  field->setLook(look);
  // The count runs on through both rounds. The visible field is drawn once and keeps its picture
  // although room is made between the two snapshots; the hidden one costs one more drawing, which
  // makes 2.
  for (const bool isSeen : {true, false}) {
    field->setVisible(isSeen);
    inked();
    TextField::makeRoom();
    EXPECT_EQ(inked(), QRect(0, 0, 9, 9));
    EXPECT_EQ(look->drawn, isSeen ? 1 : 2);
  }
}

TEST_F(TextFieldTest, DrawsOnlyRegisteredFonts) {
  EXPECT_THAT(fonts::list(), testing::UnorderedElementsAre("_KozGoPro_Regular", "_KozGoPro_Heavy"));
  field->setText("Text");
  EXPECT_FALSE(inked().isEmpty());
  // An unknown font leaves the letters undrawn while the text stays. Once embedded fonts are
  // switched off, the same name no longer prevents drawing.
  field->setDefaultFormat({"Nowhere", {}, {}, {}, {}, {}});
  field->setText("Text");
  EXPECT_TRUE(inked().isEmpty());
  EXPECT_EQ(field->text(), "Text");
  field->setEmbeddedFonts(false);
  EXPECT_FALSE(inked().isEmpty());
  EXPECT_FALSE(fonts::add("Broken", "no font"));
}

TEST_F(TextFieldTest, ScrollsByLines) {
  listen("scroll");
  field->setText("1\n2\n3\n4\n5\n6\n7\n8\n9\n10");
  field->setHeight(field->textHeight() / 10 * 4);
  EXPECT_EQ(field->maxScrollV(), 7);
  EXPECT_TRUE(heard.isEmpty());
  // Limited to 7, which is the first event. Setting 7 again changes nothing and is silent; the
  // short text then forces the position back to 1, which is the second.
  field->setScrollV(100);
  EXPECT_EQ(field->scrollV(), 7);
  field->setScrollV(7);
  field->setText("short");
  EXPECT_EQ(field->scrollV(), 1);
  EXPECT_THAT(heard, ElementsAre("scroll", "scroll"));
}

TEST_F(TextFieldTest, TappingALinkOpensItsAddress) {
  struct Services : NativeServices {
    void openAddress(const QString& address) override { opened += address; }
    QStringList opened;
  };
  const Ref<Services> services = make<Services>();
  run.services().native = services;
  field->setHtmlText("see <a href=\"http://example.org/a\" target=\"_blank\">here</a>");
  const double y = field->textHeight() / 2;
  // The first tap lands on "see", which is no link, the second on the end of "here". Each round
  // asks before it taps, so the pointer has not yet been over the link either time.
  for (const double x : {2.0, field->textWidth() - 3}) {
    EXPECT_FALSE(stage.isOverButton());
    stage.pointerDown({x, y});
    stage.pointerUp({x, y});
  }
  EXPECT_TRUE(stage.isOverButton()) << "the mouse shows a hand over the link";
  EXPECT_THAT(services->opened, ElementsAre("http://example.org/a"));
}

TEST_F(TextFieldTest, TheFocusedFieldTakesKeys) {
  listen("change");
  listen("textInput");
  field->setInput(true);
  field->setVisible(false);  // the chat's field is never seen
  field->setMaxChars(4);
  stage.setFocus(field.get());
  // Characters are counted in UTF-16 units. After "abc" the emoji would need two and make 5, so it
  // is refused, while "d" still fits.
  for (const char* key : {"a", "b", "c", "😀", "d"}) stage.keyDown(0, key);
  EXPECT_EQ(field->text(), "abcd");
  // Four accepted keys with two events each; the refused one sends neither.
  EXPECT_EQ(heard.size(), 8);
  // The caret goes between c and d, and two deletions leave "ad" with the caret in the middle. The
  // emoji now fits exactly, as 2 + 2 = 4, and the next deletion removes both of its halves at
  // once.
  stage.keyDown(keys::kLeft);
  stage.keyDown(keys::kBackspace);
  stage.keyDown(keys::kBackspace);
  stage.keyDown(0, "😀");
  EXPECT_EQ(field->text(), QString::fromUtf8("a😀d"));
  stage.keyDown(keys::kBackspace);
  EXPECT_EQ(field->text(), "ad");
  // The event comes before the change, so cancelling it keeps the character out.
  field->addEventListener("textInput", callback([](Event& event) { event.cancelDefault(); }));
  stage.keyDown(0, "x");
  EXPECT_EQ(field->text(), "ad");
  heard.clear();
  field->setText("by code");
  EXPECT_TRUE(heard.isEmpty());
  field->setText("");
  // The caret stood in a longer text and must not be left pointing beyond the end of the empty
  // one.
  EXPECT_EQ(field->caret(), 0);

  stage.removeChild(field);
  EXPECT_EQ(stage.focus(), nullptr);
}
