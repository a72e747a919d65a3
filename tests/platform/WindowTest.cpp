#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QGuiApplication>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QScreen>
#include <QTemporaryDir>
#include <QWindow>

#include "platform/Runtime.h"
#include "platform/Window.h"

using namespace platform;
using testing::ElementsAre;

namespace {

void send(QWindow& window, QEvent::Type type, const QPointF& at) {
  const bool pressed = type == QEvent::MouseButtonPress;
  QMouseEvent event(type, at, at, Qt::LeftButton, pressed ? Qt::LeftButton : Qt::NoButton,
                    Qt::NoModifier);
  QCoreApplication::sendEvent(&window, &event);
}

}  // namespace

TEST(WindowTest, ShowsTheStageAndBringsItTheInput) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.width = 300;
  options.height = 200;
  options.storage = folder.path();
  options.speed = 20;  // nobody waits here
  Runtime run(options);
  QStringList heard;
  const Ref<Container> plate = make<Container>();
  plate->graphics().fill(0x2040ff);
  plate->graphics().rect(50, 50, 100, 100);
  plate->addEventListener("click", callback([&] { heard += "click"; }));
  run.stage().addEventListener("keyDown", callback([&](KeyEvent& event) {
                                 heard += QString::number(event.keyCode());
                                 event.cancelDefault();
                               }));
  run.setDocument(plate);
  QImage seen;
  const TimerHandle look =
      every(50, callback([&] {
              QWindow& window = *QGuiApplication::topLevelWindows().constFirst();
              seen = window.screen()->grabWindow(window.winId()).toImage();
              if (!seen.valid(60, 60) || seen.pixelColor(60, 60) == QColor(Qt::black))
                return;  // not yet
              cancel(look);
              send(window, QEvent::MouseButtonPress, {60, 60});
              send(window, QEvent::MouseButtonRelease, {60, 60});
              QKeyEvent escape(QEvent::KeyPress, Qt::Key_Escape, Qt::NoModifier);
              QCoreApplication::sendEvent(&window, &escape);
              EXPECT_FALSE(run.isExiting());
              window.close();
            }));
  EXPECT_EQ(run.run(), 0);
  EXPECT_EQ(seen.pixelColor(60, 60), QColor(0x20, 0x40, 0xff));
  EXPECT_EQ(seen.pixelColor(10, 10), QColor(Qt::black));
  EXPECT_THAT(heard, ElementsAre("click", QString::number(keys::kBack)));
}

TEST(WindowTest, TheNextRunShowsInTheSameWindow) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.width = 300;
  options.height = 200;
  options.storage = folder.path();
  options.speed = 20;
  options.window = std::make_shared<Window>();
  for (const QColor& colour : {QColor(0x20, 0x40, 0xff), QColor(0xff, 0x40, 0x20)}) {
    Runtime run(options);
    const Ref<Container> plate = make<Container>();
    plate->graphics().fill(colour.rgb() & 0xffffff);
    plate->graphics().rect(50, 50, 100, 100);
    run.setDocument(plate);
    every(50, callback([&] {
            ASSERT_EQ(QGuiApplication::topLevelWindows().size(), 1);
            QWindow& window = *QGuiApplication::topLevelWindows().constFirst();
            const QImage seen = window.screen()->grabWindow(window.winId()).toImage();
            if (seen.valid(60, 60) && seen.pixelColor(60, 60) == colour) run.exit(7);
          }));
    after(60'000, callback([&] { run.exit(1); }));
    EXPECT_EQ(run.run(), 7);
  }
}

TEST(WindowTest, FramesRestUntilSomethingChanges) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.storage = folder.path();
  options.speed = 20;
  Runtime run(options);
  const Ref<Container> plate = make<Container>();
  plate->graphics().fill(0x2040ff);
  plate->graphics().rect(50, 50, 100, 100);
  int count = 0;
  plate->addEventListener("enterFrame", callback([&] {
                            ++count;
                            frames::rest();
                          }));
  run.setDocument(plate);
  int before = 0;
  int still = 0;
  after(2000, callback([&] { before = count; }));
  after(6000, callback([&] {
          still = count;
          plate->setX(10);
        }));
  after(8000, callback([&] { run.exit(); }));
  EXPECT_EQ(run.run(), 0);
  EXPECT_GT(before, 0);
  EXPECT_EQ(still, before);
  EXPECT_EQ(count, still + 1);
}
