#pragma once

#include "platform/Bitmap.h"

namespace kit::guiModule::gui {

// Draws the small box with a tooltip's text.
class TooltipFactory {
 public:
  struct Style {
    QString TEXT_FONT;
    std::uint32_t TEXT_SIZE = 18;
    std::uint32_t TEXT_COLOR = 0xEEEEEE;
    std::uint32_t TOOLTIP_BG_COLOR = 0;
  };
  static Style& style();
  static platform::Ref<platform::Bitmap> drawTooltip(const QString& txt);
};

}  // namespace kit::guiModule::gui
