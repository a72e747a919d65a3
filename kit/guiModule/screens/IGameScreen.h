#pragma once

#include "kit/guiModule/screens/ITransition.h"

namespace kit::guiModule::screens {

// How a screen is shown, and what happens to the previous one.
struct ScreenType {
  // Above a veil. The screen below stays, and is the current one again after `clearPopup`.
  inline static const QString POPUP = QStringLiteral("POPUP");
  // Replaces the previous screen, which is cleared.
  inline static const QString SCREEN = QStringLiteral("SCREEN");
  // Above popups. Replaces the previous message.
  inline static const QString MESSAGE = QStringLiteral("MESSAGE");
};

// The functions of a screen that the screen manager calls.
class IGameScreen {
 public:
  virtual ~IGameScreen() = default;
  // Builds the screen, once, before it is first shown.
  virtual void init() = 0;
  // Called each time before the screen is shown.
  virtual void reset() = 0;
  // Called when another `SCREEN` replaces this one.
  virtual void clear() = 0;
  virtual void destroy() = 0;
  virtual QString type() const = 0;
  virtual platform::Ref<ITransition> transition() const = 0;
};

}  // namespace kit::guiModule::screens
