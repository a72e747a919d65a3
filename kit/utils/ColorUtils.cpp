/*
 * Takes packed colours apart, works on the channels as plain numbers and packs them again, and
 * paints gradient rectangles. Methods that compute a new colour read it through HexToRGB and write
 * it through RGBtoHex, which clamps each channel, so the arithmetic between the two may leave the
 * range 0 to 255. The hue conversions work on separate channels and bypass that pair. The gradient
 * methods choose colours, alphas, places, angle and corner, and hand them to draw, which does the
 * painting. No state is kept between calls.
 */
#include "kit/utils/ColorUtils.h"

#include <cmath>

#include "kit/utils/PrimitivesTools.h"
#include "platform/Numbers.h"

namespace kit::utils {

using platform::Container;

namespace {

// A quarter turn in radians, which runs a gradient from top to bottom.
constexpr double kDown = 1.5707963267948966;

double channel(double value) { return PrimitivesTools::constrain(value, 0, 255); }

// Evenly spread from 0 to 255.
QList<double> evenRatios(qsizetype count) {
  QList<double> ratios;
  for (qsizetype i = 0; i < count; ++i) {
    // A single colour gets 0, which avoids a division by zero; three colours get 0, 127.5 and 255.
    ratios += count > 1 ? 255.0 * static_cast<double>(i) / static_cast<double>(count - 1) : 0;
  }
  return ratios;
}

struct Fill {
  // Just a reference, so the list has to outlive the Fill. Here each Fill lasts for one call of
  // draw.
  const QList<std::uint32_t>& colors;
  QList<double> alphas;
  QList<double> ratios;
  double turn = kDown;
};

void draw(Container& container, const Fill& fill, double wdt, double hgt, double corner,
          std::uint32_t outline, double thickness) {
  platform::Graphics& graphics = container.graphics();
  graphics.gradientFill(fill.colors, fill.alphas, fill.ratios, QRectF(0, 0, wdt, hgt), fill.turn);
  // kNone has bits set above the 24 of a colour, so it cannot be mistaken for white, 0xffffff.
  if (outline != ColorUtils::kNone) graphics.line(thickness, outline, 1, true);
  if (corner > 0)
    graphics.roundRect(0, 0, wdt, hgt, corner);
  else
    graphics.rect(0, 0, wdt, hgt);
  graphics.line();
  graphics.endFill();
}

}  // namespace

// The order is red, green, blue and then the top byte: 0xff336699 gives 51, 102, 153, 255.
std::array<int, 4> ColorUtils::HexToRGB(std::uint32_t color) {
  const auto byte = [&](int shift) { return static_cast<int>(color >> shift & 0xff); };
  return {byte(16), byte(8), byte(0), byte(24)};
}

// Clamps before shifting, since a channel above 255 would spill into its neighbour's bits. The
// alpha is ignored and the top byte of the result is 0.
std::uint32_t ColorUtils::RGBtoHex(double red, double green, double blue, double /*alpha*/) {
  const auto whole = [](double value) { return platform::toUint(channel(value)); };
  return whole(red) << 16 | whole(green) << 8 | whole(blue);
}

std::uint32_t ColorUtils::darken(std::uint32_t color, std::uint32_t sub) {
  const std::array<int, 4> c = HexToRGB(color);
  // As a double, the difference can drop below zero and be clamped to 0; unsigned arithmetic would
  // wrap to a huge number and end as 255. Taking 0x20 from 0x102030 gives 0x000010.
  const double less = sub;
  return RGBtoHex(c[0] - less, c[1] - less, c[2] - less);
}

std::array<double, 3> ColorUtils::rgbToHsl(double r, double g, double b) {
  r /= 255;
  g /= 255;
  b /= 255;
  const double max = std::max({r, g, b});
  const double min = std::min({r, g, b});
  const double d = max - min;
  double hue = 0;
  // Greys have no hue; leaving it at 0 avoids dividing by zero.
  if (d != 0) {
    if (max == r)
      hue = (g - b) / d + (g < b ? 6 : 0);
    else if (max == g)
      hue = (b - r) / d + 2;
    else
      hue = (r - g) / d + 4;
  }
  // The hue was counted in sixths of the circle: pure blue has 4, which becomes about 0.667. Black
  // has a maximum of 0, so its saturation is set rather than divided.
  return {hue / 6, max == 0 ? 0 : d / max, max};
}

// The results run from 0 to 255 and are not rounded. Hue 90 at full saturation and value lies
// halfway through sector 1 and gives 127.5, 255, 0.
std::array<double, 3> ColorUtils::hslToRgb(double h, double s, double l) {
  const double sector = std::floor(h / 60);
  const double f = h / 60 - sector;
  const double v = 255 * l / 100;
  const double sat = s / 100;
  const double p = v * (1 - sat);
  const double q = v * (1 - f * sat);
  const double t = v * (1 - (1 - f) * sat);
  // A hue of 360 wraps to sector 0. A hue of -30 leaves a remainder of -1 and falls through to
  // black.
  switch (platform::toInt(std::fmod(sector, 6))) {
    case 0:
      return {v, t, p};
    case 1:
      return {q, v, p};
    case 2:
      return {p, v, t};
    case 3:
      return {p, q, v};
    case 4:
      return {t, p, v};
    case 5:
      return {v, p, q};
    default:
      return {0, 0, 0};
  }
}

double ColorUtils::Intencity(std::uint32_t color) {
  const std::array<int, 4> c = HexToRGB(color);
  return std::sqrt(c[0] * c[0] + c[1] * c[1] + c[2] * c[2]);
}

std::uint32_t ColorUtils::SetIntencity(std::uint32_t color, double intensity) {
  const double present = Intencity(color);
  // Black would divide by zero below, so it stays black whatever the intensity.
  if (present == 0) return color & 0xffffff;
  const double factor = PrimitivesTools::constrain(intensity, 0, MAX_INTENCITY) / present;
  const std::array<int, 4> c = HexToRGB(color);
  // The common factor keeps the proportions until a channel passes 255 and is clamped: 0xff0000
  // stays as it is when 400 is asked for.
  return RGBtoHex(c[0] * factor, c[1] * factor, c[2] * factor);
}

std::uint32_t ColorUtils::getBetweenColourByPercent(double percent, std::uint32_t highColor,
                                                    std::uint32_t lowColor) {
  const double part = PrimitivesTools::constrain(percent, 0, 1);
  const std::array<int, 4> high = HexToRGB(highColor);
  const std::array<int, 4> low = HexToRGB(lowColor);
  // A part of 0 gives highColor and 1 gives lowColor.
  const auto between = [&](std::size_t i) { return high[i] + (low[i] - high[i]) * part; };
  return RGBtoHex(between(0), between(1), between(2));
}

QList<std::uint32_t> ColorUtils::getHarmonies(std::uint32_t color, double weight) {
  const std::array<int, 4> c = HexToRGB(color);
  const double w = channel(weight);
  // Replaces blue, green and red by the weight one at a time, then green with blue, red with blue,
  // and red with green.
  return {RGBtoHex(c[0], c[1], w), RGBtoHex(c[0], w, c[2]), RGBtoHex(w, c[1], c[2]),
          RGBtoHex(c[0], w, w),    RGBtoHex(w, c[1], w),    RGBtoHex(w, w, c[2])};
}

void ColorUtils::tint(platform::DisplayObject& object, std::uint32_t color) {
  const std::array<int, 4> c = HexToRGB(color);
  platform::ColourMatrix matrix;
  matrix.numbers.fill(0);
  // The matrix has four rows of five, and the last column is a constant that is added. With the
  // factors at 0, red, green and blue become that constant, while the 1 at index 18 carries the
  // alpha through.
  for (std::size_t row = 0; row < 3; ++row) matrix.numbers[row * 5 + 4] = c[row];
  matrix.numbers[18] = 1;
  object.setFilters({matrix});
}

void ColorUtils::GradientVerticalRoundedRectFillSprite(Container& container,
                                                       const QList<std::uint32_t>& colors,
                                                       double wdt, double hgt, unsigned fillette,
                                                       std::uint32_t outlineColor,
                                                       double outlineThikness) {
  draw(container, {colors, {}, evenRatios(colors.size())}, wdt, hgt, fillette, outlineColor,
       outlineThikness);
}

void ColorUtils::GradientVerticalRectFillSprite(Container& container,
                                                const QList<std::uint32_t>& colors, double wdt,
                                                double hgt, double rot, std::uint32_t outlineColor,
                                                double outlineThikness) {
  draw(container, {colors, {}, evenRatios(colors.size()), rot}, wdt, hgt, 0, outlineColor,
       outlineThikness);
}

void ColorUtils::GradientVerticalRoundedRectFillSpriteWithAlphas(
    Container& container, const QList<std::uint32_t>& colors, const QList<double>& alphas,
    double wdt, double hgt, unsigned fillette, std::uint32_t outlineColor, double outlineThikness) {
  draw(container, {colors, alphas, evenRatios(colors.size())}, wdt, hgt, fillette, outlineColor,
       outlineThikness);
}

void ColorUtils::GradientVerticalRoundedRectFillSpriteRatios(
    Container& container, const QList<std::uint32_t>& colors, const QList<double>& ratios,
    double wdt, double hgt, unsigned fillette, std::uint32_t outlineColor, double outlineThikness) {
  QList<double> places;
  // Callers give places from 0 to 1, and the gradient takes 0 to 255, so 0.5 becomes 127.5.
  for (const double ratio : ratios) places += ratio * 255;
  draw(container, {colors, {}, places}, wdt, hgt, fillette, outlineColor, outlineThikness);
}

}  // namespace kit::utils
