/*
 * Starts and ends the playing of lessons, and leaves their course to the parser. `init` keeps the
 * stage, reads the settings and then marks the module as initiated. `startTutorial` puts the
 * source of the lessons into the shared settings and hands the parser two callbacks: one that
 * shows the window and activates a lesson, and the caller's own. `quitTutorials` gives the mouse
 * back, disposes of the settings and stops the parser.
 */
#include "kit/brisloTutorialModule/BrisloTutorialModule.h"

#include "kit/brisloTutorialModule/Reports.h"
#include "kit/brisloTutorialModule/TutorialParser.h"
#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/brisloTutorialModule/TutorialWindow.h"
#include "kit/brisloTutorialModule/XMLParser.h"
#include "kit/log/LoggerFactory.h"
#include "platform/PerRun.h"

namespace kit::brisloTutorialModule {

using platform::callback;
using platform::Callback;
using platform::Xml;

namespace {

const QString kClass = QStringLiteral("BrisloTutorialModule");

log::Logger& logger() { return log::LoggerFactory::fromClass<BrisloTutorialModule>(); }

bool& initiated() {
  static platform::PerRun<bool> flag;
  return *flag;
}

// Handed to the parser's `init` as a callback. The window is on its layer before the lesson is
// activated, and `quitTutorials` lifts the mouse lock set here.
void startTutorials() {
  TutorialSettings::setEnableMouse(false);
  TutorialSettings::TutorialWindowLayer().addChild(&TutorialWindow::Instance());
  TutorialParser::Instance().activateNextLesson();
}

}  // namespace

bool BrisloTutorialModule::IsInitiated() { return initiated(); }

void BrisloTutorialModule::validateInitialization() {
  if (IsInitiated()) return;
  logger().exception(
      "TutorialModule was not initialized! it will not work currectly. \nTo initiate - invoke "
      "BrisloGuiModule.init(stage, onComplete, 'settingsXmlLocation/settings.xml');\n",
      kClass);
}

void BrisloTutorialModule::init(platform::Stage* stageRef, const Callback& onCompleteSetup,
                                const Xml& settingsXML) {
  // Both checks come before the first write, so a refused call leaves the settings and the flag as
  // they were.
  if (!stageRef) {
    logger().exception("stage reference was null. Brislo must have a stage reference!", kClass);
  }
  if (!onCompleteSetup) {
    logger().exception(
        "onComplete method is null. Brislo must have a on complete method reference!", kClass);
  }
  TutorialSettings::get().STAGE_REF = stageRef;
  // The lambda holds its own copy of the callback, as it may outlive this call. It sets the flag
  // first, so that the callback already sees the module as initiated.
  XMLParser::ParseXML(settingsXML, callback([onCompleteSetup] {
                        initiated() = true;
                        onCompleteSetup();
                      }));
}

void BrisloTutorialModule::startTutorial(const QString& tutorialXMLLocation,
                                         const Callback& onCompleteTutorial, const Xml& xml) {
  // A default `Xml` has no name, which stands for "no document". Giving both sources throws, and
  // so does giving neither.
  const bool hasDocument = !xml.name().isEmpty();
  if (tutorialXMLLocation.isEmpty() && !hasDocument) {
    logger().exception("tutorialXMLLocation or XML object must be provided!", kClass);
  }
  if (!tutorialXMLLocation.isEmpty() && hasDocument) {
    logger().exception(
        "Specify either tutorialXMLLocation or XML object in the "
        "'BrisloTutorialModule.startTutorial()' method",
        kClass);
  }
  // Both are written, so that the source of an earlier call does not remain beside the new one.
  TutorialSettings::get().TUTORIALS_XML_URL = tutorialXMLLocation;
  TutorialSettings::get().TUTORIALS_XML = xml;
  report(AnalyticsEnum::TUT_START);
  TutorialParser::Instance().init(callback(&startTutorials), onCompleteTutorial);
}

void BrisloTutorialModule::quitTutorials() {
  TutorialParser& parser = TutorialParser::Instance();
  // Reported before `quit`, while the parser can still tell which lesson and section are current.
  report(AnalyticsEnum::TUT_QUIT, parser.concurrentInfo(), parser.concurrentLessonID(),
         parser.concurrentSectionID());
  TutorialSettings::setEnableMouse(true);
  TutorialSettings::DISPOSE();
  parser.quit();
}

void BrisloTutorialModule::submitTextVariables(const QString& key, const QString& value) {
  TutorialParser::Instance().submitTextVariables(key, value);
}
void BrisloTutorialModule::submitFunctionDefinition(const QString& key, const Callback& func) {
  TutorialParser::Instance().submitFunctionDefinition(key, func);
}

}  // namespace kit::brisloTutorialModule
