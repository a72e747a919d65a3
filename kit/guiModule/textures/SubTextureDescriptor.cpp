/*
 * Reads the place of one picture on a sheet from an XML element and works out how to cut it.
 * `cutAt` takes its factor from `factorAt`, then applies that factor to the area, the frame and
 * the offset between them, so that they stay in proportion. A frame side of 0 means that the
 * picture has no frame in that direction.
 */
#include "kit/guiModule/textures/SubTextureDescriptor.h"

#include <cmath>

#include "platform/Numbers.h"

namespace kit::guiModule::textures {

using platform::toInt;

namespace {

double numberOf(const platform::Xml& element, QStringView name) {
  const double number = platform::parseNumber(element.attribute(name));
  // Infinity and NaN become 0, so they never reach `toInt` or the scaling.
  return std::isfinite(number) ? number : 0;
}

}  // namespace

SubTextureDescriptor::SubTextureDescriptor(const platform::Xml& element)
    : Name(element.attribute(u"name")),
      xx(toInt(numberOf(element, u"x"))),
      yy(toInt(numberOf(element, u"y"))),
      wdt(toInt(numberOf(element, u"width"))),
      hgt(toInt(numberOf(element, u"height"))),
      frameX(toInt(numberOf(element, u"frameX"))),
      frameY(toInt(numberOf(element, u"frameY"))),
      frameWidth(numberOf(element, u"frameWidth")),
      frameHeight(numberOf(element, u"frameHeight")) {}

QString SubTextureDescriptor::toString() const {
  QStringList numbers;
  for (const double number : {double(xx), double(yy), double(wdt), double(hgt), double(frameX),
                              double(frameY), frameWidth, frameHeight}) {
    numbers += platform::toText(number);
  }
  return numbers.join(u',');
}

SubTextureDescriptor SubTextureDescriptor::padded(std::uint32_t xPadding,
                                                  std::uint32_t yPadding) const {
  SubTextureDescriptor grown = *this;
  // Calculated as doubles, because an int minus an unsigned number would wrap around. An `xx` of 1
  // with a padding of 2 gives -1, which `cutAt` raises to 0. With `xx` 10, `wdt` 20 and padding 2
  // the result is 8 and 22, so the right edge stays at 30.
  grown.xx = toInt(double(xx) - xPadding);
  grown.yy = toInt(double(yy) - yPadding);
  grown.wdt = toInt(double(wdt) + xPadding);
  grown.hgt = toInt(double(hgt) + yPadding);
  return grown;
}

double SubTextureDescriptor::factorAt(double scale,
                                      const std::optional<gui::Bounds>& bounds) const {
  // With bounds, `scale` is ignored and the factor comes from the framed size, or from the area
  // where a frame side is 0.
  if (!bounds) return scale;
  return gui::LiquidUtils::getScalingFactor(frameWidth == 0 ? std::max(wdt, 1) : frameWidth,
                                            frameHeight == 0 ? std::max(hgt, 1) : frameHeight,
                                            bounds->width(), bounds->height());
}

platform::Cut SubTextureDescriptor::cutAt(double scale,
                                          const std::optional<gui::Bounds>& bounds) const {
  const double factor = factorAt(scale, bounds);
  // Sizes are truncated, but are at least one pixel.
  const auto scaled = [&](double side) { return std::max(toInt(side * std::abs(factor)), 1); };
  const QRect area(std::max(xx, 0), std::max(yy, 0), std::max(wdt, 1), std::max(hgt, 1));
  const QSize size(scaled(area.width()), scaled(area.height()));
  if (frameWidth == 0 && frameHeight == 0) return {area, size, {}, size};
  // The offset is where the trimmed picture lies within its frame. A `frameX` of -4 at factor 0.5
  // puts it 2 pixels from the left.
  return {area,
          size,
          {toInt(-frameX * factor), toInt(-frameY * factor)},
          {scaled(frameWidth == 0 ? area.width() : frameWidth),
           scaled(frameHeight == 0 ? area.height() : frameHeight)}};
}

}  // namespace kit::guiModule::textures
