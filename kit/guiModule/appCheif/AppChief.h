#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/InputEvents.h"
#include "platform/Stage.h"

namespace kit::guiModule::appCheif {

// What the device's back key and a deactivation do.
struct AppChiefConfig {
  inline static const QString SCREEN_MANAGER = QStringLiteral("screenmanager");
  inline static const QString APP_CLOSE = QStringLiteral("appclose");
  inline static const QString IGNORE = QStringLiteral("ignore");

  QString onBackBehaviour = IGNORE;
  QString onDeactivateBehaviour = IGNORE;
  platform::Callback onDeactivate = {};
  platform::Callback onBack = {};
  // Vetoes: one that gives false stops the behaviour and the callback.
  platform::Callback onDeactivateException = {};
  platform::Callback onBackException = {};
};

class AppChief : public platform::Object, public gui::IDestroyable {
 public:
  static AppChief& instance();

  AppChief();
  void config(const AppChiefConfig& config = {});
  void destroy() override;

  // Steps the kit's screen manager back, where there is one.
  static platform::Callback& screenManagerBack();

 private:
  void onKeyDown(platform::KeyEvent& event);
  void onDeactivate();

  platform::Weak<platform::Stage> stage_;
  AppChiefConfig config_;
};

}  // namespace kit::guiModule::appCheif
