#pragma once

#include "kit/guiModule/gpuLayer/StrWidgets.h"
#include "kit/guiModule/screens/ScreenManagerCore.h"
#include "kit/guiModule/screens/transitions/ITransitionFactory.h"

namespace kit::guiModule::gpuLayer {

// A screen of the GPU layer. "SKEW" raises.
class StrBasicScreen : public OnGpuLayer<screens::ScreenCore> {
 public:
  explicit StrBasicScreen(const QString& id, const QString& type = screens::ScreenType::SCREEN,
                          const platform::Value& transition = {})
      : OnGpuLayer(idOr(id), type, screens::ITransitionFactory::transition3D(transition)) {}
};

// The screens of the GPU layer. Made when it is first asked for; it then takes over the
// framework's background.
class StrScreenManager : public OnGpuLayer<screens::ScreenManagerCore> {
  // Only the manager can make one, and so only one manager.
  struct LKR {};

 public:
  explicit StrScreenManager(LKR) : OnGpuLayer(idOr({})) {}
  static StrScreenManager& Instance();
  // Whether there is one; makes none.
  static bool isSupported() { return managerOf(GPU) != nullptr; }

  // In the middle of the stage, below all screens.
  void setBackground(const platform::Ref<platform::Bitmap>& background);
  // Takes the framework's, unless there is no manager or it has one.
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
