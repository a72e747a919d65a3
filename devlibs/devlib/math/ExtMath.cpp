/*
 * Holds the longer calculations of ExtMath: the angle difference on which the header's angle
 * helpers build, a random number between two bounds, and whole-number combinatorics.
 */
#include "devlibs/devlib/math/ExtMath.h"

#include <numeric>

#include "platform/Text.h"

namespace devlib::math {

double ExtMath::angleDifferenceRadians(double a0, double a1) {
  // fmod removes whole turns and keeps the sign. What is left of half a turn or more is then moved
  // by a full turn: from 0 to 3π/2 gives -π/2, and exactly π gives -π.
  const double difference = std::fmod(a1 - a0, DOUBLE_PI);
  if (std::abs(difference) < PI) return difference;
  return difference > 0 ? difference - DOUBLE_PI : difference + DOUBLE_PI;
}

double ExtMath::random(double a, double b) { return a + (b - a) * platform::randomReal(); }

std::uint32_t ExtMath::gcd(std::uint32_t a, std::uint32_t b) { return std::gcd(a, b); }

std::uint32_t ExtMath::lcm(std::uint32_t a, std::uint32_t b) {
  // Dividing before multiplying keeps the intermediate value small, and the test for 0 avoids
  // dividing by gcd(0, 0), which is 0.
  return a == 0 || b == 0 ? 0 : a / gcd(a, b) * b;
}

std::uint32_t ExtMath::factorial(std::uint32_t n) {
  std::uint32_t product = 1;
  // From 34! on the wrapped product stays 0.
  for (std::uint32_t i = 2; i <= n && product != 0; ++i) product *= i;
  return product;
}

std::uint32_t ExtMath::perm(std::uint32_t n, std::uint32_t r) {
  if (r > n) return 0;
  std::uint32_t product = 1;
  // Multiplies the r largest factors: perm(5, 2) is 4 * 5 = 20.
  for (std::uint32_t i = n - r + 1; i <= n && product != 0; ++i) product *= i;
  return product;
}

std::uint32_t ExtMath::comb(std::uint32_t n, std::uint32_t r) {
  if (r > n) return 0;
  std::uint64_t result = 1;
  // After step i the result is comb(n, i), so each division is exact while the product fits 64
  // bits: comb(5, 2) goes 5, then 5 * 4 / 2 = 10.
  for (std::uint32_t i = 1; i <= std::min(r, n - r); ++i) result = result * (n - i + 1) / i;
  return static_cast<std::uint32_t>(result);
}

}  // namespace devlib::math
