#pragma once

#include "kit/guiModule/screens/ITransition.h"

namespace kit::guiModule::screens {

// What becomes of a screen, and of the one before it.
struct ScreenType {
  // Over a veil; the screen below stays, and is the current one again after `clearPopup`.
  inline static const QString POPUP = QStringLiteral("POPUP");
  // In place of the one before, which is cleared.
  inline static const QString SCREEN = QStringLiteral("SCREEN");
  // Above popups, in place of the message before.
  inline static const QString MESSAGE = QStringLiteral("MESSAGE");
};

// What a screen manager asks of its screens.
class IGameScreen {
 public:
  virtual ~IGameScreen() = default;
  // Builds the screen, once, before it is first shown.
  virtual void init() = 0;
  // Each time before it is shown.
  virtual void reset() = 0;
  // When another SCREEN takes its place.
  virtual void clear() = 0;
  virtual void destroy() = 0;
  virtual QString type() const = 0;
  virtual platform::Ref<ITransition> transition() const = 0;
};

}  // namespace kit::guiModule::screens
