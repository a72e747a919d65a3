#pragma once

namespace kit::guiModule::gui {

// The horizontal alignment of a scroller's items.
struct GuiScrollerAlignmentMethods {
  static constexpr int ALIGN_TO_RIGHT = 0;
  static constexpr int ALIGN_TO_LEFT = 1;
  static constexpr int ALIGN_TO_X_CENTER = 2;
  // These act like `ALIGN_TO_LEFT`.
  static constexpr int ALIGN_TO_Y_CENTER = 4;
  static constexpr int ALIGN_TO_TOP = 5;
  static constexpr int ALIGN_TO_BOTTOM = 6;
};

}  // namespace kit::guiModule::gui
