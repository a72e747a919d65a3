/*
 * Turns display objects into pixel images, scales, crops and trims them, cuts them to round
 * shapes, and computes arcs and a parabola. Most functions that take an object first render it
 * with createBitmapData and pass the result to ScaleBitmapData or cut. A cut picture is a
 * container with a mask, which has to be rendered once more to become a flat bitmap. The functions
 * share no state, so they can be called in any order.
 */
#include "kit/utils/BitmapTools.h"

#include <cmath>
#include <numbers>

#include "platform/Clock.h"
#include "platform/Error.h"
#include "platform/Numbers.h"
#include "platform/Shape.h"

namespace kit::utils {

using platform::make;
using platform::Ref;

namespace {

BitmapTools::Pixels blank(double width, double height, bool transparent = true,
                          std::uint32_t fill = 0) {
  return make<platform::Pixels>(std::max(width, 1.0), std::max(height, 1.0), transparent, fill);
}

// An opaque image needs a full alpha byte: 0x00336699 becomes 0xff336699. The result is therefore
// 0 only for a transparent image with colour 0, which callers use as the test for "no fill".
std::uint32_t fillOf(bool transparent, std::uint32_t colour) {
  return transparent ? colour : colour | 0xff000000;
}

// The pixels of an object that consists of a single unscaled picture, else null.
BitmapTools::Pixels pictureOf(const BitmapTools::Object& object) {
  if (object.mask() || !object.filters().isEmpty()) return nullptr;
  if (const auto* bitmap = dynamic_cast<const platform::Bitmap*>(&object)) return bitmap->pixels();
  const auto* container = dynamic_cast<const platform::Container*>(&object);
  if (!container || container->childCount() != 1 || !container->graphics().isEmpty())
    return nullptr;
  const Ref<platform::DisplayObject> child = container->childAt(0);
  // The child's position is not compared, because createBitmapData moves the bounds to the corner
  // of the image anyway. Scale, rotation and alpha would change the pixels, so they rule out a
  // plain copy.
  const bool isPlain = child->visible() && child->alpha() == 1 && child->scaleX() == 1 &&
                       child->scaleY() == 1 && child->rotation() == 0;
  return isPlain ? pictureOf(*child) : nullptr;
}

// A picture cut to a shape, with the shape's outline on top when it has one.
Ref<platform::Container> cut(const BitmapTools::Pixels& picture,
                             const std::function<void(platform::Graphics&)>& shape,
                             std::uint32_t outlineColor, double outlineThickness) {
  const Ref<platform::Container> whole = make<platform::Container>();
  const Ref<platform::Bitmap> bitmap = make<platform::Bitmap>(picture, true);
  const Ref<platform::Shape> mask = make<platform::Shape>();
  mask->graphics().fill(0);
  shape(mask->graphics());
  whole->addChild(bitmap);
  // The mask has to be a child as well, so that it moves and scales with the picture. It only
  // selects what is visible, which is why the outline needs a shape of its own.
  whole->addChild(mask);
  bitmap->setMask(mask);
  if (outlineColor == BitmapTools::kNone) return whole;
  const Ref<platform::Shape> outline = make<platform::Shape>();
  outline->graphics().line(outlineThickness, outlineColor, 1, true);
  shape(outline->graphics());
  whole->addChild(outline);
  return whole;
}

}  // namespace

BitmapTools::Pixels BitmapTools::createBitmapData(const Object& object, double xPad, double yPad,
                                                  bool transparent, std::uint32_t fillColor) {
  if (xPad == 0 && yPad == 0 && fillOf(transparent, fillColor) == 0) {
    // Copies the pixels without drawing when nothing would be added to them. The clone leaves the
    // caller free to dispose the result without touching the displayed picture.
    if (const Pixels picture = pictureOf(object); picture && !picture->isDisposed())
      return picture->clone();
  }
  const QRectF bounds = object.getBounds();
  const double width = bounds.width() + 2 * xPad;
  const double height = bounds.height() + 2 * yPad;
  if (width < 1 || height < 1) {
    platform::trace(
        QString("********************WARNING**************** createBitmapData displayObject bounds "
                "are smaller than 1 (x=%1, y=%2, w=%3, h=%4)")
            .arg(bounds.x())
            .arg(bounds.y())
            .arg(width)
            .arg(height));
    return blank(1, 1, true, 0xffffffff);
  }
  const Pixels image = blank(width, height, transparent, fillOf(transparent, fillColor));
  // Moves the top left of the bounds to the padding. With bounds from x = -10, 50 wide, and xPad
  // 5, the image is 60 wide and the shift is 15, so the left edge lands at 5.
  image->draw(object, {1, 1, xPad - bounds.x(), yPad - bounds.y()});
  return image;
}

BitmapTools::Bitmap BitmapTools::createBitmap(const Object& object, double xPad, double yPad,
                                              bool smooth, bool transparent,
                                              std::uint32_t fillColor) {
  // Callers get a bitmap without pixels if rendering throws this error. Functions that call
  // createBitmapData directly let it pass.
  try {
    return make<platform::Bitmap>(createBitmapData(object, xPad, yPad, transparent, fillColor),
                                  smooth);
  } catch (const platform::Error&) {
    return make<platform::Bitmap>();
  }
}

BitmapTools::Bitmap BitmapTools::ScaleBitmapData(const Pixels& image, double scaleX,
                                                 std::optional<double> scaleY, bool dispose,
                                                 bool transparent, std::uint32_t fillColor) {
  const double vertical = scaleY.value_or(scaleX);
  const auto side = [](int own, double scale) {
    // The limit prevents an overflow. A picture of that size cannot be created anyway.
    return platform::toInt(std::clamp(own * std::abs(scale), 1.0, 1e6));
  };
  Pixels scaled = image->resized(side(image->width(), scaleX), side(image->height(), vertical));
  // The resized image knows neither sign nor fill, so these need a second drawing. For scaleX =
  // -2, a picture 10 wide becomes 20 wide, and x is mapped to 20 - x.
  if (scaleX < 0 || vertical < 0 || fillOf(transparent, fillColor) != 0) {
    const Pixels filled =
        blank(scaled->width(), scaled->height(), transparent, fillOf(transparent, fillColor));
    // A mirrored picture is drawn backwards from its far edge.
    filled->draw(*scaled,
                 {scaleX < 0 ? -1.0 : 1.0, vertical < 0 ? -1.0 : 1.0,
                  scaleX < 0 ? scaled->width() : 0.0, vertical < 0 ? scaled->height() : 0.0});
    scaled = filled;
  }
  if (dispose) image->dispose();
  return make<platform::Bitmap>(scaled, true);
}

BitmapTools::Bitmap BitmapTools::getScaledBitmap(const Object& object, double scale, bool dispose,
                                                 bool transparent, std::uint32_t fillColor) {
  // What dispose releases is the intermediate image, which belongs to this call alone, and not the
  // pixels of the object.
  return ScaleBitmapData(createBitmapData(object, 0, 0, transparent, fillColor), scale, scale,
                         dispose, transparent, fillColor);
}

BitmapTools::Bitmap BitmapTools::getScaledAxisBitmap(const Object& object, double scaleX,
                                                     double scaleY) {
  return ScaleBitmapData(createBitmapData(object), scaleX, scaleY);
}

BitmapTools::Bitmap BitmapTools::CreateScaledBitmap(const Object& object, double scale, double xPad,
                                                    double yPad) {
  // The padding is added before scaling and grows with it: an xPad of 4 at scale 2 leaves 8 pixels
  // on each side.
  return ScaleBitmapData(createBitmapData(object, xPad, yPad), scale);
}

BitmapTools::Pixels BitmapTools::ScaleToBitmapData(const Pixels& image, double scale) {
  return ScaleBitmapData(image, scale)->pixels();
}

BitmapTools::Bitmap BitmapTools::ReturnFilteredBitmap(const Object& object, double padding,
                                                      bool trimTransperentPixels) {
  // Here the padding is the total for both sides, unlike in createBitmapData: 10 leaves 5 on each
  // side. The bounds are not subtracted, so the content is expected to begin at the object's
  // origin.
  const Pixels image = blank(object.width() + padding, object.height() + padding);
  image->draw(object, {1, 1, padding / 2, padding / 2});
  return trimTransperentPixels ? trim(image) : make<platform::Bitmap>(image, true);
}

BitmapTools::Bitmap BitmapTools::trim(const Pixels& image) {
  const QRect box = image->visibleBox();
  if (box.isEmpty()) return make<platform::Bitmap>();
  return make<platform::Bitmap>(getSubBitmapData(image, box), true);
}

BitmapTools::Pixels BitmapTools::CreateSubBitmapData(const Object& object, const QRectF& bounds) {
  const Pixels image = blank(std::ceil(bounds.width()), std::ceil(bounds.height()));
  // A negative origin counts as 0 while the size stays: x = -5 with a width of 20 shows the
  // columns 0 to 20. Rounding the size up keeps a partly covered last column.
  image->draw(object, {1, 1, -std::max(bounds.x(), 0.0), -std::max(bounds.y(), 0.0)});
  return image;
}

BitmapTools::Bitmap BitmapTools::CreateSubBitmap(const Object& object, const QRectF& bounds) {
  return make<platform::Bitmap>(CreateSubBitmapData(object, bounds));
}

BitmapTools::Pixels BitmapTools::getSubBitmapData(const Pixels& image, const QRectF& bounds) {
  const Pixels part = blank(bounds.width(), bounds.height());
  const QPoint from(std::max(platform::toInt(bounds.x()), 0),
                    std::max(platform::toInt(bounds.y()), 0));
  part->copyFrom(*image, QRect(from, QSize(part->width(), part->height())), QPoint());
  return part;
}

BitmapTools::Pixels BitmapTools::CloneBitmapData(const Pixels& image,
                                                 const std::optional<QRectF>& bounds) {
  return bounds ? getSubBitmapData(image, *bounds) : image->clone();
}

BitmapTools::Bitmap BitmapTools::RoundCutImage(const Object& picture) {
  const Pixels pixels = createBitmapData(picture);
  const double width = pixels->width();
  const double height = pixels->height();
  const auto circle = [&](platform::Graphics& graphics) {
    graphics.circle(width / 2, height / 2, std::min(width, height) / 2);
  };
  // The container holds the picture and its mask, so pictureOf rejects it for having two children,
  // and the mask really is rendered instead of the uncut pixels being copied.
  return createBitmap(*cut(pixels, circle, kNone, 0));
}

BitmapTools::Bitmap BitmapTools::FilletteCutImage(const Object& picture, double fillette,
                                                  std::uint32_t outlineColor,
                                                  double outlineThickness) {
  const Pixels pixels = createBitmapData(picture);
  const auto box = [&](platform::Graphics& graphics) {
    graphics.roundRect(0, 0, pixels->width(), pixels->height(), fillette);
  };
  return createBitmap(*cut(pixels, box, outlineColor, outlineThickness));
}

Ref<platform::Container> BitmapTools::FilletteCutSprite(const Ref<platform::Container>& container,
                                                        double fillette, std::uint32_t outlineColor,
                                                        double outlineThickness) {
  // An object without width comes back itself. Otherwise the result is a new container with a
  // snapshot, which does not follow later changes and has its content at 0, 0.
  if (container->width() == 0) return container;
  const Pixels pixels = createBitmapData(*container);
  const auto box = [&](platform::Graphics& graphics) {
    graphics.roundRect(0, 0, pixels->width(), pixels->height(), fillette);
  };
  return cut(pixels, box, outlineColor, outlineThickness);
}

void BitmapTools::drawArc(platform::Container& container, double centerX, double centerY,
                          double radius, double startAngle, double endAngle, int direction) {
  constexpr double kRadians = 0.0174532;
  const double span = std::abs(endAngle - startAngle) * kRadians;
  // Keeps each piece to about 45 degrees, where a quadratic curve is close to a circle. An arc of
  // 100 degrees gets 3 pieces. Adding 1 also prevents a division by zero when both angles are
  // equal.
  const int pieces = platform::toInt(span / (std::numbers::pi / 4)) + 1;
  // The span has lost its sign, so direction alone, 1 or -1, decides the way round. From 90 to 0
  // with direction 1, the arc runs from 90 to 180 degrees.
  const double half = direction * span / (2 * pieces);
  // The tangents at both ends of a piece meet at this distance from the centre, which makes the
  // joints smooth.
  const double controlRadius = radius / std::cos(half);
  double angle = startAngle * kRadians;
  platform::Graphics& graphics = container.graphics();
  graphics.moveTo(centerX + std::cos(angle) * radius, centerY + std::sin(angle) * radius);
  for (int i = 0; i < pieces; ++i) {
    const double control = angle + half;
    angle = control + half;
    graphics.curveTo(centerX + std::cos(control) * controlRadius,
                     centerY + std::sin(control) * controlRadius,
                     centerX + std::cos(angle) * radius, centerY + std::sin(angle) * radius);
  }
}

QList<QPointF> BitmapTools::DrawArc(double center_x, double center_y, double radius,
                                    double angle_from, double angle_to, double precision) {
  // Precision is the number of steps per degree: 0 to 90 at 0.1 gives 9 steps and 10 points, both
  // ends included. A negative count leaves the list empty.
  const int count = platform::toInt(platform::roundHalfUp((angle_to - angle_from) * precision));
  QList<QPointF> points;
  for (int i = 0; i <= count; ++i) {
    // With no steps, the single point lies at angle_from, and 0 / 0 is avoided.
    const double part = count == 0 ? 0 : static_cast<double>(i) / count;
    const double angle = (angle_from + (angle_to - angle_from) * part) * std::numbers::pi / 180;
    points += QPointF(center_x + std::cos(angle) * radius, center_y + std::sin(angle) * radius);
  }
  return points;
}

QList<double> BitmapTools::CreateParabolicWave(std::uint32_t length, double maxVal) {
  QList<double> wave;
  // Written as i + 1 because length - 1 would wrap around for a length of 0. The last value is
  // added separately, so that the wave ends at the maximum: length 4 and maxVal 8 give 8, 2, 0, 8.
  for (std::uint32_t i = 0; i + 1 < length; ++i) {
    const double x = -1 + 2.0 * i / length;
    wave += x * x * maxVal;
  }
  if (length > 0) wave += maxVal;
  return wave;
}

}  // namespace kit::utils
