#pragma once

#include <cmath>
#include <cstdint>
#include <numbers>

namespace devlib::math {

// Angles are radians unless a name says degrees; whole-number results are unsigned and wrap.
class ExtMath {
 public:
  static constexpr double PI = std::numbers::pi;
  static constexpr double DOUBLE_PI = 2 * std::numbers::pi;
  static constexpr double E = std::numbers::e;
  static constexpr double PI_DIV_180 = PI / 180;
  static constexpr double DIV_180_PI = 180 / PI;

  // The signed angle from a0 to a1 the shorter way round.
  static double angleDifferenceRadians(double a0, double a1);
  static double angleDifferenceDegrees(double a0, double a1) {
    return angleDifferenceRadians(a0 * PI_DIV_180, a1 * PI_DIV_180) * DIV_180_PI;
  }
  static double getShortAngleRadians(double a0, double a1) {
    return a0 + angleDifferenceRadians(a0, a1);
  }
  static double getShortAngleDegrees(double a0, double a1) {
    return a0 + angleDifferenceDegrees(a0, a1);
  }

  static double csc(double t) { return 1 / std::sin(t); }
  static double sec(double t) { return 1 / std::cos(t); }
  static double cot(double t) { return 1 / std::tan(t); }
  static double acsc(double t) { return std::asin(1 / t); }
  static double asec(double t) { return std::acos(1 / t); }
  static double acot(double t) { return t == 0 ? PI / 2 : std::atan(1 / t); }

  // The logarithm of a to the base b.
  static double log(double b, double a) { return std::log(a) / std::log(b); }
  static double root(double a, double b) { return std::pow(a, 1 / b); }
  static double random(double a = 0, double b = 1);

  static std::uint32_t gcd(std::uint32_t a, std::uint32_t b);
  static std::uint32_t lcm(std::uint32_t a, std::uint32_t b);
  static std::uint32_t factorial(std::uint32_t n);
  static std::uint32_t perm(std::uint32_t n, std::uint32_t r);
  static std::uint32_t comb(std::uint32_t n, std::uint32_t r);
};

}  // namespace devlib::math
