#include "platform/Ease.h"

#include <cmath>
#include <numbers>

namespace platform::ease {

namespace {

constexpr double kQuarter = std::numbers::pi / 2;

double eased(double time, double start, double change, double duration, double (*curve)(double)) {
  return start + change * (duration <= 0 ? 1 : curve(time / duration));
}

}  // namespace

double linear(double time, double start, double change, double duration) {
  return eased(time, start, change, duration, [](double t) { return t; });
}
double quadIn(double time, double start, double change, double duration) {
  return eased(time, start, change, duration, [](double t) { return t * t; });
}
double quadOut(double time, double start, double change, double duration) {
  return eased(time, start, change, duration, [](double t) { return t * (2 - t); });
}
double quadInOut(double time, double start, double change, double duration) {
  return eased(time, start, change, duration,
               [](double t) { return t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); });
}
double sineIn(double time, double start, double change, double duration) {
  return eased(time, start, change, duration, [](double t) { return 1 - std::cos(t * kQuarter); });
}
double sineOut(double time, double start, double change, double duration) {
  return eased(time, start, change, duration, [](double t) { return std::sin(t * kQuarter); });
}
double sineInOut(double time, double start, double change, double duration) {
  return eased(time, start, change, duration,
               [](double t) { return (1 - std::cos(t * std::numbers::pi)) / 2; });
}

}  // namespace platform::ease
