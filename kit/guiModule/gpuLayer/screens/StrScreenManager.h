#pragma once

#include "kit/guiModule/gpuLayer/screens/StrBasicScreen.h"
#include "kit/guiModule/gpuLayer/text/StrTextQuick.h"
#include "kit/guiModule/screens/ScreenManagerCore.h"

namespace kit::guiModule::gpuLayer {

// Manages the screens of the GPU layer and their background. Created on first use; it then takes
// over the background that the framework shows.
class StrScreenManager : public OnGpuLayer<screens::ScreenManagerCore> {
  // The constructor requires this key, which only `Instance` can create.
  struct LKR {};

 public:
  explicit StrScreenManager(LKR) : OnGpuLayer(idFor({})) {}
  static StrScreenManager& Instance();
  // Whether the manager exists. Does not create it.
  static bool isSupported() { return managerOf(GPU) != nullptr; }

  // Shows the background in the middle of the stage, at its own size.
  void setBackground(const platform::Ref<platform::DisplayObject>& background);
  // For the framework. Returns false if there is no manager, or if it already has a background.
  static bool takeBackground(const platform::Ref<platform::Bitmap>& background);

 protected:
  platform::Ref<screens::ITransition> transitionFor(
      const platform::Value& transition) const override {
    return screens::ITransitionFactory::transition3D(transition);
  }
  platform::Ref<gui::GuiTextQuick> makeLabel(std::uint32_t size, std::uint32_t color,
                                             const QString& font) const override {
    return platform::make<StrTextQuick>(QString(), size, color, font);
  }
};

}  // namespace kit::guiModule::gpuLayer
