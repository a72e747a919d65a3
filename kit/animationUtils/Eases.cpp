#include "kit/animationUtils/Eases.h"

#include <cmath>
#include <numbers>

namespace kit::animationUtils {

double backIn(double t, double b, double c, double d) {
  constexpr double kOvershoot = 1.70158;
  const double part = t / d;
  return c * part * part * ((kOvershoot + 1) * part - kOvershoot) + b;
}

double bounceIn(double t, double b, double c, double d) {
  // The bounces of the way out, seen backwards.
  double part = 1 - t / d;
  double height = 0;
  if (part < 1 / 2.75) {
    height = 7.5625 * part * part;
  } else if (part < 2 / 2.75) {
    part -= 1.5 / 2.75;
    height = 7.5625 * part * part + 0.75;
  } else if (part < 2.5 / 2.75) {
    part -= 2.25 / 2.75;
    height = 7.5625 * part * part + 0.9375;
  } else {
    part -= 2.625 / 2.75;
    height = 7.5625 * part * part + 0.984375;
  }
  return c - c * height + b;
}

double cubicIn(double t, double b, double c, double d) { return c * std::pow(t / d, 3) + b; }

double elasticIn(double t, double b, double c, double d) {
  if (t <= 0) return b;
  if (t >= d) return b + c;
  const double period = d * 0.3;
  const double part = t / d - 1;
  return b - c * std::pow(2, 10 * part) *
                 std::sin((part * d - period / 4) * 2 * std::numbers::pi / period);
}

double strongIn(double t, double b, double c, double d) { return c * std::pow(t / d, 5) + b; }

}  // namespace kit::animationUtils
