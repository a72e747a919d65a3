/*
 * Starts the kit on a run's stage and steps the run until the kit reports that it is ready, giving
 * up after 5000 ms. The fixture does this before each test, and a derived one can override SetUp
 * to ask for other modules.
 */
#pragma once

#include <QFile>

#include "kit/rireveVuredInitiator/Brislo.h"
#include "tests/platform/TestRun.h"

inline bool startKit(platform::Runtime& run, const QString& settings = "settings.xml",
                     const QStringList& modules = {"BrisloGuiModule"}) {
  bool ready = false;
  kit::rireveVuredInitiator::Brislo::init(
      &run.stage(), settings, platform::callback([&] { ready = true; }), "CUSTOM", modules);
  return run.stepUntil([&] { return ready; }, 5000);
}

// A run in which the kit has started with the game's own settings.
class KitRun : public TestRun {
 protected:
  // A failed assertion here keeps the test's body from running without a kit.
  void SetUp() override { ASSERT_TRUE(startKit("settings.xml")); }

  bool startKit(const QString& settings, const QStringList& modules = {"BrisloGuiModule"}) {
    // The leading colons are needed because the method hides the free function of the same name.
    return ::startKit(run, settings, modules);
  }

  static platform::Ref<platform::Container> box(double width, double height) {
    const auto container = platform::make<platform::Container>();
    container->graphics().fill(0xff0000);
    container->graphics().rect(0, 0, width, height);
    return container;
  }
};
