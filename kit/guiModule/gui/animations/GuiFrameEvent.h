#pragma once

#include "platform/Event.h"

namespace kit::guiModule::gui {

// "frame_played": a frame with a label was shown.
class GuiFrameEvent : public platform::Event {
 public:
  inline static const QString FRAME_PLAYED = QStringLiteral("frame_played");

  GuiFrameEvent(const QString& type, const QString& frameName)
      : Event(type), frameName(frameName) {}
  platform::Ref<platform::Event> clone() const override {
    return platform::make<GuiFrameEvent>(type(), frameName);
  }

  const QString frameName;
};

}  // namespace kit::guiModule::gui
