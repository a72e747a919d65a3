#pragma once

#include <QImage>
#include <QTransform>

#include "platform/Areas.h"
#include "platform/DisplayObject.h"

namespace platform {

// A kept picture of an object with filters, a mask or the blend mode "layer", in its own
// coordinates.
struct DisplayObject::Layer {
  QImage picture;
  QPoint origin;
};

// Draws the tree. A stage is drawn in two passes: the first finds what has changed since the last
// picture, the second paints those places alone. Snapshots paint everything.
class Renderer {
 public:
  // Brings where things stand up to date; gives the places to paint.
  static Areas changes(DisplayObject& root, QList<QRect>& vacated);
  // Paints an object and what is below it, with the area as the only place that counts.
  static void paintStage(const DisplayObject& root, QPainter& painter, const QRect& area);
  // Paints a child into its parent's coordinates.
  static void paintChild(const DisplayObject& child, QPainter& painter);
  // Paints the object itself, without its place: its content through mask and filters.
  static void paintContent(const DisplayObject& object, QPainter& painter);

  // A picture at the painter's place, by the fastest way that looks right.
  static void paintPicture(QPainter& painter, const QPointF& at, const QImage& picture,
                           bool smoothing);

  // The pixels that the object covers with its filters, in its own coordinates.
  static QRect layerBox(const DisplayObject& object);

 private:
  static QRect update(DisplayObject& object, const QTransform& parent, bool visible, bool moved,
                      Areas& changed);
  static bool needsLayer(const DisplayObject& object);
  static const DisplayObject::Layer& layerOf(const DisplayObject& object);
  static std::optional<QRectF> maskRectangle(const DisplayObject& object);

  // What the present pass may paint; none for snapshots.
  static const QRect* area_;
};

}  // namespace platform
