#pragma once

#include "kit/guiModule/gui/scrollers/GuiScrollBarConfig.h"
#include "kit/guiModule/gui/scrollers/GuiScrollBarLogic.h"

namespace kit::guiModule::gui {

// The framework's own scroll bar: a shaded thumb with three grips on an outlined track.
class GuiScrollBar : public GuiScrollBarLogic {
 public:
  GuiScrollBar(double barLength, double barHeight, bool isHorizontal = true,
               const GuiScrollBarConfig& scrollBarConfig = GuiScrollBarConfig(),
               const QString& id = {}, int steps = 5);
};

}  // namespace kit::guiModule::gui
