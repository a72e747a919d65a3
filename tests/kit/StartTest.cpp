/*
 * Starts the kit from a settings file and checks what the start leaves behind: scaling, the error
 * path, orientation, background, key handling and the debug console. Unlike its base, the fixture
 * starts nothing by itself, so a test can first change the stage, the debug mode or the log
 * output. Settings, analytics and behaviour are reached through static functions. A changed stage
 * size takes effect on the scaling only after it has been calculated again.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/analyticsSolutions/Analytics.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/SettingsParser.h"
#include "kit/guiModule/gui/GuiElement.h"
#include "kit/log/LoggerFactory.h"
#include "platform/net/Address.h"

using kit::analyticsSolutions::Analytics;
using kit::guiModule::BrisloGuiModule;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::ScalingFactors;
using kit::guiModule::appCheif::AppChiefConfig;
using kit::rireveVuredInitiator::Brislo;
using platform::callback;
using platform::make;

namespace {

class StartTest : public KitRun {
 protected:
  // Replaces the base class's setup with nothing. Each test calls startKit itself, or checks what
  // happens without it.
  void SetUp() override {}
};

// Keeps the descriptions of reported errors in memory, where a test can compare them.
class Reports : public kit::analyticsSolutions::Zorva {
 public:
  Reports() : Zorva("http://127.0.0.1:1/") { init("TOKEN"); }
  void error(const QString& description, const QString&, const QString&) override {
    errors += description;
  }
  QStringList errors;
};

}  // namespace

TEST_F(StartTest, ReadsSettingsAndScalesTheDesign) {
  ASSERT_TRUE(startKit("settings.xml"));
  EXPECT_GT(platform::now(), 2400);  // the splash was shown for long enough
  EXPECT_EQ(stage.childCount(), 0);
  struct Case {
    int width, height;
    double factor;
    int of25;
  };
  // The design is 1200 by 800, and the smaller of the two ratios counts. For 1920 by 1080 these
  // are 1.6 and 1.35, so 25 becomes 33.75 and is cut to 33. For 800 by 800 they are 2/3 and 1,
  // which gives 16.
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
TEST_F(StartTest, StopsWithAnErrorWithoutSettings) {
  QStringList lines;
  kit::log::LoggerFactory::setGlobalPrintout([&](const QString& line) { lines += line; });
  EXPECT_FALSE(startKit("no such file.xml"));
  EXPECT_THAT(lines.join(u'\n').toStdString(),
              testing::HasSubstr("Error loading setting from xml"));
  lines.clear();
  // This file exists but holds a picture, so here the parsing fails and not the loading.
  EXPECT_FALSE(startKit("embedded/SP.png"));
  EXPECT_THAT(lines.join(u'\n').toStdString(),
              testing::HasSubstr("Error loading setting from xml"));
}

TEST_F(StartTest, AnUncaughtErrorIsReportedAndEndsTheRun) {
  const auto root = make<platform::Container>();
  run.setDocument(root);
  const auto reports = make<Reports>();
  Analytics::setBrisloAnalytics(reports);
  // The report goes to the analytics object set just before.
  Brislo::setupErrorReport(root.get());
  platform::after(10, callback([] { throw platform::Error("lost the cards"); }));
  run.step(900);
  EXPECT_THAT(reports->errors, testing::ElementsAre("Error lost the cards "));
  // The run goes on for about a second after the error at 10 ms. It is still alive at 900 ms and
  // is ending by 1100 ms.
  EXPECT_FALSE(run.isExiting());
  run.step(200);
  EXPECT_TRUE(run.isExiting());
}

TEST_F(StartTest, ParsesSettingValuesLeniently) {
  ASSERT_TRUE(startKit("settings.xml"));
  // The values are wrong on purpose in several ways. The parser must accept them all and still
  // call back.
  const platform::Xml section = platform::Xml::parse(R"(<guiSettings>
    <property name="enableToolTips" value="TRUE"/>
    <property name="keepTrackOfButtons" value="no"/>
    <property name="stageTargetWidth" value="1200.9"/>
    <property name="defFontColor" value="0xFF0000"/>
    <property name="toolTipsDelayInMillisecs" value="-1"/>
    <property name="scrollbarBarAlpha" value="letters"/>
    <property name="draggingProperties" MOUSE_DELTA_MAX_FOR_CLICK="40"/>
    <property name="googleAnalyticsID" value="secret-id"/>
    <property name="brisloAnalyticsDebugMode" value="false"/></guiSettings>)");
  QStringList lines;
  kit::log::LoggerFactory::setGlobalPrintout([&](const QString& line) { lines += line; });
  bool completed = false;
  kit::guiModule::SettingsParser::SettingsParse(section, callback([&] { completed = true; }));
  EXPECT_TRUE(completed);
  const kit::guiModule::Settings& settings = GuiModuleSettings::get();
  // Only some spellings count as a truth value: "TRUE" gives false here, and "no" does not switch
  // the tracking off.
  EXPECT_FALSE(settings.ENABLE_TOOL_TIPS);
  EXPECT_TRUE(settings.GOOGLE_ANALYTICS_TRACK_BUTTONS);
  // A fraction is cut off, so 1200.9 becomes 1200.
  EXPECT_EQ(settings.STAGE_TARGET_WIDTH, 1200u);
  EXPECT_EQ(settings.TEXT_COLOR, 0xff0000u);
  // The field is unsigned with 32 bits, so -1 wraps round to its largest value.
  EXPECT_EQ(settings.TOOLTIPS_DELAY, 4294967295u);
  EXPECT_TRUE(std::isnan(settings.SCROLLBAR_BAR_ALPHA));
  // This setting is read from an attribute with the name of the field, not from "value". The next
  // one has no attribute in the element and is 0.
  EXPECT_EQ(settings.MOUSE_DELTA_MAX_FOR_CLICK, 40u);
  EXPECT_EQ(settings.MOUSE_DELTA_X_MIN_FOR_SIDE_DRAG, 0u);
  const std::string log = lines.join(u'\n').toStdString();
  // Numbers are logged in decimal form: 0xFF0000 is 255 * 65536 = 16711680.
  EXPECT_THAT(log, testing::HasSubstr("defFontColor set to:16711680"));
  EXPECT_THAT(log, testing::HasSubstr("'brisloAnalyticsDebugMode' undefined! ignoring it."));
  // The log must not contain the value of the analytics id.
  EXPECT_THAT(log, testing::Not(testing::HasSubstr("secret-id")));
}

TEST_F(StartTest, EnforcesLandscapeOrientation) {
  // Elements cannot be made before the kit has started.
  EXPECT_THROW(make<kit::guiModule::gui::GuiElement>(), platform::Error);
  stage.resize(800, 1280);
  ASSERT_TRUE(startKit("settings.xml"));
  // On the upright stage the width decides, since 800 / 1200 is less than 1280 / 800.
  EXPECT_DOUBLE_EQ(GuiModuleSettings::SCALING_FACTOR(), 800 / 1200.0);
  BrisloGuiModule::enforceOrientation(BrisloGuiModule::ORIENTATION_LANDSCAPE);
  // Landscape swaps the two sides. At 1280 by 800 the ratios are 1.07 and 1, so the height decides
  // now.
  EXPECT_EQ(GuiModuleSettings::get().STAGE_WIDTH, 1280u);
  EXPECT_DOUBLE_EQ(GuiModuleSettings::SCALING_FACTOR(), 1);
  EXPECT_THROW(BrisloGuiModule::enforceOrientation("diagonal"), platform::Error);
}

TEST_F(StartTest, TheBackgroundCoversTheStageBehindEverything) {
  ASSERT_TRUE(startKit("settings.xml"));
  stage.addChild(box(10, 10));
  BrisloGuiModule::setBackgroundImage(box(100, 100));
  // The background goes to the bottom although the box was added first.
  const auto background = stage.childAt(0);
  EXPECT_EQ(background->width(), 1200);
  // To cover a width of 1200, the square grows to 1200 by 1200. It is centred on a height of 800,
  // which gives (800 - 1200) / 2 = -200.
  EXPECT_EQ(background->y(), -200);
  BrisloGuiModule::disableBackground();
  // Switching the background off twice does no harm and leaves the box in place.
  BrisloGuiModule::disableBackground();
  EXPECT_EQ(stage.childCount(), 1);
}

// The device's back key, with a veto and without.
TEST_F(StartTest, TheApplicationMayHandleTheBackKey) {
  ASSERT_TRUE(startKit("settings.xml"));
  int presses = 0;
  bool allowed = true;
  AppChiefConfig policy;
  // True means that the key was left to the platform, and false that the application took it.
  EXPECT_TRUE(stage.keyDown(platform::keys::kBack));
  policy.onBack = callback([&] { ++presses; });
  // Asked at each press of the back key. When it returns false, onBack is not called, but the key
  // still counts as taken.
  policy.onBackException = callback([&] { return allowed; });
  Brislo::configAppBehaviour(policy);
  EXPECT_FALSE(stage.keyDown(platform::keys::kBack));
  allowed = false;
  EXPECT_FALSE(stage.keyDown(platform::keys::kBack));
  EXPECT_TRUE(stage.keyDown(platform::keys::kEnter));
  EXPECT_EQ(presses, 1);
  // Clears both callbacks, so the back key goes to the platform again.
  policy = {};
  policy.onDeactivateBehaviour = AppChiefConfig::APP_CLOSE;
  Brislo::configAppBehaviour(policy);
  EXPECT_TRUE(stage.keyDown(platform::keys::kBack));
  stage.deactivate();
  EXPECT_TRUE(run.isExiting());
}

TEST_F(StartTest, TheConsoleStaysOnTopAndWithinTheStage) {
  Brislo::setDebug(true);
  ASSERT_TRUE(startKit("settings.xml"));
  const auto console = stage.childAt(0);
  stage.addChild(box(10, 10));
  // The console moves above the new child at once, without a time step.
  EXPECT_EQ(stage.childAt(1), console);
  for (int i = 0; i < 100; ++i) Brislo::debugPrint("line");
  // A hundred lines would not fit, so the console has to limit its height.
  EXPECT_LE(console->height(), stage.height());
  Brislo::setDebug(false);
  EXPECT_EQ(stage.childCount(), 1);
}
