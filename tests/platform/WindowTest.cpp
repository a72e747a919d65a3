/*
 * Shows a Runtime's stage in a Qt window, sends that window Qt events, and compares screen grabs
 * and recorded stage events with what is expected. Each test sets a document, schedules its checks
 * with every or after, and then calls run(), which blocks until the run ends. The checks that need
 * a living window therefore sit inside the callbacks, and those that follow run() look at values
 * the callbacks left behind. A new window takes time to show its picture, so the callbacks that
 * grab it repeat until the plate's colour is there.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QGuiApplication>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QScreen>
#include <QWindow>

#include "platform/Window.h"
#include "tests/platform/TestRun.h"

using namespace platform;
using testing::ElementsAre;

namespace {

// Local and global position are the same point. Qt's list of held buttons describes the state
// after the event, so a press carries its button and a release or move carries none. sendEvent
// delivers at once: the handlers have run when this returns.
void send(QWindow& window, QEvent::Type type, const QPointF& at,
          Qt::MouseButton button = Qt::LeftButton) {
  const bool pressed = type == QEvent::MouseButtonPress;
  QMouseEvent event(type, at, at, button, pressed ? button : Qt::NoButton, Qt::NoModifier);
  QCoreApplication::sendEvent(&window, &event);
}

class WindowTest : public testing::Test {
 protected:
  // The storage folder belongs to this test alone and is deleted with the fixture, after the
  // test's Runtime has gone. At speed 20, a limit of 600'000 milliseconds is about 30 real
  // seconds.
  WindowTest() {
    options.width = 300;
    options.height = 200;
    options.storage = folder.path();
    options.speed = 20;  // times as fast
  }
  // The plate covers 50 to 150 in both directions. On a stage that is not scaled, (60, 60) lies on
  // it and (10, 10) on the black ground.
  static Ref<Container> square(std::uint32_t colour) {
    const Ref<Container> plate = box(100, 100, colour);
    plate->moveTo(50, 50);
    return plate;
  }
  // Needs an open window, since constFirst must not be called on an empty list.
  static QWindow& window() { return *QGuiApplication::topLevelWindows().constFirst(); }
  // Grabs what the screen shows, not what the stage would draw, so the image can be null or out of
  // date shortly after a change.
  static QImage seen() { return window().screen()->grabWindow(window().winId()).toImage(); }

  const QTemporaryDir folder;
  Runtime::Options options;
};

}  // namespace

TEST_F(WindowTest, ShowsTheStageAndForwardsInput) {
  Runtime run(options);
  QStringList heard;
  const Ref<Container> plate = square(0x2040ff);
  plate->setHandCursor(true);
  for (const char* type : {"click", "rightClick", "pointerOut"})
    plate->addEventListener(type, callback([&heard, type] { heard += type; }));
  run.stage().addEventListener("mouseLeave", callback([&] { heard += "mouseLeave"; }));
  run.stage().addEventListener("keyDown", callback([&](KeyEvent& event) {
                                 heard += QString::number(event.keyCode());
                                 event.cancelDefault();
                               }));
  run.stage().addEventListener("mouseWheel", callback([&](const PointerEvent& event) {
                                 heard += "wheel " + QString::number(event.delta());
                               }));
  run.stage().addEventListener("closing", callback([&](Event& event) {
                                 // The check comes before the entry is added: the first attempt to
                                 // close is refused, and the second finds "closing" in the list
                                 // and goes through.
                                 if (!heard.contains("closing")) event.cancelDefault();
                                 heard += "closing";
                               }));
  run.setDocument(plate);
  QImage picture;
  // The callback cancels its own timer through a reference to look. That works because it is first
  // called from run(), when look has its value.
  const TimerHandle look =
      every(50, callback([&] {
              picture = seen();
              if (!picture.valid(60, 60) || picture.pixelColor(60, 60) == QColor(Qt::black))
                return;  // not yet
              cancel(look);
              send(window(), QEvent::MouseButtonPress, {60, 60});
              send(window(), QEvent::MouseButtonRelease, {60, 60});
              // No press of the right button comes first: its release alone is expected to give
              // "rightClick".
              send(window(), QEvent::MouseButtonRelease, {60, 60}, Qt::RightButton);
              // The window is hidden while the button is held.
              send(window(), QEvent::MouseButtonPress, {60, 60});
              // This press must not become a click, although its release follows at the same
              // place: the expected list has a single "click".
              window().hide();
              QCoreApplication::processEvents();
              send(window(), QEvent::MouseButtonRelease, {60, 60});
              window().show();
              // The pointer has to enter the plate again before the hand cursor shows and before
              // the Leave event can cause another "pointerOut".
              send(window(), QEvent::MouseMove, {60, 60}, Qt::NoButton);
              EXPECT_EQ(window().cursor().shape(), Qt::PointingHandCursor);
              QEvent leave(QEvent::Leave);
              QCoreApplication::sendEvent(&window(), &leave);
              // A touchpad turns the wheel by small parts of a notch.
              QWheelEvent part({60, 60}, {60, 60}, {}, {0, -20}, Qt::NoButton, Qt::NoModifier,
                               Qt::NoScrollPhase, false);
              // An angle of -20 is a sixth of the 120 that Qt gives for a usual notch. It is
              // expected as -0.5, which puts a full notch at 3.
              QCoreApplication::sendEvent(&window(), &part);
              // Held: the second press comes at the time of the release.
              for (const auto type : {QEvent::KeyPress, QEvent::KeyRelease, QEvent::KeyPress}) {
                // Three events, but one entry in the list: a press right after a release continues
                // the held key. Escape arrives as keys::kBack.
                QKeyEvent escape(type, Qt::Key_Escape, Qt::NoModifier);
                QCoreApplication::sendEvent(&window(), &escape);
              }
              // A refused close must also bring a minimized window back, which the window state
              // below shows.
              window().showMinimized();
              window().close();
              EXPECT_FALSE(run.isExiting());
              EXPECT_EQ(window().windowState(), Qt::WindowNoState);
              // This one is not refused, and it is what makes run() return 0.
              window().close();
            }));
  EXPECT_EQ(run.run(), 0);
  EXPECT_EQ(picture.pixelColor(60, 60), QColor(0x20, 0x40, 0xff));
  EXPECT_EQ(picture.pixelColor(10, 10), QColor(Qt::black));
  EXPECT_THAT(heard, ElementsAre("click", "rightClick", "pointerOut", "pointerOut", "mouseLeave",
                                 "wheel -0.5", QString::number(keys::kBack), "closing", "closing"));
}

TEST_F(WindowTest, CentresAndScalesTheStage) {
  Runtime run(options);
  int clicks = 0;
  const Ref<Container> plate = square(0x2040ff);
  plate->addEventListener("click", callback([&] { ++clicks; }));
  run.setDocument(plate);
  QImage picture;
  // The picture is twice as large, with margins of 150 pixels at both sides.
  const TimerHandle look =
      every(50, callback([&] {
              window().resize(900, 400);
              picture = seen();
              // The far corner proves that the grab already has the new size, and (252, 102) lies
              // just inside the plate's top left corner.
              if (!picture.valid(899, 399) || picture.pixelColor(252, 102) == QColor(Qt::black))
                return;  // not yet
              cancel(look);
              // The plate's 50 to 150 become 250 to 450 across (150 + 2 * 50) and 100 to 300 down.
              // Just (251, 101) and (449, 299) lie inside, hence two clicks.
              for (const QPointF& corner : {QPointF(249, 101), QPointF(251, 99), QPointF(251, 101),
                                            QPointF(449, 299), QPointF(449, 301)}) {
                send(window(), QEvent::MouseButtonPress, corner);
                send(window(), QEvent::MouseButtonRelease, corner);
              }
              run.exit();
            }));
  run.run();
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(picture.pixelColor(247, 102), QColor(Qt::black));
  EXPECT_EQ(picture.pixelColor(447, 297), QColor(0x20, 0x40, 0xff));
}

TEST_F(WindowTest, InputMethodsTypeIntoTheFocusedField) {
  Runtime run(options);
  const Ref<TextField> field = make<TextField>();
  field->setInput(true);
  const Ref<Container> document = square(0x2040ff);
  document->addChild(field);
  run.setDocument(document);
  // Asks the window what Qt asks it before it offers an input method.
  const auto areWanted = [] {
    QInputMethodQueryEvent query(Qt::ImEnabled);
    QCoreApplication::sendEvent(&window(), &query);
    return query.value(Qt::ImEnabled).toBool();
  };
  after(50, callback([&] {
          EXPECT_FALSE(areWanted());
          run.stage().setFocus(field.get());
          EXPECT_TRUE(areWanted());
          // The first argument is text still being composed. It must not reach the field; the
          // commit string below must.
          QInputMethodEvent sounds("ni hao", {});
          QCoreApplication::sendEvent(&window(), &sounds);
          EXPECT_EQ(field->text(), "");
          QInputMethodEvent words;
          words.setCommitString("你好");
          QCoreApplication::sendEvent(&window(), &words);
          run.exit();
        }));
  run.run();
  EXPECT_EQ(field->text(), "你好");
}

TEST_F(WindowTest, TheNextRunShowsInTheSameWindow) {
  options.window = std::make_shared<Window>(QSize(options.width, options.height));
  for (const std::uint32_t colour : {0x2040ffU, 0xff4020U}) {
    Runtime run(options);
    run.setDocument(square(colour));
    every(50, callback([&] {
            // A failed ASSERT leaves just this callback, not the test. The run then goes on until
            // the time limit ends it with 1.
            ASSERT_EQ(QGuiApplication::topLevelWindows().size(), 1);
            const QImage picture = seen();
            // The colour differs between the runs, so a picture left from the first cannot pass
            // for the second.
            if (picture.valid(60, 60) && picture.pixelColor(60, 60) == QColor(colour)) run.exit(7);
          }));
    after(600'000, callback([&] { run.exit(1); }));
    EXPECT_EQ(run.run(), 7);
  }
}

TEST_F(WindowTest, FramesPauseUntilSomethingChanges) {
  Runtime run(options);
  const Ref<Container> plate = square(0x2040ff);
  int count = 0;
  plate->addEventListener("enterFrame", callback([&] {
                            ++count;
                            frames::rest();
                          }));
  run.setDocument(plate);
  int before = -1;
  int still = 0;
  // If frames did not pause, some would come between any two of these calls.
  every(2000, callback([&] {
          // True when frames came since the last call. With one frame at first: the first call
          // compares -1 with 1 and returns, the second finds 1 twice, notes it and moves the
          // plate, the third sees 2 and returns, and the fourth exits with count at still + 1.
          if (std::exchange(before, count) != count) return;
          if (still > 0) return run.exit();
          still = count;
          plate->setX(10);
        }));
  after(600'000, callback([&] { run.exit(1); }));
  EXPECT_EQ(run.run(), 0);
  EXPECT_GT(still, 0);
  EXPECT_EQ(count, still + 1);
}
