#pragma once

#include <functional>
#include <memory>

namespace platform {

// Runs when the present run of the application ends.
void atEndOfRun(std::function<void()> action);
// Runs those actions, the latest first. `Runtime` does it.
void endRun();

// A process-wide value that lasts for one run of the application: made at its first use, gone at
// the end of the run. What would be a static member or a singleton uses this, so that nothing leaks
// from one run, or one test, into the next.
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
