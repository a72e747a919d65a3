#pragma once

#include "platform/Event.h"

namespace kit::guiModule::screens {

// Another screen is shown. The id is null if there is none.
class ScreenEvent : public platform::Event {
 public:
  inline static const QString SCREEN_CHANGE = QStringLiteral("ScreenEvent.SCREEN_CHANGE");

  ScreenEvent(const QString& type, const QString& screenID, bool bubbles = false,
              bool cancelable = false)
      : Event(type, bubbles, cancelable), ScreenID(screenID) {}
  platform::Ref<Event> clone() const override {
    return platform::make<ScreenEvent>(type(), ScreenID, bubbles(), cancelable());
  }

  const QString ScreenID;
};

}  // namespace kit::guiModule::screens
