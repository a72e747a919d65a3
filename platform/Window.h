#pragma once

#include <QSize>
#include <memory>

namespace platform {

class Stage;

// The system's window: shows a stage's picture and brings it the input. The stage of the next run
// may take the place of the last one's.
class Window {
 public:
  // Opens so large, in pixels.
  explicit Window(const QSize& size);
  ~Window();

  void show(Stage& stage);
  void leave();

  // Paints what has changed.
  void update();
  // Whether that would show the player anything new.
  bool isBehind() const;

 private:
  class Surface;
  std::unique_ptr<Surface> surface_;
};

}  // namespace platform
