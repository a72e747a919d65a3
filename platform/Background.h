#pragma once

#include <functional>

namespace platform {

// Runs a job on a background thread, after the jobs added before it, then calls `then` on the main
// thread. A job must not touch any `Object`, nor throw. Jobs that still wait when the run ends are
// dropped.
void inBackground(const std::function<void()>& job, const std::function<void()>& then = {});

// Whether any `then` is still to be called.
bool isBusyInBackground();

// Runs a job on any of several other threads, in no order. The same rules hold.
void aside(const std::function<void()>& job);

}  // namespace platform
