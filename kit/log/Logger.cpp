/*
 * Formats log lines and sends them to the printout, the stored debug log and the platform's trace.
 * The levelled methods pass through `print`, which filters by trace level, and then `printLine`,
 * which does the output. `externalLoggingDebug` skips the filter, and `exception` throws its text
 * instead of writing it.
 */
#include "kit/log/Logger.h"

#include "kit/log/DebugLogger.h"
#include "platform/Clock.h"
#include "platform/Error.h"

namespace kit::log {

namespace {

// The position in this list is the rank that `print` compares, so the order matters.
const QStringList kRanks{ExceptionLevels::INFO, ExceptionLevels::DEBUG, ExceptionLevels::WARN,
                         ExceptionLevels::FATAL};

// The name of the function, without return type and parameters.
QString functionName(const std::source_location& place) {
  // The anonymous namespace is removed first, since its parenthesis would end the name too early.
  // From "void a::B::run(int)", the steps leave "void a::B::run", then "a::B::run", then "run".
  const QString full = QString::fromLatin1(place.function_name()).remove("(anonymous namespace)::");
  return full.section(u'(', 0, 0).section(u' ', -1).section("::", -1);
}

QString placeText(const QString& className, const std::source_location& place) {
  return "<className>" + className + "</className><functionName>" + functionName(place) +
         "</functionName><lineNumber>" + QString::number(place.line()) + "</lineNumber>";
}

}  // namespace

Logger::Logger(const QString& name, const QString& exceptionLevel, const QString& traceLevel)
    : name_(name) {
  setExceptionLevel(exceptionLevel);
  setTraceLevel(traceLevel);
}

// An unknown level counts as ALL here, but as NONE in `setExceptionLevel`.
void Logger::setTraceLevel(const QString& level) {
  traceLevel_ =
      kRanks.contains(level) || level == ExceptionLevels::NONE ? level : ExceptionLevels::ALL;
}

void Logger::setExceptionLevel(const QString& level) {
  exceptionLevel_ =
      kRanks.contains(level) || level == ExceptionLevels::ALL ? level : ExceptionLevels::NONE;
}

void Logger::print(const QString& level, const QString& line) {
  // With the trace level WARN (rank 2), DEBUG (1) is dropped and FATAL (3) is shown. ALL and NONE
  // have no rank and are handled before the comparison.
  const bool shown =
      traceLevel_ == ExceptionLevels::ALL || (traceLevel_ != ExceptionLevels::NONE &&
                                              kRanks.indexOf(level) >= kRanks.indexOf(traceLevel_));
  if (shown) printLine(">> " + level.toLower() + " | " + name_ + " : " + line);
}

void Logger::info(const QString& text) { print(ExceptionLevels::INFO, text); }

void Logger::debug(const QString& text, const QString& className, Place place) {
  print(ExceptionLevels::DEBUG, text + " {" + placeText(className, place) + " }");
}
void Logger::warn(const QString& text, const QString& className, Place place) {
  print(ExceptionLevels::WARN, text + " {" + placeText(className, place) + " }");
}
void Logger::fatal(const QString& text, const QString& className, Place place) {
  print(ExceptionLevels::FATAL, text + " {" + placeText(className, place) + " }");
}

void Logger::externalLoggingDebug(const QString& text, const QString& className, Place place) {
  printLine("<debug><logName>" + name_ + " </logName> " + text + "<data> " +
            placeText(className, place) + " </data></debug>");
}

void Logger::exception(const QString& text, const QString& className, Place place) {
  throw platform::Error(text + " {" + placeText(className, place) + " }");
}

void Logger::printLine(const QString& text) {
  // Set before the printout runs, so that the printout can already read it through `getLastLine`.
  // A printout must not write to this same logger, or it would call itself again.
  lastLine_ = text;
  if (printout_) {
    try {
      printout_(text);
    } catch (...) {
      // Errors of the printout must not reach the code that logs.
    }
  }
  DebugLogger::appendText(text);
  platform::trace(text);
}

}  // namespace kit::log
