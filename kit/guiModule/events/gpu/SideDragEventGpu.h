#pragma once

#include "platform/Event.h"

namespace kit::guiModule::gpuLayer {

// A swipe to either side has ended over an element of the GPU layer.
class SideDragEventGpu : public platform::Event {
 public:
  inline static const QString SIDE_DRAG = QStringLiteral("SideDragEventGpu.SIDE_DRAG");
  using Event::Event;
  platform::Ref<platform::Event> clone() const override {
    return platform::make<SideDragEventGpu>(type(), bubbles(), cancelable());
  }
};

}  // namespace kit::guiModule::gpuLayer
