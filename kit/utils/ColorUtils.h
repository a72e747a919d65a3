/*
 * Offers colour arithmetic and gradient painting as static functions without shared state. Colours
 * travel as packed numbers with red in the highest of the three bytes, and HexToRGB and RGBtoHex
 * convert between that form and channels from 0 to 255. The painting functions draw into a
 * container supplied by the caller and return nothing.
 */
#pragma once

#include <QList>
#include <array>

#include "platform/Container.h"

namespace kit::utils {

// Arithmetic on 24-bit colours, and gradient fills from top to bottom.
class ColorUtils {
 public:
  // The intensity of white: the square root of 3 times 255 squared.
  static constexpr double MAX_INTENCITY = 441.6729559300637;
  // As an outline colour, means no outline.
  static constexpr std::uint32_t kNone = 4294967295;

  // Here `sub` is one amount taken from every channel, not a colour; channels stop at 0.
  static std::uint32_t darken(std::uint32_t color, std::uint32_t sub);
  // Hue, saturation and value, each from 0 to 1.
  static std::array<double, 3> rgbToHsl(double r, double g, double b);
  // Takes the hue in degrees, and saturation and value in percent.
  static std::array<double, 3> hslToRgb(double h, double s, double l);
  static std::array<int, 4> HexToRGB(std::uint32_t color);
  // Channels outside 0 to 255 are clamped, and `alpha` has no effect.
  static std::uint32_t RGBtoHex(double red, double green, double blue, double alpha = 100);
  static double Intencity(std::uint32_t color);
  // The intensity is clamped to the range from 0 to MAX_INTENCITY.
  static std::uint32_t SetIntencity(std::uint32_t color, double intensity);
  // Despite the name, `percent` runs from 0 to 1 and is clamped to that.
  static std::uint32_t getBetweenColourByPercent(double percent, std::uint32_t highColor,
                                                 std::uint32_t lowColor);
  static QList<std::uint32_t> getHarmonies(std::uint32_t color, double weight);
  // Gives every pixel the colour, and keeps its transparency.
  static void tint(platform::DisplayObject& object, std::uint32_t color);

  static void GradientVerticalRoundedRectFillSprite(platform::Container& container,
                                                    const QList<std::uint32_t>& colors, double wdt,
                                                    double hgt, unsigned fillette,
                                                    std::uint32_t outlineColor = kNone,
                                                    double outlineThikness = 1);
  // The angle `rot` is in radians; the default points down.
  static void GradientVerticalRectFillSprite(platform::Container& container,
                                             const QList<std::uint32_t>& colors, double wdt,
                                             double hgt, double rot = 1.5707963267948966,
                                             std::uint32_t outlineColor = kNone,
                                             double outlineThikness = 1);
  static void GradientVerticalRoundedRectFillSpriteWithAlphas(
      platform::Container& container, const QList<std::uint32_t>& colors,
      const QList<double>& alphas, double wdt, double hgt, unsigned fillette,
      std::uint32_t outlineColor = kNone, double outlineThikness = 1);
  // Each ratio is a place from 0 at the start to 1 at the end.
  static void GradientVerticalRoundedRectFillSpriteRatios(platform::Container& container,
                                                          const QList<std::uint32_t>& colors,
                                                          const QList<double>& ratios, double wdt,
                                                          double hgt, unsigned fillette,
                                                          std::uint32_t outlineColor = kNone,
                                                          double outlineThikness = 1);
};

}  // namespace kit::utils
