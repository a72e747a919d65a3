/*
 * Hands out the shared set of rows from a function-local static.
 */
#include "client/common/StartupRows.h"

#include "platform/PerRun.h"

namespace der2::common {

StartupRows& StartupRows::get() {
  static platform::PerRun<StartupRows> rows;
  return *rows;
}

}  // namespace der2::common
