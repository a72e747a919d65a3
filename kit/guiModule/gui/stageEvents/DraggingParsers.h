#pragma once

namespace kit::guiModule::gui {

// Tells drags from clicks by how far the pointer has moved since the last press on the stage.
class DraggingParsers {
 public:
  // Starts the detection, unless it is running.
  static void init();
  static bool IsDragged();
  static bool IsSideDragged();
  // Until the next `init` nothing counts as a drag.
  static void disableDraggingDetection();
};

}  // namespace kit::guiModule::gui
