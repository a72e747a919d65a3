#include <gtest/gtest.h>

#include <QGuiApplication>

// libcrypto keeps memory for each thread, and a thread that ends with the program leaks it.
extern "C" const char* __lsan_default_suppressions() { return "leak:libcrypto"; }

// Every test program runs off screen and without a sound device.
int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
