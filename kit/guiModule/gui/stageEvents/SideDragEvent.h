#pragma once

#include "platform/Event.h"

namespace kit::guiModule::gui {

// A swipe to either side has ended over an element.
class SideDragEvent : public platform::Event {
 public:
  inline static const QString SIDE_DRAG = QStringLiteral("SideDragEvent.SIDE_DRAG");
  using Event::Event;
  platform::Ref<platform::Event> clone() const override {
    return platform::make<SideDragEvent>(type(), bubbles(), cancelable());
  }
};

}  // namespace kit::guiModule::gui
