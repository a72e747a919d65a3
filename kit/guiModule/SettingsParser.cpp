#include "kit/guiModule/SettingsParser.h"

#include "kit/analyticsSolutions/GoogleAnalytics.h"
#include "kit/analyticsSolutions/Identity.h"
#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/SettingReaders.h"
#include "kit/guiModule/gui/stageEvents/DraggingParsers.h"
#include "kit/guiModule/gui/toolTip/TooltipFactory.h"
#include "kit/guiModule/streamingData/ImageDownloader.h"
#include "kit/utils/MemoryTracker.h"
#include "platform/Runtime.h"

namespace kit::guiModule {

using analyticsSolutions::Analytics;
using platform::Xml;

namespace {

const QHash<QString, SettingReader<Settings>>& readers() {
  using S = Settings;
  static const QHash<QString, SettingReader<Settings>> table{
      {"enableToolTips", settingReader<&S::ENABLE_TOOL_TIPS, readTrueOnly>()},
      {"autoScale_x_y_positions", settingReader<&S::AUTOSCALE_XY, readFalseOnly>()},
      {"autoScaleComponnentsDimentions",
       settingReader<&S::AUTOSCALE_COMPONENTS_DIMENTIONS, readFalseOnly>()},
      {"screenTransitionTime", settingReader<&S::TRANSITION_TIME, readTime>()},
      {"GoogleAnalyticsDebugMode", settingReader<&S::GOOGLE_ANALYTICS_DEBUG, readFalseOnly>()},
      {"googleAnalyticsOn", settingReader<&S::GOOGLE_ANALYTICS_ON, readFalseOnly>()},
      {"keepTrackOfButtons", settingReader<&S::GOOGLE_ANALYTICS_TRACK_BUTTONS, readFalseOnly>()},
      {"googleAnalyticsID", settingReader<&S::GOOGLE_ANALYTICS_ID, readText>()},
      {"brisloAnalyticsID", settingReader<&S::BRISLO_ANALYTICS_ID, readText>()},
      {"brisloAnalyticsOn", settingReader<&S::BRISLO_ANALYTICS_ON, readTrueOnly>()},
      {"brisloAnalyticsDebug", settingReader<&S::BRISLO_ANALYTICS_DEBUG, readTrueOnly>()},
      {"toolTipsDelayInMillisecs", settingReader<&S::TOOLTIPS_DELAY, readInteger>()},
      {"stageTargetWidth", settingReader<&S::STAGE_TARGET_WIDTH, readInteger>()},
      {"stageTargetHeight", settingReader<&S::STAGE_TARGET_HEIGHT, readInteger>()},
      {"defFontName", settingReader<&S::TEXT_FONT, readText>()},
      {"defFontSize", settingReader<&S::TEXT_SIZE, readInteger>()},
      {"defFontColor", settingReader<&S::TEXT_COLOR, readInteger>()},
      {"keepTrackOfComponnents", settingReader<&S::KEEP_TRACK_OF_COMPONNENTS, readTrueOnly>()},
      {"useMemoryTracker", settingReader<&S::USE_MEMORY_TRACKER, readTrueOnly>()},
      {"useSmoothing", settingReader<&S::USE_SMOOTHING, readTrueOnly>()},
      {"scrollMinTweenTime", settingReader<&S::SCROLLLIST_MIN_TWEEN_TIME, readReal>()},
      {"scrollMaxTweenTime", settingReader<&S::SCROLLLIST_MAX_TWEEN_TIME, readReal>()},
      {"scrollbarBarColor", settingReader<&S::SCROLLBAR_BAR_COLOR, readInteger>()},
      {"scrollbarShadowColor", settingReader<&S::SCROLLBAR_SHADOW_COLOR, readInteger>()},
      {"scrollbarOutlineColor", settingReader<&S::SCROLLBAR_OUTLINE_COLOR, readInteger>()},
      {"scrollbarOutlineInnerColor",
       settingReader<&S::SCROLLBAR_OUTLINE_INNER_COLOR, readInteger>()},
      {"scrollbarBarAlpha", settingReader<&S::SCROLLBAR_BAR_ALPHA, readReal>()},
      {"scrollbarShadowAlpha", settingReader<&S::SCROLLBAR_SHADOW_ALPHA, readReal>()},
      {"scrollbarOutlineInnerAlpha", settingReader<&S::SCROLLBAR_OUTLINE_INNER_ALPHA, readReal>()},
      {"comboBoxTextSize", settingReader<&S::COMBOBOX_TEXT_SIZE, readInteger>()},
      {"comboBoxTextColor", settingReader<&S::COMBOBOX_TEXT_COLOR, readInteger>()},
      {"comboBoxTextFont", settingReader<&S::COMBOBOX_TEXT_FONT, readText>()},
      {"comboBoxTextFillColor", settingReader<&S::COMBOBOX_TEXT_FILL_COLOR, readInteger>()},
      {"comboBoxTextFillAlpha", settingReader<&S::COMBOBOX_TEXT_FILL_ALPHA, readReal>()},
      {"comboBoxFillColor", settingReader<&S::COMBOBOX_FILL_COLOR, readInteger>()},
      {"comboBoxArrowColor", settingReader<&S::COMBOBOX_ARROW_COLOR, readInteger>()},
      // Settings of `TooltipFactory`.
      {"toolTipsFontName",
       [](S&, const QString& v) { return readText(gui::TooltipFactory::style().TEXT_FONT, v); }},
      {"toolTipsFontSize",
       [](S&, const QString& v) { return readInteger(gui::TooltipFactory::style().TEXT_SIZE, v); }},
      {"toolTipsFontColor",
       [](S&, const QString& v) {
         return readInteger(gui::TooltipFactory::style().TEXT_COLOR, v);
       }},
      {"toolTipsBackgroundColor",
       [](S&, const QString& v) {
         return readInteger(gui::TooltipFactory::style().TOOLTIP_BG_COLOR, v);
       }},
      {"maxImagesDownloadedSimultaniously", [](S&, const QString& v) {
         const int most = platform::toInt(platform::parseNumber(v));
         streamingData::ImageDownloader::defineMaxSimultaniousDownloads(most);
         return QString::number(most);
       }}};
  return table;
}

// Reads a property that has several attributes instead of one value.
void readAttributes(const Xml& property, const QList<std::pair<QString, std::uint32_t*>>& fields) {
  for (const auto& [name, target] : fields) {
    BrisloGuiModule::logger().info(name +
                                   " set to:" + readInteger(*target, property.attribute(name)));
  }
}

void readProperty(const Xml& property) {
  Settings& settings = GuiModuleSettings::get();
  const QString name = property.attribute(u"name");
  const QString value = property.attribute(u"value");
  if (name == "loggerTraceLevel") {
    BrisloGuiModule::logger().setTraceLevel(value);
    return BrisloGuiModule::logger().info("Logger.TraceLevel set to:" + value);
  }
  if (name == "loggerExceptionLevel") {
    BrisloGuiModule::logger().setExceptionLevel(value);
    return BrisloGuiModule::logger().info("Logger.ExceptionLevel set to:" + value);
  }
  if (name == "spriteSheets") {
    return readAttributes(property, {{"def_x_padding", &settings.SPRITE_ATLAS_DEF_X_PADDING},
                                     {"def_y_padding", &settings.SPRITE_ATLAS_DEF_Y_PADDING}});
  }
  if (name == "draggingProperties") {
    return readAttributes(
        property, {{"MOUSE_DELTA_MAX_FOR_CLICK", &settings.MOUSE_DELTA_MAX_FOR_CLICK},
                   {"MOUSE_DELTA_X_MIN_FOR_SIDE_DRAG", &settings.MOUSE_DELTA_X_MIN_FOR_SIDE_DRAG},
                   {"MOUSE_DELTA_Y_MAX_FOR_SIDE_DRAG", &settings.MOUSE_DELTA_Y_MAX_FOR_SIDE_DRAG}});
  }
  const auto reader = readers().constFind(name);
  if (reader == readers().constEnd()) {
    return BrisloGuiModule::logger().info("WARN: value in XML '" + name +
                                          "' undefined! ignoring it.");
  }
  const QString stored = (*reader)(settings, value);
  const bool secret = name == "googleAnalyticsID" || name == "brisloAnalyticsID";
  if (!secret) BrisloGuiModule::logger().info(name + " set to:" + stored);
}

void startWebAnalytics() {
  const Settings& settings = GuiModuleSettings::get();
  if (!settings.GOOGLE_ANALYTICS_ON || settings.GOOGLE_ANALYTICS_ID.isEmpty()) return;
  BrisloGuiModule::logger().info("Starting Google analytics");
  const auto engine = platform::make<analyticsSolutions::GoogleAnalytics>();
  engine->init(settings.GOOGLE_ANALYTICS_ID, GuiModuleSettings::STAGE_REF(),
               settings.GOOGLE_ANALYTICS_DEBUG);
  Analytics::setAnalyticsEngine(engine);
}

void startKitAnalytics(double factor) {
  const Settings& settings = GuiModuleSettings::get();
  if (!settings.BRISLO_ANALYTICS_ON || settings.BRISLO_ANALYTICS_ID.isEmpty()) return;
  const QString address = Analytics::engines().brisloAddress;
  if (address.isEmpty()) return;
  BrisloGuiModule::logger().info("Starting Brislo analytics");
  const auto engine = platform::make<analyticsSolutions::Zorva>(address);
  engine->init(settings.BRISLO_ANALYTICS_ID);
  Analytics::setBrisloAnalytics(engine);

  const QStringList facts{analyticsSolutions::AnalyticsEnum::APP_START,
                          analyticsSolutions::HardwareIDGenerator::instance().getHardwareID(),
                          BrisloGuiModule::version(),
                          platform::Runtime::current().services().native->osDescription(),
                          QString(),  // no browser
                          platform::toText(factor),
                          QString::number(settings.STAGE_TARGET_WIDTH),
                          QString::number(settings.STAGE_TARGET_HEIGHT),
                          QString::number(settings.STAGE_WIDTH),
                          QString::number(settings.STAGE_HEIGHT)};
  analyticsSolutions::FlowLogger::application(facts);
  engine->application(facts);
}

}  // namespace

void SettingsParser::SettingsParse(const Xml& section, const platform::Callback& onComplete) {
  if (section.name().isEmpty()) {
    onComplete();
    return;
  }
  const QString stars(44, u'*');
  BrisloGuiModule::logger().info(stars + " Started parsing GUI Module XML " + stars);
  for (const Xml& property : section.children()) readProperty(property);
  if (GuiModuleSettings::get().USE_MEMORY_TRACKER) {
    utils::MemoryTracker::setStage(GuiModuleSettings::STAGE_REF());
  }
  gui::DraggingParsers::init();
  BrisloGuiModule::logger().info("Parsing settings XML done.");
  BrisloGuiModule::logger().info("Setting up stage ratio and assets resize calculators");
  const double factor = recalculateScaling();
  BrisloGuiModule::logger().info("completed parsing settings. ready to use.");
  startWebAnalytics();
  startKitAnalytics(factor);
  onComplete();
}

double SettingsParser::recalculateScaling() {
  const Settings& settings = GuiModuleSettings::get();
  const double designWidth = settings.STAGE_TARGET_WIDTH;
  const double designHeight = settings.STAGE_TARGET_HEIGHT;
  const double width = settings.STAGE_WIDTH;
  const double height = settings.STAGE_HEIGHT;
  const bool fitsWidth = designWidth / designHeight > width / height;
  const double factor = fitsWidth ? width / designWidth : height / designHeight;
  GuiModuleSettings::setScalingFactor(factor);
  return factor;
}

}  // namespace kit::guiModule
