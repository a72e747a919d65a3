#pragma once

#include "kit/guiModule/gpuLayer/screens/StrBasicScreen.h"
#include "kit/guiModule/gpuLayer/text/StrTextQuick.h"
#include "kit/guiModule/screens/ScreenManagerCore.h"

namespace kit::guiModule::gpuLayer {

// The screens of the GPU layer, with a background of their own. Made when it is first asked for;
// it then takes over the background that the framework shows.
class StrScreenManager : public OnGpuLayer<screens::ScreenManagerCore> {
  // Only the manager can make one, and so only one manager.
  struct LKR {};

 public:
  explicit StrScreenManager(LKR) : OnGpuLayer(idFor({})) {}
  static StrScreenManager& Instance();
  // Whether there is one; makes none.
  static bool isSupported() { return managerOf(GPU) != nullptr; }

  // In the middle of the stage, at its own size.
  void setBackground(const platform::Ref<platform::DisplayObject>& background);
  // For the framework: gives whether the manager is there and had no background yet.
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
