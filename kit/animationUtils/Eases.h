/*
 * Derives ease-out and ease-in-out curves from ease-in functions and wraps them as callbacks.
 * `out` runs the curve backwards, and `inOut` joins a half-size ease-in to its mirror image.
 */
#pragma once

#include "platform/Callback.h"

// The standard easing equations, as callbacks for a tween's "ease".
namespace kit::animationUtils {

using EaseFunction = double (*)(double t, double b, double c, double d);

// Derives all three eases from the ease-in function. `Half` replaces it in `inOut`.
template <EaseFunction In, EaseFunction Half = In>
struct EaseOf {
  static double in(double t, double b, double c, double d) { return In(t, b, c, d); }
  static double out(double t, double b, double c, double d) {
    // With `quadIn`, b = 10, c = 20 and t at half of d, `In` gives 15 and the result is 20 + 20 -
    // 15 = 25.
    return c + 2 * b - In(d - t, b, c, d);
  }
  static double inOut(double t, double b, double c, double d) {
    // `Half` starts at 0 because its result is halved; `b` is added afterwards. The branches meet
    // at b + c / 2.
    return t < d / 2 ? Half(t * 2, 0, c, d) / 2 + b : c - Half(d * 2 - t * 2, 0, c, d) / 2 + b;
  }

  // Statics of a template have no fixed order of initialization, so another static's initializer
  // cannot rely on these.
  inline static const platform::Callback easeIn = platform::callback(&in);
  inline static const platform::Callback easeOut = platform::callback(&out);
  inline static const platform::Callback easeInOut = platform::callback(&inOut);
};

double backIn(double t, double b, double c, double d);
double backHalf(double t, double b, double c, double d);
double bounceIn(double t, double b, double c, double d);
double cubicIn(double t, double b, double c, double d);
double elasticIn(double t, double b, double c, double d);
double elasticHalf(double t, double b, double c, double d);
double quadIn(double t, double b, double c, double d);
double sineIn(double t, double b, double c, double d);
double strongIn(double t, double b, double c, double d);

using Back = EaseOf<&backIn, &backHalf>;
using Bounce = EaseOf<&bounceIn>;
using Cubic = EaseOf<&cubicIn>;
using Elastic = EaseOf<&elasticIn, &elasticHalf>;
using Quad = EaseOf<&quadIn>;
using Sine = EaseOf<&sineIn>;
using Strong = EaseOf<&strongIn>;

}  // namespace kit::animationUtils
