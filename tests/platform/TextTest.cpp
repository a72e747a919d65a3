/*
 * Checks the helpers that turn numbers into text and back, encode text for addresses and forms,
 * and sort and shuffle lists. They are plain functions, so no stage is set up: fixed input is
 * compared with fixed results, or a list is taken apart and put in order again.
 */
#include <gtest/gtest.h>

#include "platform/Numbers.h"
#include "platform/PerRun.h"
#include "platform/Text.h"

using namespace platform;

TEST(TextTest, ConvertsNumbersToTextAndBack) {
  const std::pair<double, const char*> texts[] = {{5, "5"},
                                                  {0.5, "0.5"},
                                                  {1000000, "1000000"},
                                                  {-0.0, "0"},
                                                  {0.1, "0.1"},
                                                  {1e21, "1e+21"},
                                                  {123456789012, "123456789012"},
                                                  {1e-7, "1e-7"},
                                                  {std::nan(""), "NaN"}};
  for (const auto& [number, text] : texts) EXPECT_EQ(toText(number), text);
  EXPECT_EQ(toUint(-1), 4294967295u);
  // The fraction is cut off and the rest wraps at 2^32: 4294967297 is 2^32 + 1 and gives 1. The
  // 64-bit conversion below stops at its largest value instead.
  EXPECT_EQ(toInt(4294967297.9), 1);
  EXPECT_EQ(toInt(std::nan("")), 0);
  EXPECT_EQ(toInt(-INFINITY), 0);
  EXPECT_EQ(toInt64(1e300), std::numeric_limits<std::int64_t>::max());
  EXPECT_EQ(roundHalfUp(-2.5), -2);

  const std::pair<const char*, double> numbers[] = {{" 12.5\n", 12.5}, {"", 0},     {"0x1F", 31},
                                                    {"1e3", 1000},     {".5", 0.5}, {"-7.", -7}};
  for (const auto& [text, number] : numbers) EXPECT_EQ(parseNumber(QString(text)), number) << text;
  // Unlike parseLeadingNumber, this accepts nothing but a number and the white space around it.
  for (const char* text : {"12px", "1,000", "0x", "--1", "e5", "nan"}) {
    EXPECT_TRUE(std::isnan(parseNumber(QString(text)))) << text;
  }
  EXPECT_EQ(parseLeadingNumber(u"12px"), 12);
}

TEST(TextTest, EncodesAndDecodesText) {
  const QString text = QString::fromUtf8("aZ9 &=+%/é中😀@*_.-~!'()");
  EXPECT_EQ(encodeUriComponent(QString::fromUtf8("a b&é~!'()*")), "a%20b%26%C3%A9~!'()*");
  EXPECT_EQ(decodeUriComponent(encodeUriComponent(text)), text);
  EXPECT_EQ(base64("é"), "w6k=");
  EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  // The absent value is left out of the form, key included.
  const Value form = Value::object({{"a&b", "c=d e"}, {"n", 5}, {"left out", Value()}});
  EXPECT_EQ(formText(form), "a%26b=c%3Dd%20e&n=5");
  // Reading also takes a plus sign as a space, although writing uses %20, and a key without a
  // value does no harm.
  EXPECT_EQ(parseForm("a%26b=c%3Dd+e&n=5&flag")["a&b"].toText(), "c=d e");
}

TEST(TextTest, SortsStablyAndShufflesWithoutLoss) {
  QList<int> numbers;
  // 7919 and 1000 share no factor, so each number from 0 to 999 occurs once and indexOf finds its
  // one place.
  for (int i = 0; i < 1000; ++i) numbers += i * 7919 % 1000;
  QList<int> byTens = numbers;
  sortBy<int>(byTens, [](const int& a, const int& b) { return a / 10 - b / 10; });
  for (int i = 1; i < 1000; ++i) {
    const int before = byTens[i - 1];
    ASSERT_LE(before / 10, byTens[i] / 10);
    if (before / 10 == byTens[i] / 10) {
      // Numbers with the same tens count as equal for the sort and must keep the order they had
      // before.
      ASSERT_LT(numbers.indexOf(before), numbers.indexOf(byTens[i]));
    }
  }

  seedRandom(1);
  shuffle(byTens);
  EXPECT_FALSE(std::is_sorted(byTens.begin(), byTens.end()));
  sortBy<int>(byTens, [](const int& a, const int& b) { return a - b; });
  // Finding each number at its own index proves that shuffling neither lost nor doubled one.
  for (int i = 0; i < 1000; ++i) ASSERT_EQ(byTens[i], i);
  endRun();
}
