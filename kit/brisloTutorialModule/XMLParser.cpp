/*
 * Turns the children of a settings element into fields of the shared TutorialSettings. Each child
 * gives a name and a value: two logger names are handled first, and the others are looked up in a
 * fixed table, whose row parses the value, stores it and returns a text for the log. A name
 * outside the table is skipped without a log line. The completion callback runs at the end, even
 * if nothing was read.
 */
#include "kit/brisloTutorialModule/XMLParser.h"

#include <QHash>

#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/guiModule/SettingReaders.h"
#include "kit/log/LoggerFactory.h"

namespace kit::brisloTutorialModule {

using namespace guiModule;
using platform::Xml;

namespace {

using Fields = TutorialSettings::Fields;

log::Logger& logger() { return log::LoggerFactory::fromClass<XMLParser>(); }

// Stores only 1, 2 or 3: "3" and "2" are taken as they are, and everything else, such as "7" or an
// empty text, becomes 1. The returned text is the value as written, so "7" is logged as 7 although
// the field holds 1.
QString readQuality(std::uint32_t& field, const QString& value) {
  field = value == "3" ? 3 : value == "2" ? 2 : 1;
  return value;
}

struct Row {
  // Parses the text, writes the result into the settings and returns what the log shows unless
  // `asWritten` is set.
  SettingReader<Fields> read;
  // The setting's name in the log, if it differs.
  QString label = {};
  // Whether the log shows the value as written in the file, not as parsed.
  bool asWritten = false;
};

const QHash<QString, Row>& rows() {
  using F = Fields;
  // Static, so that each call returns the same table. `readProperty` compares iterators from two
  // separate calls, which is valid only within one container. Names match exactly, including case
  // and the odd spellings, so changing a key here breaks existing settings files.
  static const QHash<QString, Row> table{
      {"fontName", {settingReader<&F::TEXT_FONT, readText>(), "Default font"}},
      {"fontSize", {settingReader<&F::TEXT_SIZE, readInteger>(), "Default font size", true}},
      {"fontColor", {settingReader<&F::TEXT_COLOR, readInteger>(), "Default font color", true}},
      {"tutorialWindowAsset", {settingReader<&F::TUTORIAL_WINDOW_ASSET, readText>()}},
      {"enableQuitTutorial", {settingReader<&F::ENABLE_QUIT_TUTORIAL, readTrueOnly>()}},
      {"tutorialWindowCloseAsset", {settingReader<&F::TUTORIAL_WINDOW_CLOSE_ASSET, readText>()}},
      {"tutorialCursorAsset", {settingReader<&F::TUTORIAL_CURSOR_ASSET, readText>()}},
      {"tutorialWindowOKButtonAsset",
       {settingReader<&F::TUTORIAL_WINDOW_OK_BTN_ASSET, readText>()}},
      {"tutorialSpriteAtlasName", {settingReader<&F::TUTORIAL_SPRITE_ATLAS_NAME, readText>()}},
      {"glowColor", {settingReader<&F::GLOW_COLOR, readInteger>(), "Glow color", true}},
      {"glowQuality", {settingReader<&F::GLOW_QUALITY, readQuality>(), "Glow quality"}},
      {"enableAudio", {settingReader<&F::MUSIC_ON, readTrueOnly>(), "Use sound FX", true}},
      {"typeText",
       {settingReader<&F::USE_TYPE_WRITER_EFFECT, readFalseOnly>(), "Use typewriter FX", true}},
      {"windowWidth", {settingReader<&F::WINDOW_WIDTH, readInteger>()}},
      {"windowHeight", {settingReader<&F::WINDOW_HEIGHT, readInteger>()}},
      {"windowCornerRadious", {settingReader<&F::WINDOW_ROUND_RADIOUS, readInteger>()}},
      {"windowColor", {settingReader<&F::WINDOW_COLOR, readInteger>()}},
      {"windowOutlineColor", {settingReader<&F::WINDOW_OUTLINE_COLOR, readInteger>()}},
      {"windowOutlineThickness", {settingReader<&F::WINDOW_OUTLINE_THICKNESS, readInteger>()}},
      {"windowButtonOutlineColor", {settingReader<&F::BUTTON_OUTLINE_COLOR, readInteger>()}},
      {"closeAssetDisplaceX", {settingReader<&F::CLOSE_ASSET_X_DISPLACEMENT, readSigned>()}},
      {"closeAssetDisplaceY", {settingReader<&F::CLOSE_ASSET_Y_DISPLACEMENT, readSigned>()}}};
  return table;
}

void readProperty(const QString& name, const QString& value) {
  // The two logger levels change the logger itself and not a settings field, so they have no row
  // in the table.
  if (name == "loggerTraceLevel") {
    logger().setTraceLevel(value);
    return logger().info("Logger.TraceLevel set to:" + value);
  }
  if (name == "loggerExceptionLevel") {
    logger().setExceptionLevel(value);
    return logger().info("Logger.ExceptionLevel set to:" + value);
  }
  const auto row = rows().constFind(name);
  if (row == rows().constEnd()) return;
  // The value has to be read before the log line is built, because the line may show the returned
  // text. For "fontSize" with "12" the log says "Default font size set to:12", while a row without
  // a label, such as "windowWidth", is logged under its own name.
  const QString understood = row->read(TutorialSettings::get(), value);
  logger().info((row->label.isEmpty() ? name : row->label) +
                " set to:" + (row->asWritten ? value : understood));
}

}  // namespace

void XMLParser::ParseXML(const Xml& settings, const platform::Callback& onComplete) {
  if (!settings.name().isEmpty()) {
    const QString stars(44, u'*');
    logger().info(stars + " Started parsing Tutorial Module XML " + stars);
    // Children are read in the order of the file, so if a name occurs twice, the later value
    // stays.
    for (const Xml& property : settings.children()) {
      readProperty(property.attribute(u"name"), property.attribute(u"value"));
    }
    logger().info("Parsing settings XML done.");
    logger().info("Completed parsing tutorial module settings. ready to use.");
  }
  // Outside the condition, so the caller goes on with the existing settings when the section has
  // no name. The call happens before ParseXML returns.
  onComplete();
}

}  // namespace kit::brisloTutorialModule
