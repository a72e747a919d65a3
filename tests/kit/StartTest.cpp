#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/analyticsSolutions/Analytics.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/SettingsParser.h"
#include "kit/log/Logger.h"
#include "platform/net/Address.h"

using kit::analyticsSolutions::Analytics;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::ScalingFactors;
using kit::rireveVuredInitiator::Brislo;
using platform::callback;
using platform::make;

namespace {

class StartTest : public KitRun {
 protected:
  void SetUp() override {}
};

class Reports : public kit::analyticsSolutions::IBrisloAnalytics {
 public:
  void init(const QString&) override {}
  bool isReady() const override { return true; }
  void application(const QStringList&) override {}
  void error(const QString& description, const QString&, const QString&) override {
    errors += description;
  }
  void click(const QString&, const QString&, double, double, const QString&) override {}
  QStringList errors;
};

}  // namespace

TEST_F(StartTest, ReadsItsSettingsAndFitsTheDesign) {
  ASSERT_TRUE(startKit("settings.xml"));
  EXPECT_GT(platform::now(), 2400);  // the splash had its time
  EXPECT_EQ(stage.childCount(), 0);
  struct Case {
    int width, height;
    double factor;
    int of25;
  };
  for (const Case& screen :
       {Case{1200, 800, 1, 25}, {1920, 1080, 1.35, 33}, {800, 800, 2 / 3.0, 16}}) {
    GuiModuleSettings::get().STAGE_WIDTH = screen.width;
    GuiModuleSettings::get().STAGE_HEIGHT = screen.height;
    kit::guiModule::SettingsParser::recalculateScaling();
    EXPECT_DOUBLE_EQ(GuiModuleSettings::SCALING_FACTOR(), screen.factor);
    EXPECT_EQ(ScalingFactors::getScaleNum(25), screen.of25);
  }
}

// A file that is missing or not well-formed ends the start with one fatal line.
TEST_F(StartTest, WithoutSettingsItSaysSoAndStopsThere) {
  QStringList lines;
  kit::log::LoggerFactory::setGlobalPrintout([&](const QString& line) { lines += line; });
  EXPECT_FALSE(startKit("no such file.xml"));
  EXPECT_THAT(lines.join(u'\n').toStdString(),
              testing::HasSubstr("Error loading setting from xml"));
  lines.clear();
  EXPECT_FALSE(startKit("atlases/LoadingScreen_Atlas.png"));
  EXPECT_THAT(lines.join(u'\n').toStdString(),
              testing::HasSubstr("Error loading setting from xml"));
}

TEST_F(StartTest, AnUncaughtErrorIsReportedAndEndsTheRunASecondLater) {
  const auto root = make<platform::Container>();
  run.setDocument(root);
  const auto reports = make<Reports>();
  Analytics::setBrisloAnalytics(reports);
  Brislo::setupErrorReport(root.get());
  platform::after(10, callback([] { throw platform::Error("lost the cards"); }));
  run.step(900);
  EXPECT_THAT(reports->errors, testing::ElementsAre("Error lost the cards "));
  EXPECT_FALSE(run.isExiting());
  run.step(200);
  EXPECT_TRUE(run.isExiting());
}
