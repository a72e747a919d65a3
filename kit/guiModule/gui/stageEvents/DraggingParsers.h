#pragma once

namespace kit::guiModule::gui {

// Tells drags from clicks by how far the pointer has come since the last press on the stage.
class DraggingParsers {
 public:
  // Takes the thresholds from the settings, once.
  static void init();
  static bool IsDragged();
  static bool IsSideDragged();
  // Until the next `init` nothing counts as a drag.
  static void disableDraggingDetection();
};

}  // namespace kit::guiModule::gui
