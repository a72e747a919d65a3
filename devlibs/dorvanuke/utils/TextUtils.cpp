#include "devlibs/dorvanuke/utils/TextUtils.h"

#include <QStringList>
#include <cmath>

#include "platform/Numbers.h"

namespace dorvanuke::utils {

QString TimeUtil::toTimerString(double milliseconds, bool showDays, bool showHours,
                                bool showMinutes, bool showSeconds, bool showHunderdsOfSeconds) {
  // `milliseconds` is negative if a countdown is read just after its end.
  const std::int64_t time = platform::toInt64(std::max(milliseconds, 0.0));
  const auto text = [](std::int64_t number) {
    return StringUtil::zerolize(QString::number(number), 2);
  };
  QString result;
  if (showDays) result += text(time / 86'400'000) + u':';
  if (showHours) result += text(time / 3'600'000 % 24);
  if (showHours && showMinutes) result += u':';
  if (showMinutes) result += text(time / 60'000 % 60);
  if (showMinutes && showSeconds) result += u':';
  if (showSeconds) result += text(time / 1000 % 60);
  if (showHunderdsOfSeconds) result += u':' + text(time / 10 % 100);
  return result;
}

QString StringUtil::addComas(const QString& input, int everyChar) {
  if (everyChar < 1) return input;
  QString result = input;
  for (qsizetype at = input.size() - everyChar; at > 0; at -= everyChar) result.insert(at, u',');
  return result;
}

QString StringUtil::zerolize(const QString& text, int numDigits) {
  return text.rightJustified(numDigits, u'0');
}

QString StringUtil::xorText(const QString& text, const QString& key, int push) {
  if (key.isEmpty()) return text;
  QString result = text;
  for (qsizetype i = 0; i < text.size(); ++i) {
    const int code = text[i].unicode() ^ key[i % key.size()].unicode();
    result[i] = QChar(static_cast<char16_t>(code + push));
  }
  return result;
}

}  // namespace dorvanuke::utils
