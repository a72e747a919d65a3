#pragma once

#include <QString>

namespace der2::tutorial {

struct TutorialNotifications {
  // Body: {"tutorialId"}. Both run the script's section "<id>_first" or, for a player who has
  // completed it before, "<id>_first_completed". Without an id, they end the current run.
  inline static const QString SHOW_TUTORIAL_ONCE = QStringLiteral("showTutorialOnce");
  inline static const QString SHOW_TUTORIAL = QStringLiteral("showTutorial");
  // Body: {"name", "callback"}. The script command `call` runs the callback.
  inline static const QString REGISTER_CALLBACK = QStringLiteral("registerCallback");
  inline static const QString WAIT_FOR_NOTIFICATION = QStringLiteral("tutorialWaitForNotification");
  // The player has skipped the rest of the tutorial.
  inline static const QString EXIT_TUTORIAL = QStringLiteral("exitTutorial");
  inline static const QString TUTORIAL_COMPLETED = QStringLiteral("tutorialCompleted");
};

}  // namespace der2::tutorial
