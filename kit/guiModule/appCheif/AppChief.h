#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/InputEvents.h"
#include "platform/Stage.h"

namespace kit::guiModule::appCheif {

// What the device's back key and the application's deactivation do.
struct AppChiefConfig {
  inline static const QString SCREEN_MANAGER = QStringLiteral("screenmanager");
  inline static const QString APP_CLOSE = QStringLiteral("appclose");
  inline static const QString IGNORE = QStringLiteral("ignore");

  QString onBackBehaviour = IGNORE;
  QString onDeactivateBehaviour = IGNORE;
  platform::Callback onDeactivate = {};
  platform::Callback onBack = {};
  // Vetoes: returning false prevents both the behaviour and the callback.
  platform::Callback onDeactivateException = {};
  platform::Callback onBackException = {};
};

class AppChief : public platform::Object, public gui::IDestroyable {
 public:
  static AppChief& instance();

  AppChief();
  void config(const AppChiefConfig& config = {});
  void destroy() override;

  // Goes back in the kit's screen manager. Set by the optional modules.
  static platform::Callback& screenManagerBack();

 private:
  void onKeyDown(platform::KeyEvent& event);
  void onDeactivate();

  platform::Weak<platform::Stage> stage_;
  AppChiefConfig config_;
};

}  // namespace kit::guiModule::appCheif
