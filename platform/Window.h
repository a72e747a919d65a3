#pragma once

#include <memory>

namespace platform {

class Stage;

// The system's window around a stage: shows its picture and brings it the input.
class Window {
 public:
  explicit Window(Stage& stage);
  ~Window();

  // Paints what has changed.
  void update();

 private:
  class Surface;
  std::unique_ptr<Surface> surface_;
};

}  // namespace platform
