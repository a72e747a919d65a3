/*
 * Checks the text helpers: numbers, dates, durations, links, trimming and literal output. Nearly
 * all of it is input against exact text, much of it in tables, because the rules lie in the edge
 * cases: thresholds, ties, cut digits and values that are not numbers. The tables print or compare
 * one case at a time, so a new rule usually needs just another row.
 */
#include <gtest/gtest.h>

#include "devlibs/devlib/formatters/DateFormatter.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "devlibs/devlib/text/LiteralNotationSerializer.h"
#include "devlibs/devlib/text/StringUtils.h"
#include "platform/Json.h"
#include "tests/platform/TestRun.h"

using devlib::formatters::DateFormatter;
using devlib::formatters::NumberFormatter;
using devlib::text::StringUtils;
using platform::Date;

namespace {
class TextTest : public TestRun {};
}  // namespace

TEST_F(TextTest, AbbreviatesBigNumbers) {
  struct Case {
    double number;
    int digits;
    const char* text;
  };
  // A unit starts above its threshold, so 1000 stays "1000" and 1001 becomes "1.00k". Digits are
  // cut, not rounded: 1999 with one digit gives "1.9k". Missing digits are not filled in, so -2500
  // gives "-2.5k". T is the largest unit, which is why 3.5e17 gives "350000T".
  for (const Case& c : std::initializer_list<Case>{{999, 2, "999"},
                                                   {1000, 2, "1000"},
                                                   {1001, 2, "1.00k"},
                                                   {1001, 0, "1k"},
                                                   {1999, 1, "1.9k"},
                                                   {12345, 2, "12.34k"},
                                                   {1000000, 2, "1000k"},
                                                   {1234567, 2, "1.23M"},
                                                   {1e9, 2, "1000M"},
                                                   {-2500, 2, "-2.5k"},
                                                   {0, 2, "0"},
                                                   {std::nan(""), 2, "0"},
                                                   {1e15, 2, "1000T"},
                                                   {3.5e17, 2, "350000T"},
                                                   {0.00012, 2, "0.00"}}) {
    EXPECT_EQ(NumberFormatter::formatBigNumber(c.number, c.digits), c.text) << c.number;
  }
  // formatNumber() keeps the decimal point even with no digits after it; formatBigNumber() gives
  // "1k" for the same input.
  EXPECT_EQ(NumberFormatter::formatNumber(1001, 0), "1.k");
}

TEST_F(TextTest, RoundsHalvesUp) {
  // 1.125 and 2.5 are exact in binary, so these are true ties. They go towards positive infinity,
  // which makes -1.125 end as "-1.12" and -2.5 as "-2".
  EXPECT_EQ(NumberFormatter::formatValue(1.125, 2), "1.13");
  EXPECT_EQ(NumberFormatter::formatValue(-1.125, 2), "-1.12");
  EXPECT_EQ(NumberFormatter::formatValue(-2.5), "-2");
  EXPECT_EQ(NumberFormatter::formatValue(std::nan("")), "0");
}

TEST_F(TextTest, DatesFollowThePattern) {
  const Date moment(2016, 1, 1, 0, 5, 3, 7);  // Monday, the 1st of February, just after midnight
  struct Case {
    const char* pattern;
    const char* text;
  };
  // The length of a run of letters picks the form: M is the number, MMM the short name and MMMM
  // the full one, while extra Ys pad with zeros. At midnight the three hour letters differ: J
  // gives 24, K gives 0 and L gives 12.
  for (const Case& c :
       std::initializer_list<Case>{{"DD/MM HH:NN:SS.mmm", "01/02 00:05:03.007"},
                                   {"YYYY-MM-DD_HH-NN-SS", "2016-02-01_00-05-03"},
                                   {"YY YYYYYY M MMM MMMM", "16 002016 2 Feb February"},
                                   {"E EEE EEEE", "1 Mon Monday"},
                                   {"J K L A m", "24 0 12 AM 7"}}) {
    EXPECT_EQ(DateFormatter::format(moment, c.pattern), c.text);
  }
  // The list needs more than one name. A refused list must leave the old names in place, as the
  // next line checks.
  EXPECT_THROW(DateFormatter::setTimeOfDay({"am"}), platform::Error);
  EXPECT_EQ(DateFormatter::timeOfDay(), QStringList({"AM", "PM"}));
}

TEST_F(TextTest, FormatsDurationsInUnits) {
  struct Case {
    double milliseconds;
    const char* pattern;
    int chunks;
    const char* text;
  };
  // The last number limits how many units are shown: 90061000 ms is 1 d 1 h 1 min 1 s, and a limit
  // of 3 drops the second. A month counts as 30 days, so 35 days give 1 month and 5 days. Less
  // than a second, a negative time or NaN gives empty text, but 0 with a pattern gives "0".
  for (const Case& c : std::initializer_list<Case>{{3723000, "", 3, "1 h 2 min 3 s"},
                                                   {90061000, "", 3, "1 d 1 h 1 min"},
                                                   {90061000, "", 1, "1 d"},
                                                   {59000, "", 3, "59 s"},
                                                   {35 * 86400000.0, "", 2, "1 mths 5 d"},
                                                   {3723000, "HH:NN:SS", 3, "01:02:03"},
                                                   {999, "", 3, ""},
                                                   {-5000, "", 3, ""},
                                                   {0, "NN:SS", 3, "0"},
                                                   {std::nan(""), "", 3, ""}}) {
    EXPECT_EQ(DateFormatter::formatSince(c.milliseconds, c.pattern, c.chunks), c.text);
  }
}

TEST_F(TextTest, LinksBecomeSafeAnchors) {
  EXPECT_EQ(StringUtils::makeClickableLinks("see www.a.b now", "chat_link"),
            "see <span class=\"chat_link\"><a href=\"http://www.a.b\" target=\"_blank\">www.a.b</a>"
            "</span> now ");
  // Here the protocol stays outside the anchor as plain text.
  EXPECT_EQ(StringUtils::makeClickableLinks("http://www.x"),
            "http://<a href=\"http://www.x\" target=\"_blank\">www.x</a> ");
  // The quote in the address must not close the href attribute, or what follows would be read as
  // an attribute of its own.
  EXPECT_FALSE(
      StringUtils::makeClickableLinks("http://a\"onclick=\"b").contains("\"onclick=\"b\""));
  // Other protocols are not turned into links.
  EXPECT_EQ(StringUtils::makeClickableLinks("javascript:alert(1)"), "javascript:alert(1) ");
  // Angle brackets become entities; the text between them is kept.
  EXPECT_EQ(StringUtils::stripHtml("a<b>"), "a&#60;b&#62;");
}

TEST_F(TextTest, TrimsUnicodeWhiteSpace) {
  EXPECT_EQ(devlib::text::trim(QStringLiteral("\t a b \u3000")), "a b");
  // U+200B is not white space in Unicode, so QString::trimmed() would leave it.
  EXPECT_EQ(devlib::text::trim(QStringLiteral(" \u200B\u0085")), "");
}

TEST_F(TextTest, ValuesAreWrittenAsLiterals) {
  const auto written = [](const char* json) {
    return devlib::text::LiteralNotationSerializer::serialize(
        platform::json::parse(QByteArray(json)));
  };
  // Keys are written without quotes, unlike in JSON.
  EXPECT_EQ(written(R"({"name": "Der 2", "ok": true})"), R"({name:"Der 2",ok:true})");
  // Parsing turns the escapes into real characters, so the serializer has to write them as escapes
  // again.
  EXPECT_EQ(written(R"([1.5, null, "a\"b\n\u0001"])"), R"([1.5,null,"a\"b\n\u0001"])");
}
