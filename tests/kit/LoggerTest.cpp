/*
 * Checks which lines a logger prints, what it records about the caller, and how the log passes
 * from one run to the next. Loggers are shared by name through LoggerFactory, while DebugLogger
 * collects text that becomes the cached log when the run ends.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kit/log/DebugLogger.h"
#include "kit/log/LoggerFactory.h"
#include "platform/PerRun.h"
#include "tests/platform/TestRun.h"

using kit::log::DebugLogger;
using kit::log::Logger;
using kit::log::LoggerFactory;

namespace {

class LoggerTest : public TestRun {
 protected:
  // The levels of the lines that are printed at this trace level.
  static QStringList shownAt(const QString& traceLevel) {
    QStringList levels;
    const auto logger = platform::make<Logger>("[test]");
    logger->setTraceLevel(traceLevel);
    // Lines look like `>> warn | [cards] : ...`, so the second part between spaces is the level.
    logger->setGlobalPrintout([&](const QString& line) { levels += line.section(u' ', 1, 1); });
    logger->info("text");
    logger->debug("text", "Test");
    logger->warn("text", "Test");
    logger->fatal("text", "Test");
    return levels;
  }
};

}  // namespace

TEST_F(LoggerTest, PrintsLinesFromItsTraceLevelUp) {
  EXPECT_EQ(shownAt("ALL"), (QStringList{"info", "debug", "warn", "fatal"}));
  EXPECT_EQ(shownAt("DEBUG"), (QStringList{"debug", "warn", "fatal"}));
  EXPECT_EQ(shownAt("FATAL"), (QStringList{"fatal"}));
  EXPECT_EQ(shownAt("NONE"), QStringList());
  // An unknown level prints everything, as ALL does.
  EXPECT_EQ(shownAt("VERBOSE").size(), 4);
}

TEST_F(LoggerTest, RecordsTheCallerAndThrowsAtEveryLevel) {
  Logger& logger = LoggerFactory::fromName("cards", "NONE", "WARN");
  // A name keeps its logger, even when asked for without the levels.
  EXPECT_EQ(&logger, &LoggerFactory::fromName("cards"));
  // A line is kept even if the output fails.
  logger.setGlobalPrintout([](const QString&) { throw platform::Error("full"); });
  // The expected number is that of the next line, so nothing may come between this line and the
  // call of `warn`.
  const QString line = QString::number(__LINE__ + 1);
  logger.warn("no ace", "Hand");
  EXPECT_EQ(logger.getLastLine(),
            ">> warn | [cards] : no ace {<className>Hand</className><functionName>TestBody"
            "</functionName><lineNumber>" +
                line + "</lineNumber> }");
  logger.setTraceLevel("NONE");
  try {
    // NONE silences the output but not the throw, and the error carries the same details of the
    // caller as a logged line.
    logger.exception("no king", "Hand");
    FAIL();
  } catch (const platform::Error& error) {
    EXPECT_TRUE(error.message().startsWith("no king {<className>Hand"));
  }
}

TEST_F(LoggerTest, CachesTheLogForTheNextRun) {
  // Text that is appended before caching is switched on is not kept.
  DebugLogger::appendText("lost");
  DebugLogger::CACHE_LOG() = true;
  DebugLogger::appendText("kept");
  EXPECT_EQ(DebugLogger::extractCachedLog(), QString());
  platform::endRun();
  EXPECT_EQ(DebugLogger::extractCachedLog(), "kept\n");
  EXPECT_EQ(DebugLogger::extractCurrentLog(), QString());
}
