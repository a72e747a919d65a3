/*
 * Checks how analytics reports are held back, batched, retried and sent. Most tests set the answer
 * of a test host, advance time with run.step and then read the host's log of requests through the
 * fixture, which lists the servlets asked and decodes the reports sent to one of them. The screen
 * and button reporters are checked through the cached debug log instead, which has to be switched
 * on before they report.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/analyticsSolutions/Identity.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "kit/log/DebugLogger.h"
#include "platform/Json.h"
#include "platform/Store.h"
#include "platform/Text.h"
#include "tests/platform/Host.h"
#include "tests/platform/TestRun.h"

using namespace kit::analyticsSolutions;
using kit::network::URLBatchLoader;
using kit::network::URLTimeoutLoader;
using platform::make;
using platform::Value;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class AnalyticsTest : public TestRun {
 protected:
  // The servlets that got requests, in order.
  QStringList servlets() const {
    QStringList names;
    for (const QByteArray& line : host.asked.split('\n')) {
      // The path starts after the five characters of "GET /", and the query is cut off: "GET
      // /Clicks?Token=T" gives "Clicks".
      if (line.startsWith("GET /")) names += QString(line.mid(5)).section(u'?', 0, 0);
    }
    return names;
  }
  // The reports of the last request to the servlet.
  Value reports(const QByteArray& servlet) const {
    QByteArray data = host.asked.mid(host.asked.lastIndexOf("GET /" + servlet));
    // "&Data=" has six characters. The value is percent-encoded, so the first space after it ends
    // the address in the request line.
    data = data.mid(data.indexOf("&Data=") + 6);
    return platform::json::parse(platform::decodeUriComponent(data.left(data.indexOf(' '))));
  }

  Host host;
};

}  // namespace

TEST_F(AnalyticsTest, ReportsWaitForSettingsAndServerTime) {
  // Only clicks and application performance are enabled, which is why the screen report below
  // never reaches the host.
  host.set("200 OK", R"({"ClicksReportsEnabled":true,"AppPerformanceReportsEnabled":true})");
  const auto engine = make<Zorva>(host.address());
  engine->init("TOKEN");
  engine->click("play", "Click", 10.7, -0.5, "lobby");
  engine->screen({}, "lobby", "0");
  // This answer holds no server time, so the click has to stay in the queue for now.
  run.step(500);
  EXPECT_THAT(servlets(), ElementsAre("GetGameConfig"));

  host.set("200 OK", R"({"time":5000000})");
  run.step(1000);
  EXPECT_THAT(servlets(), ElementsAre("GetGameConfig", "GetSrvTime", "Clicks"));
  const Value click = reports("Clicks").at(0);
  // Coordinates are rounded down, not towards zero: 10.7 becomes 10 and -0.5 becomes -1.
  EXPECT_EQ(click["XCoord"], Value("10"));
  EXPECT_EQ(click["YCoord"], Value("-1"));
  // The click was made before the server time was known, yet it carries a time on the server's
  // clock.
  EXPECT_GE(click["EventTimeLong"].toNumber(), 5000000);
  EXPECT_EQ(click["UserID"], Value(HardwareIDGenerator::instance().getHardwareID()));

  engine->error("#1 and #2", "here\r\n  there", "lobby");
  engine->social("facebook", "1", "Login");
  run.step(2000);
  // Of the two reports only the error is sent, as the fourth request; the settings do not enable
  // social reports.
  EXPECT_EQ(servlets().size(), 4);
  // Only the leading # is dropped, the later one stays. In the stack trace a line break with its
  // spaces becomes one space.
  EXPECT_EQ(reports("Errors").at(0)["ErrorDecriptios"], Value("1 and #2"));
  EXPECT_EQ(reports("Errors").at(0)["StackTrace"], Value("here there"));
}

TEST_F(AnalyticsTest, ReportsEverythingWithoutSettings) {
  host.set("500 Broken", "");
  const auto engine = make<Zorva>(host.address());
  engine->init("TOKEN");
  engine->application({"AppStart", "", "1", "", "", "1", "1200", "800", "1280", "800"});
  run.step(500);
  // The settings are asked for three times before the engine goes on without them.
  EXPECT_THAT(servlets(), ElementsAre("GetGameConfig", "GetGameConfig", "GetGameConfig"));
  // The requests for the service's clock become rarer.
  run.step(600'000);
  EXPECT_LT(servlets().size(), 40);
  host.set("200 OK", R"({"time":1})");
  // The waits between clock requests have grown by now, so the next one needs time to come and
  // find the answer.
  run.step(300'000);
  EXPECT_EQ(reports("Applications").at(0)["HardwareID"], reports("Applications").at(0)["UserID"]);
  // The ninth value given to application, the text "1280", arrives as a number.
  EXPECT_EQ(reports("DeviceInfo").at(0)["DeviceWidth"], Value(1280));
}

// A host that does not answer is tried three times, each until the time-out.
TEST_F(AnalyticsTest, AFailedRequestIsTriedThreeTimes) {
  for (const bool silent : {false, true}) {
    host.set("404 Not Found", "");
    // With an empty answer the host stays silent, so only the time-out of 1000 ms can end a try.
    if (silent) host.answer.clear();
    const auto loader = make<URLTimeoutLoader>(host.address("/x?Token=secret"), 1000, 3);
    QStringList lines;
    QList<int> statuses;
    int exhausted = 0;
    loader->addEventListener("status", platform::callback([&](const platform::StatusEvent& event) {
                               statuses += event.status;
                             }));
    loader->setPrintout([&](const QString& line) { lines += line; });
    loader->load({}, platform::callback([&] { ++exhausted; }));
    run.step(2500);
    // Three silent tries take 3000 ms, so after 2500 ms the last is still running. A 404 ends its
    // try at once, and all three are already used up.
    EXPECT_EQ(exhausted, silent ? 0 : 1);
    run.step(2500);
    EXPECT_EQ(exhausted, 1);
    EXPECT_EQ(lines.filter("Loading::").size(), 3);
    EXPECT_EQ(lines.filter("Error Loading").size(), 3);
    // The token in the address must not get into the printed lines.
    EXPECT_THAT(lines.filter("secret"), IsEmpty());
    EXPECT_EQ(statuses, silent ? QList<int>() : QList<int>({404, 404, 404}));
  }
  // An empty address and a zero time-out are refused with an exception.
  EXPECT_THROW(make<URLTimeoutLoader>("")->load(), platform::Error);
  EXPECT_THROW(make<URLTimeoutLoader>("x", 0)->load(), platform::Error);
}

TEST_F(AnalyticsTest, ABatchIsSentWhenFullOrDue) {
  host.set("200 OK", "");
  struct Case {
    double time;
    int size;
    int requestsAtOnce;
    int requestsInTheEnd;
  };
  // With a size of 1 each report goes alone, and so it does with a time of 20, although ten would
  // fit. With a size of 3, three reports leave at once and the fourth waits until the 1000 ms have
  // passed.
  for (const Case& batch : {Case{1000, 1, 4, 4}, {20, 10, 4, 4}, {1000, 3, 1, 2}}) {
    host.asked.clear();
    const auto loader =
        make<URLBatchLoader>(host.address("/Clicks"), "T", nullptr, batch.time, batch.size);
    for (int i = 0; i < 4; ++i) loader->submit(Value::object({{"n", i}}));
    run.step(500);
    EXPECT_EQ(servlets().size(), batch.requestsAtOnce);
    run.step(3000);
    EXPECT_EQ(servlets().size(), batch.requestsInTheEnd);
    // The report submitted last also ends the last request, whatever the batching.
    EXPECT_EQ(reports("Clicks").items().last()["n"], Value(3));
  }
}

// Reports never contain the id that opens a guest's account.
TEST_F(AnalyticsTest, TheHardwareIdIsNotTheGuestId) {
  class Device : public platform::DeviceParameters {
   public:
    bool isSupported() const override { return true; }
    Value call(const QString&, const QString& name, const QList<Value>&) override {
      return name == "getDeviceParams" ? Value::object({{"deviceUniqueID", id}}) : Value();
    }
    QString id;
  };
  const auto device = make<Device>();
  run.services().deviceParameters = device;
  const auto engine = make<Zorva>(host.address());
  engine->init("TOKEN");
  Analytics::setBrisloAnalytics(engine);
  // Now the device reports the same id as the identity service, and the generator has to come up
  // with another one.
  device->id = run.services().deviceIdentity->id();
  const QString found = HardwareIDGenerator().getHardwareID();
  EXPECT_FALSE(found.isEmpty());
  EXPECT_NE(found, device->id);
  device->id = "own";
  // The id found first is stored, so a new generator returns it even though the device reports
  // something else.
  EXPECT_EQ(HardwareIDGenerator().getHardwareID(), found);
  // An emptied store makes the generator ask the device again, and "own" is accepted because it is
  // not the guest's id.
  platform::Store::open("BRISLO_HARDWARE_ID_SHARED_OBJECT_LOC")->data().set("guid", "");
  EXPECT_EQ(HardwareIDGenerator().getHardwareID(), "own");
}

TEST_F(AnalyticsTest, ReportsScreensWithTimeOnThePreviousOne) {
  kit::log::DebugLogger::CACHE_LOG() = true;
  ScreenProxyReporter& reporter = ScreenProxyReporter::instance();
  // Time before the first screen is not counted: its report says 0 seconds and no source.
  run.step(5000);
  reporter.reportScreen("loading");
  // Times are rounded to whole seconds: 2500 ms on "loading" are reported as 3, and 2400 ms on
  // "lobby" as 2.
  run.step(2500);
  reporter.reportScreen("lobby");
  run.step(2400);
  // Going back is reported like a visit to "loading" from "lobby", and it makes "loading" the
  // source of the next report.
  reporter.reportBackToPrevScreen();
  reporter.reportScreen("table");
  const std::string log = kit::log::DebugLogger::extractCurrentLog().toStdString();
  EXPECT_THAT(log, HasSubstr("TargetScreenID:loading, SourceScreenID:null, SourceVisitTimeSecs:0"));
  EXPECT_THAT(log,
              HasSubstr("TargetScreenID:lobby, SourceScreenID:loading, SourceVisitTimeSecs:3"));
  EXPECT_THAT(log,
              HasSubstr("TargetScreenID:loading, SourceScreenID:lobby, SourceVisitTimeSecs:2"));
  EXPECT_THAT(log, HasSubstr("TargetScreenID:table, SourceScreenID:loading"));
}

TEST_F(AnalyticsTest, ReportsAButtonClickOnce) {
  EXPECT_THROW(ButtonProxyReporter::applyAnalyticsOnClick(nullptr, "x", ""), platform::Error);
  const auto button = box(10, 10);
  EXPECT_THROW(ButtonProxyReporter::applyAnalyticsOnClick(button, "", ""), platform::Error);
  kit::log::DebugLogger::CACHE_LOG() = true;
  stage.addChild(button);
  ButtonProxyReporter::applyAnalyticsOnClick(button, "buy", "shop");
  stage.pointerDown({5, 5});
  stage.pointerUp({5, 5});
  // A press and its release together count as one click.
  EXPECT_EQ(kit::log::DebugLogger::extractCurrentLog().count("ButtonID:buy"), 1);
}
