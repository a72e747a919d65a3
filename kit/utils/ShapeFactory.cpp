/*
 * Draws simple shapes with vector graphics and either returns them as sprites or turns them into
 * bitmaps, and works out scales for fitting pictures into a box. Bitmap variants first build a
 * sprite and then pass it to BitmapTools::createBitmap with the padding. Rounded shapes share one
 * path routine, which expects the fill to be open already. The Constrainer methods get their scale
 * from scaleFor and leave the resampling to BitmapTools::getScaledBitmap.
 */
#include "kit/utils/ShapeFactory.h"

#include "platform/Error.h"

namespace kit::utils {

using platform::Container;
using platform::Graphics;
using platform::make;

namespace {

// Opens the fill and, if wanted, the outline, so it has to run before the shape is drawn. Either
// kNone as the colour or a thickness of 0 leaves the outline out.
void begin(Graphics& graphics, std::uint32_t color, double alpha, std::uint32_t lineColor,
           double lineThickness, bool hinting) {
  graphics.fill(color, alpha);
  if (lineColor != ShapeFactory::kNone && lineThickness != 0) {
    graphics.line(lineThickness, lineColor, 1, hinting);
  }
}

// Begins at the lower left corner and runs clockwise.
void roundedPath(Graphics& graphics, double w, double h, double rad,
                 const ShapeFactory::Corners& corners) {
  // Each straight edge stops `rad` short of a rounded corner, and the curve then bridges the gap
  // with the corner itself as its control point. A square corner is reached by the line alone.
  // With w 100 and rad 10, the top edge runs from 10 to 90.
  graphics.moveTo(0, corners.bottomLeft ? h - rad : h);
  graphics.lineTo(0, corners.topLeft ? rad : 0);
  if (corners.topLeft) graphics.curveTo(0, 0, rad, 0);
  graphics.lineTo(corners.topRight ? w - rad : w, 0);
  if (corners.topRight) graphics.curveTo(w, 0, w, rad);
  graphics.lineTo(w, corners.bottomRight ? h - rad : h);
  if (corners.bottomRight) graphics.curveTo(w, h, w - rad, h);
  graphics.lineTo(corners.bottomLeft ? rad : 0, h);
  if (corners.bottomLeft) graphics.curveTo(0, h, 0, h - rad);
  // Closes the fill that the caller opened.
  graphics.endFill();
}

}  // namespace

ShapeFactory::Bitmap ShapeFactory::createRect(double w, double h, std::uint32_t color, double alpha,
                                              std::uint32_t lineColor, unsigned lineThickness,
                                              double padX, double padY, bool smooth) {
  const Sprite shape = make<Container>();
  begin(shape->graphics(), color, alpha, lineColor, lineThickness, true);
  shape->graphics().rect(0, 0, w, h);
  return BitmapTools::createBitmap(*shape, padX, padY, smooth);
}

ShapeFactory::Bitmap ShapeFactory::createCirc(int r, std::uint32_t color, double alpha,
                                              std::uint32_t lineColor, double lineThickness,
                                              double padX, double padY, bool smooth) {
  // The temporary sprite lives until the end of this statement, long enough to be turned into
  // pixels.
  return BitmapTools::createBitmap(*createCircSprite(r, color, alpha, lineColor, lineThickness),
                                   padX, padY, smooth);
}

ShapeFactory::Sprite ShapeFactory::createCircSprite(int r, std::uint32_t color, double alpha,
                                                    std::uint32_t lineColor, double lineThickness) {
  const Sprite shape = make<Container>();
  begin(shape->graphics(), color, alpha, lineColor, lineThickness, false);
  // Centred at (r, r), so that the circle's box starts at the origin like the other shapes.
  shape->graphics().circle(r, r, r);
  return shape;
}

ShapeFactory::Sprite ShapeFactory::customRoundRectSprite(
    int w, int h, int rad, std::uint32_t fillColor, std::uint32_t lineColor, double fillAlpha,
    double lineAlpha, double lineThickness, const Corners& corners, const Sprite& container) {
  // A container passed in is drawn on and returned; otherwise a new one is made.
  const Sprite shape = container ? container : make<Container>();
  Graphics& graphics = shape->graphics();
  // Removes earlier drawing, so a reused container can be redrawn with a new size or colour. Its
  // children are not touched here.
  graphics.clear();
  graphics.fill(fillColor, fillAlpha);
  // Does not go through begin: the outline has its own alpha, and the colour is passed on without
  // a test for kNone.
  graphics.line(lineThickness, lineColor, lineAlpha, true);
  roundedPath(graphics, w, h, rad, corners);
  return shape;
}

ShapeFactory::Bitmap ShapeFactory::customRoundRect(int w, int h, int rad, std::uint32_t fillColor,
                                                   std::uint32_t lineColor, double fillAlpha,
                                                   double lineAlpha, double lineThickness,
                                                   const Corners& corners, double padX, double padY,
                                                   bool smooth) {
  return BitmapTools::createBitmap(
      *customRoundRectSprite(w, h, rad, fillColor, lineColor, fillAlpha, lineAlpha, lineThickness,
                             corners),
      padX, padY, smooth);
}

ShapeFactory::Sprite ShapeFactory::customRoundGradientRect(int w, int h, int rad,
                                                           const QList<std::uint32_t>& fillColors,
                                                           double rotation,
                                                           const Corners& corners) {
  QList<double> ratios;
  // At least 1, so that a single colour does not divide by zero.
  const double steps = static_cast<double>(std::max<qsizetype>(fillColors.size() - 1, 1));
  for (qsizetype i = 0; i < fillColors.size(); ++i) {
    // Spreads the colours from 50 to 250 instead of over the full 0 to 255, which leaves a plain
    // band at either end. Three colours land at 50, 150 and 250, and a single one at 50.
    ratios += 50 + static_cast<double>(i) * 200 / steps;
  }
  const Sprite shape = make<Container>();
  shape->graphics().gradientFill(fillColors, {}, ratios, QRectF(0, 0, w, h), rotation);
  roundedPath(shape->graphics(), w, h, rad, corners);
  return shape;
}

ShapeFactory::Sprite ShapeFactory::customGradientRect(int w, int h, double rotation,
                                                      const QList<std::uint32_t>& fillColors,
                                                      const QList<double>& alphas,
                                                      const QList<double>& ratios) {
  const Sprite shape = make<Container>();
  // Alphas and ratios are passed on as given, so the ratios must already be on the scale from 0 to
  // 255.
  shape->graphics().gradientFill(fillColors, alphas, ratios, QRectF(0, 0, w, h), rotation);
  shape->graphics().rect(0, 0, w, h);
  return shape;
}

ShapeFactory::Bitmap ShapeFactory::createTringle(bool isUp, unsigned w, unsigned h,
                                                 std::uint32_t color, double alpha,
                                                 std::uint32_t lineColor, double lineThickness,
                                                 double padX, double padY, bool smooth) {
  const Sprite shape = make<Container>();
  Graphics& graphics = shape->graphics();
  begin(graphics, color, alpha, lineColor, lineThickness, true);
  // The height of the tip; the base lies at h - tip, on the opposite side. With w 10 and h 6,
  // pointing up gives a tip at (5, 0) and a base at 6, and pointing down gives a tip at (5, 6) and
  // a base at 0.
  const double tip = isUp ? 0 : h;
  graphics.moveTo(w / 2.0, tip);
  graphics.lineTo(w, h - tip);
  graphics.lineTo(0, h - tip);
  // Returns to the tip so that the outline has its third side.
  graphics.lineTo(w / 2.0, tip);
  return BitmapTools::createBitmap(*shape, padX, padY, smooth);
}

ShapeFactory::Sprite ShapeFactory::createLine(double wdt, int thick, std::uint32_t color,
                                              double alpha) {
  const Sprite shape = make<Container>();
  // Still returns a sprite, just an empty one, so callers need no null check.
  if (color == kNone || thick == 0) return shape;
  shape->graphics().line(thick, color, alpha);
  shape->graphics().moveTo(0, 0);
  shape->graphics().lineTo(wdt, 0);
  return shape;
}

namespace {

// The scale at which the object fits into the box or covers it. A side of 0 has no limit.
double scaleFor(const platform::DisplayObject& object, int w, int h, bool cover) {
  // With both sides unlimited there is no scale to derive.
  if (w == 0 && h == 0) throw platform::Error("illegal bitmap data");
  const double horizontal = w / object.width();
  const double vertical = h / object.height();
  // An unlimited side has a computed scale of 0, which would win the minimum below, so the other
  // side decides alone.
  if (w == 0) return vertical;
  if (h == 0) return horizontal;
  // An object of 200 by 100 in a box of 50 by 50 has the scales 0.25 and 0.5. Fitting takes 0.25
  // and gives 50 by 25; covering takes 0.5 and gives 100 by 50.
  return cover ? std::max(horizontal, vertical) : std::min(horizontal, vertical);
}

}  // namespace

// Just computes the scale and leaves the object as it is. The scale exceeds 1 when the object is
// smaller than the box. Throws if both sides are 0.
double Constrainer::constrainDisplayObj(const platform::DisplayObject& object, int w, int h) {
  return scaleFor(object, w, h, false);
}

BitmapTools::Bitmap Constrainer::constrainBitmap(const platform::DisplayObject& object, int w,
                                                 int h, bool dispose) {
  // The scale is relative to the object's present width and height. The `dispose` flag is handed
  // on to getScaledBitmap.
  return BitmapTools::getScaledBitmap(object, constrainDisplayObj(object, w, h), dispose);
}

BitmapTools::Bitmap Constrainer::constrainBitmapData(const BitmapTools::Pixels& image, int w,
                                                     int h) {
  // Wraps the pixels in a temporary bitmap, because the scale is worked out from a display object.
  return constrainBitmap(*make<platform::Bitmap>(image), w, h);
}

BitmapTools::Bitmap Constrainer::cropBitmap(const platform::DisplayObject& object, int w, int h) {
  // Scales until the box is covered and cuts nothing off here, so one side of the result can be
  // longer than the box.
  return BitmapTools::getScaledBitmap(object, scaleFor(object, w, h, true));
}

}  // namespace kit::utils
