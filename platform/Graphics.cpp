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

std::optional<QRectF> rectangleOf(const QPainterPath& path) {
  const QRectF box = path.boundingRect();
  QPainterPath rectangle;
  rectangle.addRect(box);
  return path == rectangle ? std::optional(box) : std::nullopt;
}

bool onWholePixels(const QRectF& area) { return area == QRectF(area.toRect()); }

void fillInStrips(QPainter& painter, const QRectF& area, const QBrush& brush) {
  const double rows = kMostRows / std::abs(painter.transform().m22());
  for (double top = area.top(); top < area.bottom(); top += rows) {
    painter.fillRect(QRectF(QPointF(area.left(), top),
                            QPointF(area.right(), std::min(top + rows, area.bottom()))),
                     brush);
  }
}

// A line of odd thickness would only half fill the pixels along its edges. With hinting, it is
// moved onto whole pixels.
void stroke(QPainter& painter, const Graphics::Drawing::Part& part) {
  const QTransform transform = painter.transform();
  const bool upright = transform.type() <= QTransform::TxScale;
  const bool odd = qRound(part.pen->widthF() * std::abs(transform.m11())) % 2 == 1;
  if (part.hinted && upright && odd) {
    painter.setTransform(transform * QTransform::fromTranslate(0.5, 0.5));
  }
  painter.setRenderHint(QPainter::Antialiasing);
  painter.strokePath(part.path, *part.pen);
  painter.setTransform(transform);
}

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
    // Invisible fills only take taps.
    const bool isFilled = part.brush && part.brush->color().alpha() > 0;
    if (isFilled && part.rectangle && upright) {
      const bool sharp = onWholePixels(painter.transform().mapRect(*part.rectangle));
      painter.setRenderHint(QPainter::Antialiasing, !sharp);
      const bool opaque = painter.opacity() == 1 && part.brush->isOpaque();
      if (sharp && !opaque)
        fillInStrips(painter, part.rectangle->normalized(), *part.brush);
      else
        painter.fillRect(*part.rectangle, *part.brush);
    } else if (isFilled) {
      painter.setRenderHint(QPainter::Antialiasing);
      painter.fillPath(part.path, *part.brush);
    }
    if (part.pen) stroke(painter, part);
  }
  painter.setRenderHint(QPainter::Antialiasing, false);
}

bool Graphics::Drawing::covers(const QPointF& point) const {
  return bounds.contains(point) && std::any_of(parts.begin(), parts.end(), [&](const Part& part) {
           return part.brush &&
                  (part.rectangle ? part.rectangle->contains(point) : part.path.contains(point));
         });
}

bool Graphics::Drawing::isOpaqueRectangle() const {
  return parts.size() == 1 && parts[0].rectangle && parts[0].brush &&
         parts[0].brush->style() == Qt::SolidPattern && parts[0].brush->isOpaque();
}

// How the next piece is drawn.
struct Graphics::Pencil {
  std::optional<QBrush> brush;
  std::optional<QPen> pen;
  bool hinting = false;
  // The indexes of the parts for the current fill and line style, once they have begun.
  std::optional<std::size_t> fill;
  std::optional<std::size_t> line;
  QPointF at;
  bool moved = true;
};

Graphics::Graphics(DisplayObject& owner)
    : owner_(owner), drawing_(std::make_unique<Drawing>()), pencil_(std::make_unique<Pencil>()) {}
Graphics::~Graphics() = default;

bool Graphics::isEmpty() const { return drawing_->parts.empty() && bounds().isNull(); }
QRectF Graphics::bounds() const { return drawing_->bounds; }

void Graphics::clear() {
  *drawing_ = Drawing();
  *pencil_ = Pencil();
  owner_.invalidateBounds();
}

// All pieces of one fill go into one path: the even-odd rule makes a second shape a hole in the
// first. Lines are parts of their own, so that their style may change inside a fill.
void Graphics::add(const QPainterPath& piece, const QRectF& covered, bool continues) {
  std::vector<Drawing::Part>& parts = drawing_->parts;
  const auto addTo = [&](std::optional<std::size_t>& index, const std::optional<QBrush>& brush,
                         const std::optional<QPen>& pen) {
    if (!index) {
      index = parts.size();
      parts.push_back({{}, brush, pen, {}, pencil_->hinting});
    }
    Drawing::Part& part = parts[*index];
    const bool isFirst = part.path.isEmpty();
    part.rectangle = isFirst ? rectangleOf(piece) : std::nullopt;
    if (continues && !isFirst)
      part.path.connectPath(piece);
    else
      part.path.addPath(piece);
  };
  if (pencil_->brush) addTo(pencil_->fill, pencil_->brush, {});
  if (pencil_->pen) addTo(pencil_->line, {}, pencil_->pen);
  drawing_->bounds |= covered;
  owner_.invalidateBounds();
}

// A shape stands alone: no line continues from it. `box` is exact, unlike the box that Qt computes
// for a curved path: a snapshot, whose size is truncated, could lose a row of pixels.
void Graphics::addShape(const QPainterPath& shape, const QRectF& box) {
  pencil_->moved = true;
  add(shape, box.normalized(), false);
}

// Consecutive lines make one path, so that a fill sees a closed shape.
void Graphics::addLine(const QPainterPath& piece) {
  const bool continues = !std::exchange(pencil_->moved, false);
  pencil_->at = piece.currentPosition();
  add(piece, piece.boundingRect(), continues);
}

void Graphics::fill(std::uint32_t colour, double alpha) {
  endFill();
  pencil_->brush = toColour(colour, alpha);
}

void Graphics::gradientFill(const QList<std::uint32_t>& colours, const QList<double>& alphas,
                            const QList<double>& ratios, const QRectF& box, double radians) {
  endFill();
  // An oblique gradient is stretched with the box.
  const QPointF half(std::cos(radians) * box.width() / 2, std::sin(radians) * box.height() / 2);
  QLinearGradient gradient(box.center() - half, box.center() + half);
  for (qsizetype i = 0; i < colours.size(); ++i) {
    gradient.setColorAt(std::clamp(ratios.value(i) / 255, 0.0, 1.0),
                        toColour(colours[i], alphas.value(i, 1)));
  }
  pencil_->brush = QBrush(gradient);
}

void Graphics::endFill() {
  pencil_->brush.reset();
  pencil_->fill.reset();
  // Later lines start a new part, above the next fill.
  pencil_->line.reset();
}

void Graphics::line(double thickness, std::uint32_t colour, double alpha, bool hinting) {
  pencil_->hinting = hinting;
  pencil_->line.reset();
  pencil_->pen.reset();
  if (!(thickness >= 0)) return;
  pencil_->pen = QPen(toColour(colour, alpha), std::max(thickness, 1.0), Qt::SolidLine,
                      Qt::RoundCap, Qt::RoundJoin);
}

void Graphics::moveTo(double x, double y) {
  pencil_->at = QPointF(x, y);
  pencil_->moved = true;
}

void Graphics::lineTo(double x, double y) {
  QPainterPath piece(pencil_->at);
  piece.lineTo(x, y);
  addLine(piece);
}

void Graphics::curveTo(double controlX, double controlY, double x, double y) {
  QPainterPath piece(pencil_->at);
  piece.quadTo(controlX, controlY, x, y);
  addLine(piece);
}

void Graphics::rect(double x, double y, double width, double height) {
  QPainterPath shape;
  shape.addRect(x, y, width, height);
  addShape(shape, {x, y, width, height});
}

void Graphics::roundRect(double x, double y, double width, double height, double cornerWidth,
                         double cornerHeight) {
  QPainterPath shape;
  shape.addRoundedRect(x, y, width, height, cornerWidth / 2,
                       (cornerHeight < 0 ? cornerWidth : cornerHeight) / 2);
  addShape(shape, {x, y, width, height});
}

void Graphics::circle(double x, double y, double radius) {
  const QRectF box(x - radius, y - radius, 2 * radius, 2 * radius);
  QPainterPath shape;
  shape.addEllipse(box);
  addShape(shape, box);
}

}  // namespace platform
