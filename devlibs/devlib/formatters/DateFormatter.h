#pragma once

#include <QStringList>

#include "platform/Date.h"

namespace devlib::formatters {

// Formats dates and durations by patterns of letters:
//   Y year, M month, D day, E weekday, A half-day marker, H J K L hour (0-23, 1-24, 0-11, 1-12),
//   N minutes, S seconds, m milliseconds; I O F G whole years, months, days and hours since the
//   epoch. A run of one letter is one token: a number, padded with zeros to the length of the run,
//   or the name of a month (MMM, MMMM) or weekday (EEE, EEEE).
class DateFormatter {
 public:
  static constexpr std::int64_t YEAR_MS = 31536000000;
  static constexpr std::int64_t MONTH_MS = 2592000000;
  static constexpr std::int64_t DAY_MS = 86400000;
  static constexpr std::int64_t HOUR_MS = 3600000;
  static constexpr std::int64_t MINUTE_MS = 60000;
  static constexpr std::int64_t SECOND_MS = 1000;

  // The units of durations. They can be replaced by words of another language.
  struct Words {
    QString monthsShort = "mths";
    QString daysShort = "d";
    QString hoursShort = "h";
    QString minutesShort = "min";
    QString secondsShort = "s";
  };
  static Words& words();

  static QStringList dayNamesLong();
  static QStringList dayNamesShort();
  static QStringList monthNamesLong();
  static QStringList monthNamesShort();
  static QStringList timeOfDay();
  // These throw if the number of names is wrong, and then keep the old names.
  static void setDayNamesLong(const QStringList& names);
  static void setDayNamesShort(const QStringList& names);
  static void setMonthNamesLong(const QStringList& names);
  static void setMonthNamesShort(const QStringList& names);
  static void setTimeOfDay(const QStringList& names);

  static QString format(const platform::Date& date, const QString& pattern, bool utc = false);
  // Formats a duration by the pattern, or without one as up to `chunks` units: "1 h 2 min 3 s".
  static QString formatSince(double milliseconds, const QString& pattern = {}, int chunks = 3);
};

}  // namespace devlib::formatters
