#pragma once

#include <QSize>
#include <memory>

namespace platform {

class Stage;

// The system's window: shows a stage and sends it the input. Several runs may use it, one after
// another. When the player closes it, the stage first gets "closing"; a listener that cancels the
// event keeps the window open.
class Window {
 public:
  // The initial size in pixels.
  explicit Window(const QSize& size);
  ~Window();

  void show(Stage& stage);
  void leave();

  // Paints what has changed.
  void update();
  // Whether `update` would show anything new.
  bool isBehind() const;

 private:
  class Surface;
  std::unique_ptr<Surface> surface_;
};

}  // namespace platform
