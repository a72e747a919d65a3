#pragma once

#include <functional>
#include <memory>

namespace platform {

// Runs the action when the current run of the application ends.
void atEndOfRun(std::function<void()> action);
// Runs those actions, the latest first. Called by `Runtime`.
void endRun();

// A process-wide value for one run of the application, created at its first use and destroyed at
// the end of the run. Use it in place of static members and singletons, so that nothing leaks from
// one run, or one test, into the next.
template <class T>
class PerRun {
 public:
  T& operator*() {
    if (!value_) {
      value_ = std::make_unique<T>();
      atEndOfRun([this] { value_.reset(); });
    }
    return *value_;
  }
  T* operator->() { return &**this; }

 private:
  std::unique_ptr<T> value_;
};

}  // namespace platform
