#pragma once

#include "platform/Event.h"

namespace kit::guiModule::events {

// A swipe to either side has ended over an element of the GPU layer.
class SideDragEventGpu : public platform::Event {
 public:
  inline static const QString SIDE_DRAG = QStringLiteral("SideDragEventGpu.SIDE_DRAG");
  explicit SideDragEventGpu(const QString& type, bool bubbles = false) : Event(type, bubbles) {}
  platform::Ref<Event> clone() const override {
    return platform::make<SideDragEventGpu>(type(), bubbles());
  }
};

}  // namespace kit::guiModule::events
