#pragma once

#include <cstdint>

#include "platform/Callback.h"

namespace kit::utils {

// Delayed calls by id. The first id is 0; use 4294967295 for "none".
class TimerUtils {
 public:
  static std::uint32_t setTimeOut(const platform::Callback& function, double milliseconds,
                                  const QList<platform::Value>& arguments = {});
  // Does nothing for a call that is done.
  static void clearTimeOut(std::uint32_t id);
};

}  // namespace kit::utils
