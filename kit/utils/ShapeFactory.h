/*
 * Declares static helpers that build plain shapes and that work out or apply a scale for pictures.
 * The shape functions come in two forms: those that return a `Bitmap` take padding and a smoothing
 * flag, while those that return a `Sprite` hand out a reference to a container. Neither class has
 * data of its own, so its functions need no object and no setup call.
 */
#pragma once

#include "kit/utils/BitmapTools.h"

namespace kit::utils {

// Which corners are rounded.
struct Corners {
  // By default only the upper two corners are rounded, so passing `{}` gives a shape with a square
  // bottom edge. A box that is rounded all over needs `{true, true, true, true}`.
  bool topLeft = true;
  bool topRight = true;
  bool bottomRight = false;
  bool bottomLeft = false;
};

// Plain shapes, drawn or as pictures. An outline is drawn when it has a colour and a thickness.
class ShapeFactory {
 public:
  using Bitmap = BitmapTools::Bitmap;
  using Sprite = platform::Ref<platform::Container>;
  using Corners = utils::Corners;
  // The same constant as in `BitmapTools`, so colours can be passed on between both classes. 0
  // can't mean "no colour", since it is a real one and the default fill of several shapes.
  static constexpr std::uint32_t kNone = BitmapTools::kNone;

  // An outline needs both `lineColor` and `lineThickness`, as both defaults turn it off. The
  // thickness is a whole number here, unlike in `createCirc`: 0.5 would arrive as 0 and leave the
  // outline out.
  static Bitmap createRect(double w, double h, std::uint32_t color = 0, double alpha = 1,
                           std::uint32_t lineColor = kNone, unsigned lineThickness = 0,
                           double padX = 0, double padY = 0, bool smooth = true);
  static Bitmap createCirc(int r, std::uint32_t color = 0, double alpha = 1,
                           std::uint32_t lineColor = kNone, double lineThickness = 0,
                           double padX = 0, double padY = 0, bool smooth = true);
  static Sprite createCircSprite(int r, std::uint32_t color = 0, double alpha = 1,
                                 std::uint32_t lineColor = kNone, double lineThickness = 0);
  // Unlike `createRect`, this has an outline by default, with colour 0 and thickness 1. Mind the
  // order too: `lineColor` comes before `fillAlpha`, and swapped numbers would still compile.
  static Bitmap customRoundRect(int w, int h, int rad, std::uint32_t fillColor = 0xffffff,
                                std::uint32_t lineColor = 0, double fillAlpha = 1,
                                double lineAlpha = 1, double lineThickness = 1,
                                const Corners& corners = {}, double padX = 0, double padY = 0,
                                bool smooth = true);
  static Sprite customRoundRectSprite(int w, int h, int rad, std::uint32_t fillColor = 0xffffff,
                                      std::uint32_t lineColor = 0, double fillAlpha = 1,
                                      double lineAlpha = 1, double lineThickness = 1,
                                      const Corners& corners = {},
                                      const Sprite& container = nullptr);
  static Sprite customRoundGradientRect(int w, int h, int rad,
                                        const QList<std::uint32_t>& fillColors,
                                        double rotation = 1.57, const Corners& corners = {});
  // Nothing has a default here: the caller gives the rotation and all three lists.
  // `customRoundGradientRect` requires only the size and the colours, and offers no choice of
  // alphas or ratios.
  static Sprite customGradientRect(int w, int h, double rotation,
                                   const QList<std::uint32_t>& fillColors,
                                   const QList<double>& alphas, const QList<double>& ratios);
  // The sides are unsigned, so a negative result of a calculation must be caught before the call:
  // -1 would arrive as 4294967295.
  static Bitmap createTringle(bool isUp, unsigned w, unsigned h, std::uint32_t color = 0,
                              double alpha = 1, std::uint32_t lineColor = kNone,
                              double lineThickness = 0, double padX = 0, double padY = 0,
                              bool smooth = true);
  static Sprite createLine(double wdt, int thick, std::uint32_t color, double alpha = 1);
};

// Scales pictures to fit into a box or to cover it. A side of 0 has no limit.
class Constrainer {
 public:
  // The object is const, so the result is a number for the caller to apply. Fitting 200 by 100
  // into a box of 100 by 100 takes the smaller ratio, 0.5; covering that box would take the larger
  // one, 1.
  static double constrainDisplayObj(const platform::DisplayObject& object, int w = 0, int h = 0);
  static double constrainBitmapScale(const platform::Bitmap& bitmap, int w = 0, int h = 0) {
    return constrainDisplayObj(bitmap, w, h);
  }
  static BitmapTools::Bitmap constrainBitmap(const platform::DisplayObject& object, int w = 0,
                                             int h = 0, bool dispose = false);
  static BitmapTools::Bitmap constrainBitmapData(const BitmapTools::Pixels& image, int w = 0,
                                                 int h = 0);
  // Covers the box. Scales the picture without cropping it.
  static BitmapTools::Bitmap cropBitmap(const platform::DisplayObject& object, int w = 0,
                                        int h = 0);
};

}  // namespace kit::utils
