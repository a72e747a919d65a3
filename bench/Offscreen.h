#pragma once

#include <QGuiApplication>
#include <cstdio>
#include <functional>

#include "platform/Error.h"

namespace bench {

// Runs a measurement off screen. Returns the program's exit code: 0 if all limits are kept.
inline int runOffscreen(int argc, char** argv, const std::function<bool()>& measure) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  try {
    return measure() ? 0 : 1;
  } catch (const platform::Error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

}  // namespace bench
