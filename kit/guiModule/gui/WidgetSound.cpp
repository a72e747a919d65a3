/*
 * Remembers one sound and passes it to an engine shared by the instances, whose functions report
 * an error until a module replaces them.
 */
#include "kit/guiModule/gui/WidgetSound.h"

#include <algorithm>

#include "kit/guiModule/BrisloGuiModule.h"
#include "platform/PerRun.h"

namespace kit::guiModule::gui {

namespace {

// Declared noreturn, so the logger's exception call has to throw; returning from here would be
// undefined behaviour.
[[noreturn]] void refuse(const QString& name) {
  BrisloGuiModule::logger().exception(
      name +
          " was not initialized properly. please invoke BrisloSoundEngine.init() before starting "
          "to use it.",
      "BrisloSoundEngine");
}

struct State {
  WidgetSound::Engine engine{[](const QString&) { refuse("SoundEngine"); },
                             [](const QString&, double) { refuse("BrisloSoundEngine"); }};
};

}  // namespace

WidgetSound::Engine& WidgetSound::engine() {
  static platform::PerRun<State> state;
  return state->engine;
}

void WidgetSound::set(const QString& url, double volume) {
  url_ = url;
  // A volume of 1.5 is stored as 1, and -0.2 as 0.
  volume_ = std::clamp(volume, 0.0, 1.0);
  if (!url.isEmpty()) engine().load(url);
}

void WidgetSound::play() const {
  if (!url_.isEmpty()) engine().play(url_, volume_);
}

}  // namespace kit::guiModule::gui
