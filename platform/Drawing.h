#pragma once

#include <QPainterPath>
#include <QPen>
#include <optional>
#include <vector>

#include "platform/Graphics.h"

namespace platform {

// The most rows of pixels that Qt smooths or blends in one thread. Several threads cost far more
// than they gain.
constexpr int kMostRows = 95;

// What a `Graphics` holds: fills and lines in the order drawn.
struct Graphics::Drawing {
  struct Part {
    QPainterPath path;
    std::optional<QBrush> brush;
    std::optional<QPen> pen;
    // Set when the path is a single rectangle: by far the most frequent drawing, and the fastest.
    std::optional<QRectF> rectangle;
    // Whether its lines are to fill whole pixels.
    bool hinted = false;
  };

  std::vector<Part> parts;
  QRectF bounds;

  // Includes the thickness of lines, unlike `bounds`.
  QRectF paintedBounds() const;
  void paint(QPainter& painter) const;
  // Whether the point lies in something filled.
  bool covers(const QPointF& point) const;
  // Whether the drawing is a single rectangle in one opaque colour.
  bool isOpaqueRectangle() const;
};

}  // namespace platform
