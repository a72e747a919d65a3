#pragma once

#include <optional>

#include "kit/guiModule/gui/GuiElement.h"

namespace kit::guiModule::gpuLayer {

// What a touch does to an element of the GPU layer.
class MouseEventStr : public platform::Event {
 public:
  // Declared for applications; no touch sends it.
  inline static const QString MOUSE_OVER = QStringLiteral("mouse_over");
  inline static const QString CLICK = QStringLiteral("mouse_click");
  inline static const QString MOUSE_DOWN = QStringLiteral("mouse_down");
  inline static const QString MOUSE_UP = QStringLiteral("mouse_up");
  // While pressed.
  inline static const QString MOUSE_MOVE = QStringLiteral("mouse_move");
  inline static const QString MOUSE_OUT = QStringLiteral("mouse_out");
  // While not pressed.
  inline static const QString MOUSE_HOVER = QStringLiteral("mouse_hover");

  MouseEventStr(const QString& type, const std::optional<QPointF>& location)
      : Event(type), location(location) {}
  platform::Ref<Event> clone() const override {
    return platform::make<MouseEventStr>(type(), location);
  }

  // In the element's coordinates; none for "mouse_out".
  const std::optional<QPointF> location;
};

// Turns an element's pointer events into those above. A press holds the touch: what follows belongs
// to the element until the release, wherever that is.
class Touches : public platform::Object {
 public:
  explicit Touches(gui::GuiElement& element);
  void end();

 private:
  void onDown();
  void onMove();
  void onUp();
  void onOver() { isOver_ = true; }
  void onOut();
  void hover();
  void leave();
  void send(const QString& type, bool hasLocation = true);

  // It owns this.
  gui::GuiElement& element_;
  bool isOver_ = true;
  bool isPressed_ = false;
  bool clickStarted_ = false;
};

}  // namespace kit::guiModule::gpuLayer
