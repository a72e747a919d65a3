#pragma once

#include <cstdint>

namespace platform {

// Exists while an answer from the network is expected: to a request, or on a socket that is
// connecting or has just sent something. A stepped clock stands still meanwhile, so that tests and
// tools do not depend on the speed of servers.
class Awaited {
 public:
  Awaited() { ++count_, ++latest_; }
  ~Awaited() { --count_; }
  Awaited(const Awaited&) = delete;
  Awaited& operator=(const Awaited&) = delete;

  static bool any() { return count_ > 0; }
  // Grows with each new `Awaited`.
  static std::uint64_t latest() { return latest_; }

 private:
  static inline int count_ = 0;
  static inline std::uint64_t latest_ = 0;
};

// Exists while a connection is open, on which something may arrive at any time. A stepped clock
// then gives each of its steps a millisecond of real time.
class OpenLine {
 public:
  OpenLine() { ++count_; }
  ~OpenLine() { --count_; }
  OpenLine(const OpenLine&) = delete;
  OpenLine& operator=(const OpenLine&) = delete;

  static bool any() { return count_ > 0; }

 private:
  static inline int count_ = 0;
};

}  // namespace platform
