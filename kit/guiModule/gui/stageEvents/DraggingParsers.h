#pragma once

#include "platform/Event.h"

namespace kit::guiModule::gui {

class SideDragEvent : public platform::Event {
 public:
  inline static const QString SIDE_DRAG = QStringLiteral("SideDragEvent.SIDE_DRAG");
  using Event::Event;
  platform::Ref<platform::Event> clone() const override {
    return platform::make<SideDragEvent>(type(), bubbles(), cancelable());
  }
};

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
