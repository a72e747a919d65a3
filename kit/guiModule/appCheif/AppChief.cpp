#include "kit/guiModule/appCheif/AppChief.h"

#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"

namespace kit::guiModule::appCheif {

using platform::callback;
using platform::Callback;

namespace {

platform::PerRun<platform::Ref<AppChief>>& holder() {
  static platform::PerRun<platform::Ref<AppChief>> instance;
  return instance;
}

// A veto whose owner is gone does not count.
bool isVetoed(const Callback& veto) { return veto.isAlive() && !veto().toFlag(); }

}  // namespace

AppChief& AppChief::instance() {
  platform::Ref<AppChief>& present = *holder();
  if (!present) present = platform::make<AppChief>();
  return *present;
}

Callback& AppChief::screenManagerBack() {
  static platform::PerRun<Callback> back;
  return *back;
}

AppChief::AppChief() : stage_(GuiModuleSettings::STAGE_REF()) {}

void AppChief::config(const AppChiefConfig& config) {
  config_ = config;
  for (QString* word : {&config_.onBackBehaviour, &config_.onDeactivateBehaviour}) {
    if (word->isEmpty()) *word = AppChiefConfig::IGNORE;
  }
  if (!stage_) return;
  const auto listen = [&](const QString& type, const Callback& listener, bool wanted) {
    if (wanted)
      stage_->addEventListener(type, listener);
    else
      stage_->removeEventListener(type, listener);
  };
  listen("keyDown", callback(this, &AppChief::onKeyDown),
         config_.onBackBehaviour != AppChiefConfig::IGNORE || config_.onBack);
  listen("deactivate", callback(this, &AppChief::onDeactivate),
         config_.onDeactivateBehaviour != AppChiefConfig::IGNORE || config_.onDeactivate);
}

void AppChief::onKeyDown(platform::KeyEvent& event) {
  if (event.keyCode() != platform::keys::kBack) return;
  event.cancelDefault();
  const AppChiefConfig config = config_;
  if (isVetoed(config.onBackException)) return;
  if (config.onBackBehaviour == AppChiefConfig::APP_CLOSE) {
    platform::Runtime::current().services().native->exit();
  } else if (config.onBackBehaviour == AppChiefConfig::SCREEN_MANAGER) {
    screenManagerBack()();
  }
  config.onBack();
}

void AppChief::onDeactivate() {
  const AppChiefConfig config = config_;
  if (isVetoed(config.onDeactivateException)) return;
  if (config.onDeactivateBehaviour == AppChiefConfig::APP_CLOSE) {
    platform::Runtime::current().services().native->exit();
  }
  config.onDeactivate();
}

void AppChief::destroy() {
  const platform::Ref<AppChief> self(this);
  config();
  stage_ = nullptr;
  holder()->reset();
}

}  // namespace kit::guiModule::appCheif
