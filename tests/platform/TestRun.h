#pragma once

#include <QTemporaryDir>

#include "platform/Runtime.h"

// A container that is filled with one colour.
inline platform::Ref<platform::Container> box(double width, double height,
                                              std::uint32_t colour = 0xff0000) {
  const platform::Ref<platform::Container> container = platform::make<platform::Container>();
  container->graphics().fill(colour);
  container->graphics().rect(0, 0, width, height);
  return container;
}

// A run for each test, with a stage of 1200 x 800, a clock that moves only when stepped, and
// storage that is deleted afterwards.
class TestRun : public testing::Test {
 protected:
  static platform::Runtime::Options options(const QString& storage) {
    platform::Runtime::Options options;
    options.storage = storage;
    options.steppedClock = true;
    options.waitsForLines = false;
    return options;
  }
  // Taps as soon as the object there accepts taps.
  void tap(const QPointF& point) {
    run.stepUntil([&] { return stage.hearsTaps(*stage.objectUnder(point), point); });
    stage.pointerDown(point);
    stage.pointerUp(point);
  }

  QTemporaryDir folder;
  platform::Runtime run{options(folder.path())};
  platform::Stage& stage = run.stage();
};
