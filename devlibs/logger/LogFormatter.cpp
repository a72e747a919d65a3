#include "devlibs/logger/LogFormatter.h"

#include "devlibs/devlib/formatters/DateFormatter.h"
#include "platform/Secrets.h"

namespace logger {

namespace {

QString levelName(unsigned level) {
  switch (level) {
    case Log::DEBUG:
      return "DEBUG";
    case Log::INFO:
      return "INFO";
    case Log::WARNING:
      return "WARNING";
    case Log::ERROR:
      return "ERROR";
    case Log::FATAL:
      return "FATAL";
    default:
      return {};
  }
}

}  // namespace

QString LogFormatter::dump(const platform::Value& value) { return platform::masked(value).dump(); }

QString LogFormatter::format(const Log& log, bool html) {
  const QString time =
      devlib::formatters::DateFormatter::format(log.timestamp, "DD/MM HH:NN:SS.mmm");
  const QString level = levelName(log.level);
  QString message = log.message;
  message.replace("&#62;", ">").replace("&#60;", "<");
  const QString what = "[" + level + "] " + message;
  if (!html) return "[" + time + "] " + what;
  return "<span class=\"timestamp\">[" + time + "]</span> <span class=\"" + level.toLower() +
         "\">" + what + "</span>";
}

}  // namespace logger
