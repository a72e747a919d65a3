#pragma once

#include <QPointF>
#include <limits>

#include "platform/Event.h"

namespace kit::guiModule::gpuLayer {

// A touch event with a location in the element's own coordinates. `MOUSE_OUT` has no location.
class MouseEventStr : public platform::Event {
 public:
  // Sent once, when the pointer enters.
  inline static const QString MOUSE_OVER = QStringLiteral("mouse_over");
  // Sent after a press on the element, wherever the button is released.
  inline static const QString CLICK = QStringLiteral("mouse_click");
  inline static const QString MOUSE_DOWN = QStringLiteral("mouse_down");
  inline static const QString MOUSE_UP = QStringLiteral("mouse_up");
  // A move with the button down.
  inline static const QString MOUSE_MOVE = QStringLiteral("mouse_move");
  inline static const QString MOUSE_OUT = QStringLiteral("mouse_out");
  // A move without the button.
  inline static const QString MOUSE_HOVER = QStringLiteral("mouse_hover");

  MouseEventStr(const QString& type, const std::optional<QPointF>& location)
      : Event(type), location(location) {}
  platform::Ref<Event> clone() const override {
    return platform::make<MouseEventStr>(type(), location);
  }

  double mouseX() const { return location ? location->x() : kNone; }
  double mouseY() const { return location ? location->y() : kNone; }

  const std::optional<QPointF> location;

 private:
  static constexpr double kNone = std::numeric_limits<double>::quiet_NaN();
};

}  // namespace kit::guiModule::gpuLayer
