/*
 * Turns dates and durations into text. `format` splits a pattern into runs of equal characters and
 * lets `tokenText` replace each run, whose length selects padding or the form of a name.
 * `formatSince` treats a duration as an instant counted from the epoch, so that it can use the
 * same patterns. The name tables and unit words are shared, so changing them affects all later
 * formatting.
 */
#include "devlibs/devlib/formatters/DateFormatter.h"

#include <cmath>

#include "platform/Error.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"

namespace devlib::formatters {

using platform::Date;

namespace {

// The order matters: the tables are indexed by weekday from Sunday as 0, by month from January as
// 0, and by half of the day.
struct Names {
  QStringList daysLong{"Sunday",   "Monday", "Tuesday", "Wednesday",
                       "Thursday", "Friday", "Saturday"};
  QStringList daysShort{"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
  QStringList monthsLong{"January", "February", "March",     "April",   "May",      "June",
                         "July",    "August",   "September", "October", "November", "December"};
  QStringList monthsShort{"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                          "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
  QStringList timeOfDay{"AM", "PM"};
};

Names& names() {
  static platform::PerRun<Names> table;
  return *table;
}

void replace(QStringList& table, const QStringList& given) {
  // `tokenText` indexes the tables without checking, so their sizes must never change.
  if (given.size() != table.size()) {
    throw platform::Error(QString("array must contain exacly %1 elements").arg(table.size()));
  }
  table = given;
}

QString padded(std::int64_t number, qsizetype length) {
  // Pads but never cuts: with length 2, 7 becomes "07" and 123 stays "123".
  return QString::number(number).rightJustified(length, u'0');
}

QString yearText(int year, qsizetype length) {
  // For 2024, two letters give "24", three or four give "2024" and six give "002024".
  if (length <= 2) return QString::number(year).mid(2);
  return length <= 4 ? QString::number(year) : padded(year, length);
}

// A number for short tokens, names for longer ones.
QString named(int number, int index, qsizetype length, const QStringList& shortNames,
              const QStringList& longNames) {
  // Months are printed from 1 but indexed from 0. March has number 3 and index 2, so it gives "3",
  // "03", "Mar" or "March" for one to four letters.
  if (length <= 2) return padded(number, length);
  return (length == 3 ? shortNames : longNames)[index];
}

QString tokenText(const Date& date, std::int64_t time, char16_t letter, qsizetype length) {
  const int hours = date.hours();
  // H, J, K and L are four ways to write the hour. Midnight gives 0, 24, 0 and 12, and three in
  // the afternoon gives 15, 15, 3 and 3.
  switch (letter) {
    case u'Y':
      return yearText(date.year(), length);
    case u'M':
      return named(date.month() + 1, date.month(), length, names().monthsShort, names().monthsLong);
    case u'D':
      return padded(date.day(), length);
    case u'E':
      return named(date.weekday(), date.weekday(), length, names().daysShort, names().daysLong);
    case u'A':
      return names().timeOfDay[hours < 12 ? 0 : 1];
    case u'H':
      return padded(hours, length);
    case u'J':
      return padded(hours == 0 ? 24 : hours, length);
    case u'K':
      return padded(hours % 12, length);
    case u'L':
      return padded(hours % 12 == 0 ? 12 : hours % 12, length);
    case u'N':
      return padded(date.minutes(), length);
    case u'S':
      return padded(date.seconds(), length);
    case u'm':
      return padded(date.milliseconds(), length);
    // This and the next three cases count whole units since the epoch from the raw time, so they
    // can exceed the range of a calendar field.
    case u'I':
      return padded(time / DateFormatter::YEAR_MS, length);
    case u'O':
      return padded(time / DateFormatter::MONTH_MS, length);
    case u'F':
      return padded(time / DateFormatter::DAY_MS, length);
    case u'G':
      return padded(time / DateFormatter::HOUR_MS, length);
    default:
      // Other characters are copied, as many as there were.
      return QString(length, QChar(letter));
  }
}

struct Unit {
  std::int64_t length;
  const char* whole;      // pattern if this is the largest unit shown
  const char* remainder;  // pattern if it follows a larger unit
};
// Runs from the largest unit to the smallest, in the same order as `texts` in `formatSince`. For
// 25 hours, F gives 1 whole day and H the 1 hour left over.
constexpr Unit kUnits[] = {{DateFormatter::MONTH_MS, "O", "O"},
                           {DateFormatter::DAY_MS, "F", "D"},
                           {DateFormatter::HOUR_MS, "G", "H"},
                           {DateFormatter::MINUTE_MS, "N", "N"},
                           {DateFormatter::SECOND_MS, "S", "S"}};

}  // namespace

DateFormatter::Words& DateFormatter::words() {
  static platform::PerRun<Words> words;
  return *words;
}

QStringList DateFormatter::dayNamesLong() { return names().daysLong; }
QStringList DateFormatter::dayNamesShort() { return names().daysShort; }
QStringList DateFormatter::monthNamesLong() { return names().monthsLong; }
QStringList DateFormatter::monthNamesShort() { return names().monthsShort; }
QStringList DateFormatter::timeOfDay() { return names().timeOfDay; }
void DateFormatter::setDayNamesLong(const QStringList& given) { replace(names().daysLong, given); }
void DateFormatter::setDayNamesShort(const QStringList& given) {
  replace(names().daysShort, given);
}
void DateFormatter::setMonthNamesLong(const QStringList& given) {
  replace(names().monthsLong, given);
}
void DateFormatter::setMonthNamesShort(const QStringList& given) {
  replace(names().monthsShort, given);
}
void DateFormatter::setTimeOfDay(const QStringList& given) { replace(names().timeOfDay, given); }

QString DateFormatter::format(const Date& date, const QString& pattern, bool utc) {
  const Date shown = utc ? date.asUtc() : date;
  QString text;
  // "YYYY-MM" splits into "YYYY", "-" and "MM". Token letters cannot be escaped, so literal text
  // in a pattern must avoid them.
  for (qsizetype at = 0; at < pattern.size();) {
    qsizetype end = at + 1;
    while (end < pattern.size() && pattern[end] == pattern[at]) ++end;
    text += tokenText(shown, date.time(), pattern[at].unicode(), end - at);
    at = end;
  }
  return text;
}

QString DateFormatter::formatSince(double milliseconds, const QString& pattern, int chunks) {
  if (std::isnan(milliseconds)) return {};
  // Zero gives a bare "0" even if there is a pattern.
  if (milliseconds == 0) return "0";
  const std::int64_t length = platform::toInt64(milliseconds);
  const Date instant(length);
  // UTC is needed because a local offset would add to the duration: two hours ahead, one hour
  // would read as 3.
  if (!pattern.isEmpty()) return format(instant, pattern, true);

  const Words& unitWords = words();
  const QString texts[] = {unitWords.monthsShort, unitWords.daysShort, unitWords.hoursShort,
                           unitWords.minutesShort, unitWords.secondsShort};
  QStringList parts;
  for (std::size_t i = 0; i < std::size(kUnits); ++i) {
    // Skips units larger than the duration. Later units are kept even if they are 0. Without a
    // pattern, less than a second or a negative duration gives an empty text.
    if (parts.isEmpty() && kUnits[i].length > length) continue;
    if (parts.size() >= std::max(chunks, 1)) break;
    // Days after months are counted from the remainder, because D would give the calendar day,
    // which starts at 1.
    const bool daysBehindMonths = i == 1 && !parts.isEmpty();
    const QString count =
        daysBehindMonths
            ? QString::number(length % MONTH_MS / DAY_MS)
            : format(instant, parts.isEmpty() ? kUnits[i].whole : kUnits[i].remainder, true);
    parts += count + " " + texts[i];
  }
  return parts.join(u' ');
}

}  // namespace devlib::formatters
