#pragma once

#include <QPointF>
#include <limits>

#include "platform/Event.h"

namespace kit::guiModule::gpuLayer {

// What a touch does to an element, at a place in the element's own coordinates; a touch that has
// left it has none.
class MouseEventStr : public platform::Event {
 public:
  // Once, when the pointer comes.
  inline static const QString MOUSE_OVER = QStringLiteral("mouse_over");
  // After each release of a press on the element, wherever it ends.
  inline static const QString CLICK = QStringLiteral("mouse_click");
  inline static const QString MOUSE_DOWN = QStringLiteral("mouse_down");
  inline static const QString MOUSE_UP = QStringLiteral("mouse_up");
  // With the button down.
  inline static const QString MOUSE_MOVE = QStringLiteral("mouse_move");
  inline static const QString MOUSE_OUT = QStringLiteral("mouse_out");
  // Moves without the button.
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
