#pragma once

#include <array>
#include <cstdint>
#include <variant>

namespace platform {

// A blurred silhouette of the object in one colour, behind it. An `inner` glow runs from the edges
// inwards; `knockout` hides the object itself.
struct Glow {
  std::uint32_t colour = 0xff0000;
  double alpha = 1;
  double blurX = 6;
  double blurY = 6;
  double strength = 2;
  int quality = 1;
  bool inner = false;
  bool knockout = false;
  bool operator==(const Glow&) const = default;
};

// A glow that is moved by `distance` at `angle` degrees, clockwise from the right.
struct Shadow {
  double distance = 4;
  double angle = 45;
  std::uint32_t colour = 0;
  double alpha = 1;
  double blurX = 4;
  double blurY = 4;
  double strength = 1;
  int quality = 1;
  bool inner = false;
  bool operator==(const Shadow&) const = default;
};

// A row each for red, green, blue and alpha: four factors and an offset (255 is full).
struct ColourMatrix {
  std::array<double, 20> numbers{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};
  bool operator==(const ColourMatrix&) const = default;
};

using Filter = std::variant<Glow, Shadow, ColourMatrix>;

}  // namespace platform
