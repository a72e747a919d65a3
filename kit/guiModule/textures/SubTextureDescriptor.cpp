#include "kit/guiModule/textures/SubTextureDescriptor.h"

#include <cmath>

#include "platform/Numbers.h"

namespace kit::guiModule::textures {

using platform::make;
using platform::Pixels;
using platform::Ref;
using platform::toInt;

namespace {

double numberOf(const platform::Xml& element, QStringView name) {
  const double number = platform::parseNumber(element.attribute(name));
  return std::isfinite(number) ? number : 0;
}

// Sizes are cut toward zero, but nothing vanishes.
Ref<Pixels> blank(double width, double height) {
  return make<Pixels>(std::max(width, 1.0), std::max(height, 1.0), true, 0);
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
  grown.xx = toInt(double(xx) - xPadding);
  grown.yy = toInt(double(yy) - yPadding);
  grown.wdt = toInt(double(wdt) + xPadding);
  grown.hgt = toInt(double(hgt) + yPadding);
  return grown;
}

double SubTextureDescriptor::factorAt(double scale,
                                      const std::optional<gui::Bounds>& bounds) const {
  if (!bounds) return scale;
  return gui::LiquidUtils::getScalingFactor(frameWidth == 0 ? std::max(wdt, 1) : frameWidth,
                                            frameHeight == 0 ? std::max(hgt, 1) : frameHeight,
                                            bounds->width(), bounds->height());
}

QSize SubTextureDescriptor::sizeAt(double scale, const std::optional<gui::Bounds>& bounds) const {
  const double factor = factorAt(scale, bounds);
  const auto side = [&](int own, double frame) {
    return std::max(toInt((frame == 0 ? std::max(own, 1) : frame) * std::abs(factor)), 1);
  };
  return {side(wdt, frameWidth), side(hgt, frameHeight)};
}

Ref<Pixels> SubTextureDescriptor::cutFrom(const SpriteSheet& sheet, double scale,
                                          const std::optional<gui::Bounds>& bounds) const {
  const QRect area(std::max(xx, 0), std::max(yy, 0), std::max(wdt, 1), std::max(hgt, 1));
  Ref<Pixels> picture = sheet ? sheet.part(area) : blank(wdt, hgt);
  const double factor = factorAt(scale, bounds);
  const auto scaled = [&](int side) { return std::max(toInt(side * std::abs(factor)), 1); };
  if (factor != 1) picture = picture->resized(scaled(area.width()), scaled(area.height()));
  if (frameWidth == 0 && frameHeight == 0) return picture;

  const QSize size = sizeAt(scale, bounds);
  const Ref<Pixels> framed = blank(size.width(), size.height());
  framed->copyFrom(*picture, {0, 0, picture->width(), picture->height()},
                   {toInt(-frameX * factor), toInt(-frameY * factor)});
  return framed;
}

}  // namespace kit::guiModule::textures
