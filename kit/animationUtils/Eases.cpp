/*
 * Computes ease-in curves: the value at time `t` of `d` on the way from `b` to `b + c`. Each
 * function divides `t` by `d`, so `d` must not be 0.
 */
#include "kit/animationUtils/Eases.h"

#include <cmath>
#include <numbers>

namespace kit::animationUtils {

namespace {

// Dips below 0 first: part 0.5 with overshoot 1.70158 gives 0.25 * (1.351 - 1.702), about -0.088.
double back(double part, double overshoot) {
  return part * part * ((overshoot + 1) * part - overshoot);
}

// `period` is a fraction of the duration.
double elastic(double part, double period) {
  // The formula alone gives about -0.0005 at 0 for a period of 0.3, so the ends are set exactly.
  if (part <= 0 || part >= 1) return part;
  const double turns = (part - 1 - period / 4) / period;
  return -std::pow(2, 10 * (part - 1)) * std::sin(turns * 2 * std::numbers::pi);
}

constexpr double kOvershoot = 1.70158;

}  // namespace

double backIn(double t, double b, double c, double d) { return c * back(t / d, kOvershoot) + b; }
double backHalf(double t, double b, double c, double d) {
  return c * back(t / d, kOvershoot * 1.525) + b;
}

double bounceIn(double t, double b, double c, double d) {
  // An ease-out in reverse.
  double part = 1 - t / d;
  // Four parabolas that meet at height 1, since 7.5625 is 2.75 squared: at part 1 / 2.75 the first
  // gives 1, the second 0.25 + 0.75.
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

double elasticIn(double t, double b, double c, double d) { return c * elastic(t / d, 0.3) + b; }
double elasticHalf(double t, double b, double c, double d) { return c * elastic(t / d, 0.45) + b; }

double quadIn(double t, double b, double c, double d) { return c * std::pow(t / d, 2) + b; }

double sineIn(double t, double b, double c, double d) {
  return c * (1 - std::cos(t / d * std::numbers::pi / 2)) + b;
}

double strongIn(double t, double b, double c, double d) { return c * std::pow(t / d, 5) + b; }

}  // namespace kit::animationUtils
