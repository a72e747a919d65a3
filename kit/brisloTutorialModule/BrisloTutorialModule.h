#pragma once

#include "platform/Callback.h"
#include "platform/Stage.h"
#include "platform/Xml.h"

namespace kit::brisloTutorialModule {

// Lessons that lead the player through the application. Each section of a lesson shows a text in a
// window, marks a GUI element and waits for the player. Meanwhile the framework's buttons ignore
// the player, and the lesson clicks them itself.
class BrisloTutorialModule {
 public:
  static bool IsInitiated();
  // Throws unless `IsInitiated`.
  static void validateInitialization();
  // Reads the module's section of the settings file, which may be empty.
  static void init(platform::Stage* stageRef, const platform::Callback& onCompleteSetup,
                   const platform::Xml& settingsXML = {});

  // Takes either a URL or a document. Later calls play the lessons of the first call again. After
  // the last lesson the window stays open until `TutorialWindow::FinishTutorial`.
  static void startTutorial(const QString& tutorialXMLLocation,
                            const platform::Callback& onCompleteTutorial,
                            const platform::Xml& xml = {});
  static void quitTutorials();

  // Set values for "{key}" in texts, and functions that sections call by name. Both can be set
  // before the lessons start.
  static void submitTextVariables(const QString& key, const QString& value);
  static void submitFunctionDefinition(const QString& key, const platform::Callback& func);
};

}  // namespace kit::brisloTutorialModule
