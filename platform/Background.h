#pragma once

#include <functional>

namespace platform {

// Runs a job on the one thread beside the main one, after those that came before it, and `then` on
// the main thread. A job touches no `Object` and throws nothing. What still waits when the run ends
// is dropped.
void inBackground(const std::function<void()>& job, const std::function<void()>& then = {});

// Whether a `then` is still to come.
bool isBusyInBackground();

// Runs a job on any of several other threads, in no order. The same rules hold.
void aside(const std::function<void()>& job);

}  // namespace platform
