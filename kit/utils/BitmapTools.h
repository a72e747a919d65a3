#pragma once

#include <optional>

#include "platform/Bitmap.h"
#include "platform/Container.h"

namespace kit::utils {

// Turns display objects into pictures, and pictures into other pictures. Sizes are truncated to
// whole pixels.
class BitmapTools {
 public:
  using Pixels = platform::Ref<platform::Pixels>;
  using Bitmap = platform::Ref<platform::Bitmap>;
  using Object = platform::DisplayObject;
  // As an outline colour, means no outline.
  static constexpr std::uint32_t kNone = 4294967295;

  // The whole object with a margin around it; a single white pixel if that is smaller than a pixel.
  static Pixels createBitmapData(const Object& object, double xPad = 0, double yPad = 0,
                                 bool transparent = true, std::uint32_t fillColor = 0);
  // Like `createBitmapData`, but returns an empty bitmap after an error.
  static Bitmap createBitmap(const Object& object, double xPad = 0, double yPad = 0,
                             bool smooth = true, bool transparent = true,
                             std::uint32_t fillColor = 0);
  // The result is at least one pixel wide and high.
  static Bitmap ScaleBitmapData(const Pixels& image, double scaleX,
                                std::optional<double> scaleY = std::nullopt, bool dispose = false,
                                bool transparent = true, std::uint32_t fillColor = 0);
  static Bitmap getScaledBitmap(const Object& object, double scale, bool dispose = false,
                                bool transparent = true, std::uint32_t fillColor = 0);
  static Bitmap getScaledAxisBitmap(const Object& object, double scaleX, double scaleY);
  static Bitmap CreateScaledBitmap(const Object& object, double scale, double xPad = 0,
                                   double yPad = 0);
  static Pixels ScaleToBitmapData(const Pixels& image, double scale);
  // Leaves room for the glows and shadows of the object's filters.
  static Bitmap ReturnFilteredBitmap(const Object& object, double padding = 20,
                                     bool trimTransperentPixels = false);

  // Removes transparent edges. Returns an empty bitmap if nothing is visible.
  static Bitmap trim(const Pixels& image);
  // These two round sizes up.
  static Pixels CreateSubBitmapData(const Object& object, const QRectF& bounds);
  static Bitmap CreateSubBitmap(const Object& object, const QRectF& bounds);
  static Pixels getSubBitmapData(const Pixels& image, const QRectF& bounds);
  static Pixels CloneBitmapData(const Pixels& image,
                                const std::optional<QRectF>& bounds = std::nullopt);

  static Bitmap RoundCutImage(const Object& picture);
  static Bitmap FilletteCutImage(const Object& picture, double fillette = 20,
                                 std::uint32_t outlineColor = kNone, double outlineThickness = 1);
  static platform::Ref<platform::Container> FilletteCutSprite(
      const platform::Ref<platform::Container>& container, double fillette = 20,
      std::uint32_t outlineColor = kNone, double outlineThickness = 1);

  static void drawArc(platform::Container& container, double centerX, double centerY, double radius,
                      double startAngle, double endAngle, int direction = 1);
  static QList<QPointF> DrawArc(double center_x, double center_y, double radius, double angle_from,
                                double angle_to, double precision);
  static QList<double> CreateParabolicWave(std::uint32_t length, double maxVal);
};

}  // namespace kit::utils
