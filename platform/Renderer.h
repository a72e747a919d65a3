#pragma once

#include <QImage>
#include <QTransform>

#include "platform/Areas.h"
#include "platform/DisplayObject.h"

namespace platform {

// The cached picture of a pressed button, or of an object with filters, a mask or the blend mode
// "layer". In the object's coordinates times a scale.
struct DisplayObject::Layer {
  QImage picture;
  QPoint origin;
  QTransform scale;
};

// Draws the tree. A stage is drawn in two passes: the first finds what has changed since the last
// picture, the second paints those areas alone. Snapshots paint everything.
class Renderer {
 public:
  // The first pass: updates where objects are drawn and returns the areas to repaint. If `late` is
  // given, objects that cannot be painted yet are left out and added to it.
  static Areas changes(DisplayObject& root, const QRect& all, QList<QRect>& vacated,
                       QList<Weak<DisplayObject>>* late);
  // The second pass: repaints one of those areas.
  static void paintStage(const DisplayObject& root, QImage& picture, const QRect& area);
  // Paints a snapshot of an object, with `place` instead of its own position.
  static void paintSnapshot(const DisplayObject& object, QImage& picture, const QTransform& place,
                            bool smoothing);
  static void paintSnapshot(const QImage& source, QImage& picture, const QTransform& place,
                            bool smoothing);

  // For implementations of `paint`: paints the children, or a picture by the fastest way that looks
  // right.
  static void paintChildren(const Container& container, QPainter& painter);
  static void paintPicture(QPainter& painter, const QPoint& at, const QImage& picture,
                           bool smoothing);
  // The area that a child paints, in its parent's coordinates.
  static QRectF boxInParent(const DisplayObject& child);

  // Shows a button as pressed, smaller about its middle and darker, until the next call. Its place,
  // its size and where it takes the pointer stay.
  static void press(DisplayObject* button);
  static DisplayObject* pressed() { return pressed_.get(); }

 private:
  struct View;
  class Pass;

  static void update(DisplayObject& object, const View& parent, Areas& changed);
  static QRect place(DisplayObject& object, const View& parent, Areas& changed);
  static bool appearsWhole(const DisplayObject& object);
  static bool isReady(const DisplayObject& object, const View& parent);
  static void paintChild(const DisplayObject& child, QPainter& painter);
  static void paintContent(const DisplayObject& object, QPainter& painter);
  static void paintInStrips(QPainter& painter, const QPoint& at, const QImage& picture);

  // Maps an object's coordinates to its parent's as it is drawn: a pressed button is smaller.
  static QTransform placement(const DisplayObject& object);
  // Masks and layers. `window` is the rectangle that a simple mask shows; other masks need a layer.
  static QTransform maskPlacement(const DisplayObject& object);
  static std::optional<QRectF> window(const DisplayObject& object);
  static bool needsLayer(const DisplayObject& object);
  static QRect layerBox(const DisplayObject& object);
  static QTransform layerScale(const DisplayObject& object, const QTransform& place);
  static const DisplayObject::Layer& layerOf(const DisplayObject& object, const QTransform& scale);
  static void cutByMask(QImage& picture, const DisplayObject& object, const QTransform& place);

  static Weak<DisplayObject> pressed_;
};

}  // namespace platform
