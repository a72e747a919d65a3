#pragma once

namespace kit::guiModule::gui {

// Where a scroller puts its items across.
struct GuiScrollerAlignmentMethods {
  static constexpr int ALIGN_TO_RIGHT = 0;
  static constexpr int ALIGN_TO_LEFT = 1;
  static constexpr int ALIGN_TO_X_CENTER = 2;
  // These have no effect of their own.
  static constexpr int ALIGN_TO_Y_CENTER = 4;
  static constexpr int ALIGN_TO_TOP = 5;
  static constexpr int ALIGN_TO_BOTTOM = 6;
};

}  // namespace kit::guiModule::gui
