/*
 * Declares the log levels and a logger that writes lines tagged with its name and, except for
 * `info`, with the place of the call. Lines below the trace level are dropped, and the last line
 * written can be read back. Levels are plain strings, and the setters replace unknown ones.
 */
#pragma once

#include <QString>
#include <functional>
#include <source_location>

#include "platform/Object.h"

namespace kit::log {

// The log levels, in the order INFO, DEBUG, WARN, FATAL. ALL includes all of them.
struct ExceptionLevels {
  inline static const QString INFO = QStringLiteral("INFO");
  inline static const QString DEBUG = QStringLiteral("DEBUG");
  inline static const QString WARN = QStringLiteral("WARN");
  inline static const QString FATAL = QStringLiteral("FATAL");
  // NONE and ALL are settings for a logger, not levels of a line.
  inline static const QString NONE = QStringLiteral("NONE");
  inline static const QString ALL = QStringLiteral("ALL");
};

using Printout = std::function<void(const QString& line)>;

// The kit's own logger: writes lines by level, and throws the kit's errors.
class Logger final : public platform::Object {
 public:
  using Place = std::source_location;

  explicit Logger(const QString& name, const QString& exceptionLevel = ExceptionLevels::NONE,
                  const QString& traceLevel = ExceptionLevels::ALL);

  void info(const QString& text);
  // `place` is a default argument, so it is evaluated at the call and names the caller's function
  // and line. A wrapper must pass on its own `place`, or its own position is logged.
  void debug(const QString& text, const QString& className, Place place = Place::current());
  void warn(const QString& text, const QString& className, Place place = Place::current());
  void fatal(const QString& text, const QString& className, Place place = Place::current());
  void externalLoggingDebug(const QString& text, const QString& className,
                            Place place = Place::current());
  // Always throws, and prints nothing.
  [[noreturn]] void exception(const QString& text, const QString& className,
                              Place place = Place::current());
  // Writes the text as it is, without level, name or filter.
  void printLine(const QString& text);
  const QString& getLastLine() const { return lastLine_; }

  void setTraceLevel(const QString& level);
  void setExceptionLevel(const QString& level);
  const QString& name() const { return name_; }
  void setName(const QString& name) { name_ = name; }
  // Replaces the printout of this logger alone; an empty one turns it off.
  void setGlobalPrintout(const Printout& printout) { printout_ = printout; }

 private:
  void print(const QString& level, const QString& line);

  QString name_;
  QString exceptionLevel_;
  QString traceLevel_;
  Printout printout_;
  // Holds lines that were written, not those dropped by the trace level.
  QString lastLine_;
};

}  // namespace kit::log
