#pragma once

#include <QString>

namespace der2::tutorial {

struct TutorialNotifications {
  // {"tutorialId"}: leads through that part of the script. Without one, ends what runs.
  inline static const QString SHOW_TUTORIAL_ONCE = QStringLiteral("showTutorialOnce");
  inline static const QString SHOW_TUTORIAL = QStringLiteral("showTutorial");
  // {"name", "callback"}: what the script's `call` runs.
  inline static const QString REGISTER_CALLBACK = QStringLiteral("registerCallback");
  inline static const QString WAIT_FOR_NOTIFICATION = QStringLiteral("tutorialWaitForNotification");
  // The player has skipped the rest.
  inline static const QString EXIT_TUTORIAL = QStringLiteral("exitTutorial");
  inline static const QString TUTORIAL_COMPLETED = QStringLiteral("tutorialCompleted");
};

}  // namespace der2::tutorial
