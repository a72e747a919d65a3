#include "platform/Date.h"

#include <QDateTime>
#include <QLocale>

#include "platform/Clock.h"

namespace platform {

namespace {

QDateTime local(std::int64_t time) { return QDateTime::fromMSecsSinceEpoch(time); }

}  // namespace

Date::Date() : time_(wallClock()) {}

Date::Date(int year, int month, int day, int hours, int minutes, int seconds, int milliseconds) {
  constexpr std::int64_t kDay = 24 * 60 * 60 * 1000;
  const std::int64_t time = ((hours * 60LL + minutes) * 60 + seconds) * 1000 + milliseconds;
  const std::int64_t days = (time - (time < 0 ? kDay - 1 : 0)) / kDay;
  const QDate date = QDate(year, 1, 1).addMonths(month).addDays(day - 1 + days);
  time_ = QDateTime(date, QTime::fromMSecsSinceStartOfDay(static_cast<int>(time - days * kDay)))
              .toMSecsSinceEpoch();
}

Date Date::parse(const QString& text) {
  const QDate day = QLocale::c().toDate(text.simplified(), "ddd MMM d yyyy");
  return Date(day.isValid() ? day.startOfDay().toMSecsSinceEpoch() : 0);
}

int Date::year() const { return local(time_).date().year(); }
int Date::month() const { return local(time_).date().month() - 1; }
int Date::day() const { return local(time_).date().day(); }
int Date::weekday() const { return local(time_).date().dayOfWeek() % 7; }
int Date::hours() const { return local(time_).time().hour(); }
int Date::minutes() const { return local(time_).time().minute(); }
int Date::seconds() const { return local(time_).time().second(); }
int Date::milliseconds() const { return local(time_).time().msec(); }
Date Date::asUtc() const { return Date(time_ - 1000LL * local(time_).offsetFromUtc()); }
QString Date::toDateText() const {
  return QLocale::c().toString(local(time_).date(), "ddd MMM d yyyy");
}

}  // namespace platform
