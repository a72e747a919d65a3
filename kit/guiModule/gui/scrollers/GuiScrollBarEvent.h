#pragma once

#include "platform/Event.h"

namespace kit::guiModule::gui {

// The player or code has moved a scroll bar, to a position from 0 to 100.
class GuiScrollBarEvent : public platform::Event {
 public:
  inline static const QString SCROLL_POSITION_CHANGE =
      QStringLiteral("GuiScrollBar.SCROLL_POSITION_CHANGE");

  explicit GuiScrollBarEvent(const QString& type, int relativePosition = 0, bool bubbles = false,
                             bool cancelable = false)
      : Event(type, bubbles, cancelable), RelativePosition(relativePosition) {}
  platform::Ref<platform::Event> clone() const override {
    return platform::make<GuiScrollBarEvent>(type(), RelativePosition, bubbles(), cancelable());
  }

  const int RelativePosition;
};

}  // namespace kit::guiModule::gui
