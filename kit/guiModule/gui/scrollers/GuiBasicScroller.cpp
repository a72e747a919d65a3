/*
 * Keeps a scroller's sound URL and clamped volume, loads the sound in advance with the URL as its
 * key, and plays it on demand if the engine has it. An empty URL means silence.
 */
#include "kit/guiModule/gui/scrollers/GuiBasicScroller.h"

#include "kit/soundEngine/VantimoreSoundsEngine.h"

namespace kit::guiModule::gui {

using soundEngine::VantimoreSoundsEngine;

void GuiBasicScroller::rollSound(const QString& url, double volume) {
  soundUrl_ = url;
  soundVolume_ = std::clamp(volume, 0.0, 1.0);
  if (!url.isEmpty()) VantimoreSoundsEngine::loadSound(url, url);
}

void GuiBasicScroller::playRoll() {
  if (soundUrl_.isEmpty()) return;
  if (const auto sound = VantimoreSoundsEngine::getSound(soundUrl_)) {
    sound->play(0, 0, {soundVolume_, 0});
  }
}

}  // namespace kit::guiModule::gui
