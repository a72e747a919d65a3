/*
 * Exercises the shared logger and its line formatter. Logger::getInstance() supplies the object
 * that is switched on and off, while Logger::getChannel() supplies the senders, so a message sent
 * through a channel reaches listeners added to the instance. The listeners write into one list
 * owned by the fixture, which makes their relative order visible. The formatter tests need no
 * logger and call LogFormatter directly.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/logger/LogFormatter.h"
#include "devlibs/logger/Logger.h"
#include "platform/Json.h"
#include "platform/Text.h"
#include "tests/platform/TestRun.h"

using logger::Log;
using logger::LogFormatter;
using logger::Logger;
using testing::ElementsAre;

namespace {

struct RecordingListener : logger::ILoggerListener {
  RecordingListener(QStringList& heard, const QString& name) : heard(heard), name(name) {}
  void onLog(const Log& log) override { heard += name + log.channelId + ':' + log.message; }

  QStringList& heard;
  QString name;
};

class LoggerTest : public TestRun {
 protected:
  QStringList heard;
  Logger& developers = Logger::getInstance();
};

}  // namespace

TEST_F(LoggerTest, ListenersGetMessagesOnlyWhileEnabled) {
  const auto first = std::make_shared<RecordingListener>(heard, "1 ");
  const auto second = std::make_shared<RecordingListener>(heard, "2 ");
  // The repeated entry moves the first listener to the end instead of adding it twice: the
  // expected list has "2" before "1", and one line from each per message.
  for (const auto& listener : {first, second, first}) developers.addListener(listener);
  Logger::getChannel("rest")->info("lost");
  developers.enable();
  // A second enable() is silent, so one "** Logger enabled" line per listener is expected.
  developers.enable();
  Logger::getChannel("rest")->info("heard");
  developers.disable();
  Logger::getChannel("rest")->info("lost");
  EXPECT_THAT(
      heard, ElementsAre("2 main:** Logger enabled", "1 main:** Logger enabled", "2 rest:heard",
                         "1 rest:heard", "2 main:** Logger disabled", "1 main:** Logger disabled"));
}

TEST_F(LoggerTest, ATypedPhraseEnablesTheLogger) {
  developers.initAutoEnable(stage, platform::md5("open"), 4);
  // The logger is given the MD5 and length of the phrase, so the last four keys are what counts.
  // After "opope" they are "pope"; the "n" makes them "open", and the false start does no harm.
  for (const char* key : {"o", "p", "o", "p", "e"}) run.pressKey(0, key);
  EXPECT_FALSE(developers.enabled());
  run.pressKey(0, "n");
  EXPECT_TRUE(developers.enabled());
}

TEST_F(LoggerTest, ALineHoldsTimeLevelAndMessage) {
  const platform::Date moment(2016, 1, 1, 9, 5, 3, 7);
  // Months count from zero, so month 1 prints as 02. Entities are decoded, and a "[MESSAGE]"
  // inside the text stays as it is.
  EXPECT_EQ(LogFormatter::format({"rest", Log::WARNING, moment, "a &#60;b&#62; [MESSAGE]"}, false),
            "[01/02 09:05:03.007] [WARNING] a <b> [MESSAGE]");
  // A level without a name leaves its brackets empty.
  EXPECT_EQ(LogFormatter::format({"rest", 3, moment, "a"}, false), "[01/02 09:05:03.007] [] a");
}

TEST_F(LoggerTest, DumpsMaskSecrets) {
  const QString dump = LogFormatter::dump(platform::json::parse(QByteArray(
      R"({"code": 7, "asked": [{"sessionId": "s3cret", "email": "a@b.c"}], "bonusKey": "k3y"})")));
  // Masking goes by key and reaches into nested lists and objects.
  for (const char* secret : {"s3cret", "a@b.c", "k3y"})
    EXPECT_FALSE(dump.contains(secret)) << secret;
  EXPECT_TRUE(dump.contains("code: 7"));
}
