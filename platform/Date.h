#pragma once

#include <QString>
#include <cstdint>

namespace platform {

// A moment in local time. Months count from 0, weekdays from Sunday as 0.
class Date {
 public:
  // The present moment.
  Date();
  explicit Date(std::int64_t wallClock) : time_(wallClock) {}
  // Values out of range carry over: the 32nd of December is the 1st of January.
  Date(int year, int month, int day = 1, int hours = 0, int minutes = 0, int seconds = 0,
       int milliseconds = 0);
  // "Thu Jan 21 2016" is local midnight; an unreadable text gives the time 0.
  static Date parse(const QString& text);

  std::int64_t time() const { return time_; }
  int year() const;
  int month() const;
  int day() const;
  int weekday() const;
  int hours() const;
  int minutes() const;
  int seconds() const;
  int milliseconds() const;
  // The moment whose local fields are those of this one in UTC.
  Date asUtc() const;
  // "Thu Jan 21 2016".
  QString toDateText() const;

 private:
  std::int64_t time_;
};

}  // namespace platform
