#include "platform/Graphics.h"

#include <QPainter>
#include <QtMath>

#include "platform/DisplayObject.h"
#include "platform/Drawing.h"

namespace platform {

namespace {

QColor toColour(std::uint32_t colour, double alpha) {
  QColor result = QColor::fromRgb(colour & 0xffffff);
  result.setAlphaF(static_cast<float>(std::clamp(alpha, 0.0, 1.0)));
  return result;
}

bool onWholePixels(const QRectF& area) { return area == QRectF(area.toRect()); }

}  // namespace

QRectF Graphics::Drawing::paintedBounds() const {
  double thickest = 0;
  for (const Part& part : parts) {
    if (part.pen) thickest = std::max(thickest, part.pen->widthF());
  }
  const double room = thickest / 2 + (thickest > 0 ? 1 : 0);
  return bounds.adjusted(-room, -room, room, room);
}

void Graphics::Drawing::paint(QPainter& painter) const {
  const bool upright = painter.transform().type() <= QTransform::TxScale;
  for (const Part& part : parts) {
    if (part.brush && part.rectangle && upright) {
      const bool sharp = onWholePixels(painter.transform().mapRect(*part.rectangle));
      painter.setRenderHint(QPainter::Antialiasing, !sharp);
      painter.fillRect(*part.rectangle, *part.brush);
    } else if (part.brush) {
      painter.setRenderHint(QPainter::Antialiasing);
      painter.fillPath(part.path, *part.brush);
    }
    if (part.pen) {
      painter.setRenderHint(QPainter::Antialiasing);
      painter.strokePath(part.path, *part.pen);
    }
  }
  painter.setRenderHint(QPainter::Antialiasing, false);
}

bool Graphics::Drawing::covers(const QPointF& point) const {
  return std::any_of(parts.begin(), parts.end(), [&](const Part& part) {
    return part.brush &&
           (part.rectangle ? part.rectangle->contains(point) : part.path.contains(point));
  });
}

Graphics::Graphics(DisplayObject& owner) : owner_(owner), drawing_(std::make_unique<Drawing>()) {}
Graphics::~Graphics() = default;

bool Graphics::isEmpty() const { return drawing_->parts.empty(); }
QRectF Graphics::bounds() const { return drawing_->bounds; }

// All shapes of one fill go into one path: the even-odd rule makes the second a hole in the first.
// Lines are parts of their own, so that their style may change inside a fill.
void Graphics::add(const QPainterPath& shape, bool isRectangle) {
  Drawing& drawing = *drawing_;
  if (drawing.filling) {
    if (!fill_) {
      drawing.parts.push_back({QPainterPath(), drawing.brush, std::nullopt, std::nullopt});
      fill_ = drawing.parts.size();
    }
    Drawing::Part& part = drawing.parts[fill_ - 1];
    part.rectangle =
        isRectangle && part.path.isEmpty() ? std::optional(shape.boundingRect()) : std::nullopt;
    part.path.addPath(shape);
    part.path.setFillRule(Qt::OddEvenFill);
  }
  if (drawing.pen) drawing.parts.push_back({shape, std::nullopt, drawing.pen, std::nullopt});
  if (!drawing.filling && !drawing.pen) drawing.parts.push_back({shape, {}, {}, {}});
  const QRectF covered = shape.boundingRect();
  drawing.bounds = drawing.parts.size() == 1 ? covered : drawing.bounds | covered;
  owner_.invalidateBounds();
}

void Graphics::clear() {
  *drawing_ = Drawing();
  fill_ = 0;
  owner_.invalidateBounds();
}

void Graphics::fill(std::uint32_t colour, double alpha) {
  endFill();
  drawing_->filling = true;
  drawing_->brush = toColour(colour, alpha);
}

void Graphics::gradientFill(const QList<std::uint32_t>& colours, const QList<double>& alphas,
                            const QList<double>& ratios, const QRectF& box, double radians) {
  endFill();
  // The line runs along the turned box: from edge to edge through its centre.
  const QPointF half(std::cos(radians) * box.width() / 2, std::sin(radians) * box.height() / 2);
  QLinearGradient gradient(box.center() - half, box.center() + half);
  for (qsizetype i = 0; i < colours.size(); ++i) {
    gradient.setColorAt(std::clamp(ratios.value(i) / 255, 0.0, 1.0),
                        toColour(colours[i], alphas.value(i, 1)));
  }
  drawing_->filling = true;
  drawing_->brush = QBrush(gradient);
}

void Graphics::endFill() {
  drawing_->filling = false;
  fill_ = 0;
}

void Graphics::line(double thickness, std::uint32_t colour, double alpha, bool /*hinting*/) {
  if (thickness < 0) {
    drawing_->pen.reset();
    return;
  }
  drawing_->pen = QPen(toColour(colour, alpha), std::max(thickness, 1.0), Qt::SolidLine,
                       Qt::RoundCap, Qt::RoundJoin);
}

void Graphics::moveTo(double x, double y) {
  drawing_->at = QPointF(x, y);
  moved_ = true;
}

// Consecutive lines continue one path, so that a fill sees a closed shape.
void Graphics::extend(const QPainterPath& piece) {
  Drawing& drawing = *drawing_;
  const bool continues = !moved_ && fill_ && drawing.filling;
  moved_ = false;
  if (!continues) return add(piece, false);
  Drawing::Part& part = drawing.parts[fill_ - 1];
  part.rectangle.reset();
  part.path.connectPath(piece);
  if (drawing.pen) drawing.parts.push_back({piece, std::nullopt, drawing.pen, std::nullopt});
  drawing.bounds |= piece.boundingRect();
  owner_.invalidateBounds();
}

void Graphics::lineTo(double x, double y) {
  QPainterPath piece(drawing_->at);
  piece.lineTo(x, y);
  drawing_->at = QPointF(x, y);
  extend(piece);
}

void Graphics::curveTo(double controlX, double controlY, double x, double y) {
  QPainterPath piece(drawing_->at);
  piece.quadTo(controlX, controlY, x, y);
  drawing_->at = QPointF(x, y);
  extend(piece);
}

void Graphics::rect(double x, double y, double width, double height) {
  QPainterPath shape;
  shape.addRect(x, y, width, height);
  add(shape, true);
}

void Graphics::roundRect(double x, double y, double width, double height, double cornerWidth,
                         double cornerHeight) {
  QPainterPath shape;
  shape.addRoundedRect(x, y, width, height, cornerWidth / 2,
                       (cornerHeight < 0 ? cornerWidth : cornerHeight) / 2);
  add(shape, false);
}

void Graphics::circle(double x, double y, double radius) {
  QPainterPath shape;
  shape.addEllipse(QPointF(x, y), radius, radius);
  add(shape, false);
}

void Graphics::ellipse(double x, double y, double width, double height) {
  QPainterPath shape;
  shape.addEllipse(x, y, width, height);
  add(shape, false);
}

}  // namespace platform
