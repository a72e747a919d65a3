#include "platform/Renderer.h"

#include <QPainter>
#include <QPainterPath>

#include "platform/Container.h"
#include "platform/Drawing.h"
#include "platform/FilterPainter.h"
#include "platform/Shape.h"

namespace platform {

namespace {

// Qt spreads smoothed pictures of more rows over threads, which costs more than it brings.
constexpr int kStrip = 95;

bool isUpright(const QTransform& transform) { return transform.type() <= QTransform::TxTranslate; }

}  // namespace

const QRect* Renderer::area_ = nullptr;

Areas Renderer::changes(DisplayObject& root, QList<QRect>& vacated) {
  Areas changed;
  for (const QRect& place : std::exchange(vacated, {})) changed.add(place);
  update(root, QTransform(), true, false, changed);
  return changed;
}

QRect Renderer::update(DisplayObject& object, const QTransform& parent, bool visible, bool moved,
                       Areas& changed) {
  if (!moved && !object.changed_ && !object.changedBelow_) return object.drawn_;
  const bool first = object.changed_ && !moved;
  const QRect before = object.drawn_;
  const bool shows = visible && object.visible_ && object.alpha_ > 0 && !object.maskOf_;
  const QTransform place = object.placement() * parent;

  QRect drawn;
  if (shows) {
    const bool whole = object.changed_ || moved;
    if (Container* container = dynamic_cast<Container*>(&object)) {
      drawn = place.mapRect(container->graphics().drawing().paintedBounds()).toAlignedRect();
      // What lies below a layer is redrawn as a whole: its picture has changed.
      Areas inside;
      Areas& below = needsLayer(object) ? inside : changed;
      for (const Ref<DisplayObject>& child : container->children_) {
        drawn |= update(*child, place, shows, whole, below);
      }
      if (!inside.isEmpty()) changed.add(before);
      if (needsLayer(object)) drawn |= place.mapRect(QRectF(layerBox(object))).toAlignedRect();
      if (!inside.isEmpty()) changed.add(drawn);
    } else {
      const QRectF box = needsLayer(object) ? QRectF(layerBox(object)) : object.paintedBounds();
      drawn = place.mapRect(box).toAlignedRect();
    }
    if (!drawn.isEmpty()) drawn.adjust(-1, -1, 1, 1);
  }
  object.drawn_ = drawn;
  object.changed_ = object.changedBelow_ = false;
  if (first) {
    changed.add(before);
    changed.add(drawn);
  }
  return drawn;
}

QRect Renderer::layerBox(const DisplayObject& object) {
  QMargins room;
  for (const Filter& filter : object.filters_) room += filterMargins(filter);
  return object.paintedBounds().toAlignedRect().marginsAdded(room);
}

bool Renderer::needsLayer(const DisplayObject& object) {
  return !object.filters_.isEmpty() || (object.mask_ && !maskRectangle(object)) ||
         (object.blendMode_ == "layer" && object.alpha_ < 1);
}

// A mask that is one upright rectangle can clip: the window of a scroller, a bar that fills up.
std::optional<QRectF> Renderer::maskRectangle(const DisplayObject& object) {
  const DisplayObject* mask = object.mask_.get();
  const Graphics* graphics = nullptr;
  if (const Shape* shape = dynamic_cast<const Shape*>(mask)) graphics = &shape->graphics();
  if (const Container* container = dynamic_cast<const Container*>(mask)) {
    if (container->childCount() == 0) graphics = &container->graphics();
  }
  if (!graphics || !mask->filters_.isEmpty()) return std::nullopt;
  const std::vector<Graphics::Drawing::Part>& parts = graphics->drawing().parts;
  if (parts.size() != 1 || !parts[0].rectangle || !parts[0].brush) return std::nullopt;
  if (parts[0].brush->style() != Qt::SolidPattern || !parts[0].brush->isOpaque())
    return std::nullopt;
  const QTransform toObject = mask->placementOnStage() * object.placementOnStage().inverted();
  if (toObject.type() > QTransform::TxScale) return std::nullopt;
  return toObject.mapRect(*parts[0].rectangle);
}

const DisplayObject::Layer& Renderer::layerOf(const DisplayObject& object) {
  DisplayObject& kept = const_cast<DisplayObject&>(object);
  if (kept.layer_) return *kept.layer_;
  const QRect box = layerBox(object);
  kept.layer_ = std::make_unique<DisplayObject::Layer>();
  DisplayObject::Layer& layer = *kept.layer_;
  layer.origin = box.topLeft();
  if (box.isEmpty() || box.width() > 8192 || box.height() > 8192) return layer;

  const QRect* area = std::exchange(area_, nullptr);
  layer.picture = QImage(box.size(), QImage::Format_ARGB32_Premultiplied);
  layer.picture.fill(Qt::transparent);
  QPainter painter(&layer.picture);
  painter.translate(-box.topLeft());
  object.paint(painter);
  painter.end();
  for (const Filter& filter : object.filters_) applyFilter(layer.picture, filter);

  if (object.mask_) {
    QImage mask(box.size(), QImage::Format_ARGB32_Premultiplied);
    mask.fill(Qt::transparent);
    QPainter maskPainter(&mask);
    maskPainter.setTransform(object.mask_->placementOnStage() *
                             object.placementOnStage().inverted() *
                             QTransform::fromTranslate(-box.x(), -box.y()));
    object.mask_->paint(maskPainter);
    maskPainter.end();
    painter.begin(&layer.picture);
    painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    painter.drawImage(0, 0, mask);
  }
  area_ = area;
  return layer;
}

void Renderer::paintStage(const DisplayObject& root, QPainter& painter, const QRect& area) {
  area_ = &area;
  root.paint(painter);
  area_ = nullptr;
}

void Renderer::paintChild(const DisplayObject& child, QPainter& painter) {
  if (!child.visible_ || child.alpha_ <= 0 || child.maskOf_) return;
  if (area_ && !area_->intersects(child.drawn_)) return;
  const QTransform parent = painter.transform();
  const double opacity = painter.opacity();
  if (isUpright(parent) && child.rotation_ == 0 && child.scaleX_ == 1 && child.scaleY_ == 1) {
    painter.setTransform(QTransform::fromTranslate(parent.dx() + child.x_, parent.dy() + child.y_));
  } else {
    painter.setTransform(child.placement() * parent);
  }
  if (child.alpha_ < 1) painter.setOpacity(opacity * child.alpha_);
  paintContent(child, painter);
  if (child.alpha_ < 1) painter.setOpacity(opacity);
  painter.setTransform(parent);
}

void Renderer::paintContent(const DisplayObject& object, QPainter& painter) {
  if (needsLayer(object)) {
    const DisplayObject::Layer& layer = layerOf(object);
    if (!layer.picture.isNull()) paintPicture(painter, layer.origin, layer.picture, true);
    return;
  }
  const std::optional<QRectF> mask = object.mask_ ? maskRectangle(object) : std::nullopt;
  if (!mask) return object.paint(painter);
  painter.save();
  painter.setClipRect(*mask, Qt::IntersectClip);
  object.paint(painter);
  painter.restore();
}

void Renderer::paintPicture(QPainter& painter, const QPointF& at, const QImage& picture,
                            bool smoothing) {
  const QTransform transform = painter.transform();
  if (isUpright(transform)) {
    // On whole pixels nothing needs to be mixed: twenty times as fast as a smoothed picture.
    painter.setTransform(QTransform());
    const QPointF place = transform.map(at);
    painter.drawImage(QPoint(qRound(place.x()), qRound(place.y())), picture);
    painter.setTransform(transform);
    return;
  }
  painter.setRenderHint(QPainter::SmoothPixmapTransform, smoothing);
  const QRect covered =
      transform.mapRect(QRectF(at, picture.size())).toAlignedRect().adjusted(-1, -1, 1, 1) &
      QRect(0, 0, painter.device()->width(), painter.device()->height());
  if (!smoothing || covered.height() <= kStrip) {
    painter.drawImage(at, picture);
  } else {
    for (int y = covered.top(); y <= covered.bottom(); y += kStrip) {
      painter.save();
      painter.setTransform(QTransform());
      painter.setClipRect(QRect(covered.left(), y, covered.width(), kStrip), Qt::IntersectClip);
      painter.setTransform(transform);
      painter.drawImage(at, picture);
      painter.restore();
    }
  }
  painter.setRenderHint(QPainter::SmoothPixmapTransform, false);
}

}  // namespace platform
