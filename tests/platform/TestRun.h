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

// A run of its own for each test: 1200 x 800, a clock that moves only when stepped, and stores that
// vanish with it.
class TestRun : public testing::Test {
 protected:
  static platform::Runtime::Options options(const QString& storage) {
    platform::Runtime::Options options;
    options.storage = storage;
    options.steppedClock = true;
    options.waitsForLines = false;
    return options;
  }
  // By somebody who has seen what is there.
  void tap(const QPointF& point) {
    run.stepUntil([&] { return stage.hearsTaps(*stage.objectUnder(point), point); });
    stage.pointerDown(point);
    stage.pointerUp(point);
  }

  QTemporaryDir folder;
  platform::Runtime run{options(folder.path())};
  platform::Stage& stage = run.stage();
};
