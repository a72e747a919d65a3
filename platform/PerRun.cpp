#include "platform/PerRun.h"

#include <vector>

namespace platform {

namespace {

std::vector<std::function<void()>>& actions() {
  static std::vector<std::function<void()>> list;
  return list;
}

}  // namespace

void atEndOfRun(std::function<void()> action) { actions().push_back(std::move(action)); }

void endRun() {
  // Destroying one value may create another, which must go, too.
  while (!actions().empty()) {
    const std::function<void()> action = std::move(actions().back());
    actions().pop_back();
    action();
  }
}

}  // namespace platform
