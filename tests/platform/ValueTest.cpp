/*
 * Checks the value type that holds whatever a script or JSON may contain: how it converts to
 * numbers, text and flags, and how copies share one content until an explicit copy is made. A last
 * test feeds the sort a comparison that contradicts itself.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

#include "platform/Json.h"
#include "platform/Numbers.h"
#include "platform/Text.h"
#include "platform/Value.h"

using namespace platform;
using testing::ElementsAre;

TEST(ValueTest, ConvertsToOtherTypes) {
  struct Case {
    Value value;
    int asInt;
    double asNumber;
    QString asText;
    bool asFlag;
  };
  const double none = std::nan("");
  // Whole numbers wrap at 2^32, so 4294967296 + 5 gives 5. Text must be a number as a whole:
  // "12px" is NaN as a number and therefore 0 as an integer, yet true as a flag because it is not
  // empty.
  for (const Case& c :
       std::initializer_list<Case>{{Value(), 0, none, "undefined", false},
                                   {nullptr, 0, 0, "null", false},
                                   {true, 1, 1, "true", true},
                                   {-2.9, -2, -2.9, "-2.9", true},
                                   {1000000, 1000000, 1000000, "1000000", true},
                                   {none, 0, none, "NaN", false},
                                   {4294967296.0 + 5, 5, 4294967301, "4294967301", true},
                                   {" 0x1F ", 31, 31, " 0x1F ", true},
                                   {"", 0, 0, "", false},
                                   {"12px", 0, none, "12px", true},
                                   {Value::list({1, "a"}), 0, none, "1,a", true}}) {
    const std::string name = c.value.dump().toStdString();
    EXPECT_EQ(c.value.toInt(), c.asInt) << name;
    EXPECT_EQ(c.value.toText(), c.asText) << name;
    EXPECT_EQ(c.value.toFlag(), c.asFlag) << name;
    // NaN never equals itself, so it needs a check of its own.
    if (std::isnan(c.asNumber))
      EXPECT_TRUE(std::isnan(c.value.toNumber())) << name;
    else
      EXPECT_EQ(c.value.toNumber(), c.asNumber) << name;
  }
  EXPECT_EQ(Value(-1).toUint(), 4294967295u);
  EXPECT_TRUE(sameLoosely(7, "7"));
  EXPECT_EQ(roundHalfUp(-2.5), -2);
}

TEST(ValueTest, SharesItsContentAndKeepsKeyOrder) {
  const Value given = json::parse(QString(R"({"b":1,"a":{"x":[1,2]},"c":null})"));
  // Assigning shares the content: changes made through held show up in given, in the order in
  // which the keys were added.
  const Value held = given;
  held["a"]["x"].append(3);
  // Taken before "d" is set, so the separate copy must not have it.
  const Value copy = given.copy();
  held.set("d", true);
  EXPECT_EQ(json::write(given), R"({"b":1,"a":{"x":[1,2,3]},"c":null,"d":true})");
  EXPECT_FALSE(copy.has(u"d"));
  // A missing key gives an absent value that can be asked further, without an error.
  EXPECT_TRUE(given["missing"]["deeper"].isAbsent());
}

TEST(ValueTest, SortsDespiteAContradictoryComparison) {
  QList<int> items{3, 1, 2, 5, 4, 9, 8};
  // This claims that each item is greater than any other, which std::sort does not permit. The
  // order is left open here, but no item may be lost or doubled.
  sortBy<int>(items, [](int, int) { return 1; });
  EXPECT_THAT(items, testing::UnorderedElementsAre(1, 2, 3, 4, 5, 8, 9));
  sortBy<int>(items, [](int a, int b) { return a - b; });
  EXPECT_THAT(items, ElementsAre(1, 2, 3, 4, 5, 8, 9));
}
