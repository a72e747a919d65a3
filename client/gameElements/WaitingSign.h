#pragma once

#include "client/assets/EmbeddedAssets.h"
#include "client/gameElements/LoopedSheet.h"
#include "kit/guiModule/GuiModuleSettings.h"

namespace der2::gameElements {

// Turns in the middle of the stage, on a dark disc that lets it stand out from everything.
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
};

}  // namespace der2::gameElements
