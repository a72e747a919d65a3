#pragma once

#include "kit/guiModule/gui/Interfaces.h"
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

// Keeps at most one tooltip open.
class TooltipManager : public platform::Object {
 public:
  static TooltipManager& Instance();

  // Closes the one that is open.
  void submitCurrentTooltip(platform::Object* carrier);
  void closeTooltips();

 private:
  platform::Weak<platform::Object> carrier_;
};

}  // namespace kit::guiModule::gui
