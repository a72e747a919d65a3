#pragma once

#include "client/assets/EmbeddedAssets.h"
#include "client/gameElements/LoopedSheet.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/GuiModuleSettings.h"

namespace der2::gameElements {

// A loading animation on a dark disc, which sets it off from any background. Stands in the middle
// of the stage unless its owner moves it.
class WaitingSign : public LoopedSheet {
 public:
  WaitingSign() : LoopedSheet("loading", assets::EmbeddedAssets::LOADING_ANIM_ATLAS) {
    const double width = this->width();
    const double height = this->height();
    graphics().fill(0, 0.8);
    graphics().circle(width / 2, height / 2, 0.8 * width);
    const auto& settings = kit::guiModule::GuiModuleSettings::get();
    moveTo((settings.STAGE_WIDTH - width) / 2, (settings.STAGE_HEIGHT - height) / 2);
  }

  // Fades in, so that it does not flicker when the wait is short.
  void setVisible(bool visible) override {
    if (visible && !this->visible()) {
      using kit::animationUtils::TweenFactory;
      TweenFactory::removeTweensOf(this, false);
      setAlpha(0);
      TweenFactory::tweenTo(Ref(this), 0.6, Value::object({{"alpha", 1}}));
    }
    LoopedSheet::setVisible(visible);
  }
};

}  // namespace der2::gameElements
