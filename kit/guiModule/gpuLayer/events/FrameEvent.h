#pragma once

#include "platform/Event.h"

namespace kit::guiModule::gpuLayer {

// A sheet has shown a frame with a label.
class FrameEvent : public platform::Event {
 public:
  inline static const QString FRAME_PLAYED = QStringLiteral("FrameEvent.FRAME_PLAYED");

  FrameEvent(const QString& type, const QString& frameName) : Event(type), frameName(frameName) {}
  platform::Ref<Event> clone() const override {
    return platform::make<FrameEvent>(type(), frameName);
  }

  const QString frameName;
};

}  // namespace kit::guiModule::gpuLayer
