#pragma once

#include <cstdint>

namespace platform {

// An answer that the world outside owes us: a request under way, a socket that is connecting or has
// just asked something. A clock that is stepped by hand stands still while there is one, so that
// tests and tools need no luck with the speed of servers.
class Awaited {
 public:
  Awaited() { ++count_, ++latest_; }
  ~Awaited() { --count_; }
  Awaited(const Awaited&) = delete;
  Awaited& operator=(const Awaited&) = delete;

  static bool any() { return count_ > 0; }
  // Grows with each new one.
  static std::uint64_t latest() { return latest_; }

 private:
  static inline int count_ = 0;
  static inline std::uint64_t latest_ = 0;
};

// A connection over which something may come at any time. While there is one, a stepped clock gives
// each of its steps a millisecond of real time.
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
