#pragma once

#include "kit/guiModule/gui/GuiElement.h"
#include "platform/Bitmap.h"
#include "platform/Clock.h"

namespace kit::brisloTutorialModule {

// A halo behind an element. It brightens and fades once a second until `destroy`.
class DimmingGlow : public platform::Object, public guiModule::gui::IDestroyable {
 public:
  DimmingGlow(const platform::Ref<guiModule::gui::GuiElement>& item, std::uint32_t glowColor);
  void destroy() override;

 private:
  void step();

  // Drawn in advance, so that a step only swaps pictures.
  QList<platform::Ref<platform::Bitmap>> frames_;
  const platform::Ref<platform::Container> layer_;
  qsizetype next_ = 0;
  platform::TimerHandle timer_ = 0;
};

}  // namespace kit::brisloTutorialModule
