/*
 * Checks local calendar fields, overflow and parsing of dates under time zones that the test sets
 * for the whole process.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "TestRun.h"
#include "platform/Date.h"

using platform::Date;

// In a time zone where clocks go forward at 2:00 on 27 March 2016.
class DateTest : public TestRun {
 protected:
  DateTest() { set("CET-1CEST,M3.5.0,M10.5.0/3"); }
  // Leaves UTC behind, since the zone would otherwise carry over to later tests.
  ~DateTest() override { set("UTC0"); }

  static void set(const char* zone) {
    qputenv("TZ", zone);
    // The C library takes up a changed `TZ` reliably only through this call.
    tzset();
  }
};

TEST_F(DateTest, FieldsAreLocalAndMayOverflow) {
  const Date date(2016, 0, 21, 13, 5, 9, 7);
  EXPECT_EQ(date.toDateText(), "Thu Jan 21 2016");
  EXPECT_EQ(date.weekday(), 4);
  EXPECT_EQ(date.asUtc().hours(), 12);
  EXPECT_EQ(Date(2016, 2, 27, 12).hours(), 12);  // a day of 23 hours
  // Month 12 of 2015 is January 2016, its day 32 is 1 February, hour 25 is 1:00 on the 2nd, and
  // minute -1 makes that 0:59.
  const Date next(2015, 12, 32, 25, -1);
  EXPECT_EQ(next.toDateText(), "Tue Feb 2 2016");
  EXPECT_EQ(next.hours(), 0);
  EXPECT_EQ(next.minutes(), 59);
  set("MMT0:44:30");  // Liberia in 1970
  // The offset includes 30 seconds, so rounding it to minutes would give the wrong second.
  EXPECT_EQ(Date(3000).asUtc().seconds(), 3);
}

TEST_F(DateTest, ParsesADateAsLocalMidnight) {
  const Date date = Date::parse("Thu Jan 21 2016");
  EXPECT_EQ(date.time(), Date(2016, 0, 21).time());
  EXPECT_EQ(Date().time(), platform::wallClock());
  EXPECT_EQ(Date::parse("soon").time(), 0);
}
