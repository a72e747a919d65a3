#include "client/common/StartupRows.h"

#include "platform/PerRun.h"

namespace der2::common {

StartupRows& StartupRows::get() {
  static platform::PerRun<StartupRows> rows;
  return *rows;
}

platform::Value StartupRows::call(const QString& name, const platform::Value& argument) {
  const auto service = get().calls.value(name);
  return service ? service(argument) : platform::Value();
}

}  // namespace der2::common
