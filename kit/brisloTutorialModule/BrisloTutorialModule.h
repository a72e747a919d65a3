#pragma once

#include "platform/Callback.h"
#include "platform/Stage.h"
#include "platform/Xml.h"

namespace kit::brisloTutorialModule {

// Lessons that lead the player through the application, section by section: each says something in
// a window, marks one of the framework's elements and waits for the player. Meanwhile the
// framework's buttons only do what the lesson asks for.
class BrisloTutorialModule {
 public:
  static bool IsInitiated();
  // Raises before the module has started.
  static void validateInitialization();
  // Reads the module's section of the settings file, which may be empty.
  static void init(platform::Stage* stageRef, const platform::Callback& onCompleteSetup,
                   const platform::Xml& settingsXML = {});

  // Takes an address or a document. The first one counts for the run: a later start plays it again
  // from the beginning. At the end the window still stands, for `TutorialWindow::FinishTutorial`.
  static void startTutorial(const QString& tutorialXMLLocation,
                            const platform::Callback& onCompleteTutorial,
                            const platform::Xml& xml = {});
  static void quitTutorials();

  // For "{key}" in texts / for the hooks that sections name. Before or after the start.
  static void submitTextVariables(const QString& key, const QString& value);
  static void submitFunctionDefinition(const QString& key, const platform::Callback& func);
};

}  // namespace kit::brisloTutorialModule
