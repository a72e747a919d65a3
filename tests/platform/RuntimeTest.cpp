/*
 * Checks the event loop: timers, frames, uncaught errors and the ways a run ends. Tests on the
 * fixture move time forward with run.step, while callbacks append words to a list whose order is
 * compared afterwards. The others build a Runtime on a temporary folder and let it run by itself,
 * because exit codes, signals and the real clock need that.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QDir>
#include <QThread>
#include <QTimer>
#include <csignal>

#include "TestRun.h"
#include "platform/Runtime.h"
#include "platform/Store.h"
#include "platform/Turns.h"
#include "platform/Uncaught.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class RuntimeTest : public TestRun {
 protected:
  Callback note(const QString& text) {
    return callback([this, text] { heard += text; });
  }
  QStringList heard;
};

// Logs its own end, so the list shows when the last Ref to it went. The list must outlive the
// object.
class Waiting : public Object {
 public:
  explicit Waiting(QStringList& log) : log_(log) {}
  ~Waiting() override { log_ += "gone"; }
  void answer() { log_ += "answer"; }

 private:
  QStringList& log_;
};

}  // namespace

TEST_F(RuntimeTest, DelayedCallsRunInTheOrderOfTheirTimes) {
  // Even without a delay, nothing may run inside after itself. The call set from within waits for
  // a later turn, so "end of first" comes before "next turn".
  after(0, callback([&] {
          heard += "first";
          after(0, note("next turn"));
          heard += "end of first";
        }));
  EXPECT_TRUE(heard.isEmpty());
  after(20, note("20"));
  after(10, note("10"));
  after(10, note("10 too"));
  const TimerHandle never = after(5, note("cancelled"));
  cancel(never);
  cancel(never);
  run.step(15);
  EXPECT_THAT(heard, ElementsAre("first", "end of first", "next turn", "10", "10 too"));
  EXPECT_EQ(now(), 15);
  run.step(5);
  EXPECT_EQ(heard.last(), "20");
}

TEST_F(RuntimeTest, AnOverdueIntervalFiresOnlyOnce) {
  struct : Clock {
    double now() const override { return time; }
    std::int64_t wallClock() const override { return 0; }
    double time = 0;
  } clock;
  Turns turns(clock);
  // At 45 this interval has missed 10, 20, 30 and 40, yet it runs once and counts on from there:
  // 45 + 10 = 55.
  turns.add(10, note("tick"), {}, true);
  // The last argument makes an interval catch up: 20 and 40 have both passed at 45, so it runs
  // twice.
  const TimerHandle countdown = turns.add(20, note("second"), {}, true, true);
  clock.time = 45;
  turns.runDue();
  EXPECT_THAT(heard, ElementsAre("tick", "second", "second"));
  turns.cancel(countdown);
  EXPECT_EQ(turns.next(), 55);
}

TEST_F(RuntimeTest, ZeroDelayCallsDoNotBlockOtherTimers) {
  // Each call sets the next one, so there is always one due. A loop that first emptied the queue
  // of due calls would not get to the timer at 3 ms.
  std::function<void()> again = [&] { after(0, callback([&] { again(); })); };
  again();
  after(3, note("3 ms later"));
  run.step(5);
  EXPECT_THAT(heard, ElementsAre("3 ms later"));
}

TEST_F(RuntimeTest, OnlySingleCallsKeepTheirObjectAlive) {
  Ref<Waiting> object = make<Waiting>(heard);
  // The pending call holds the object after the reset, so it answers first and goes afterwards.
  after(10, callback(object.get(), &Waiting::answer));
  object.reset();
  run.step(10);
  EXPECT_THAT(heard, ElementsAre("answer", "gone"));

  heard.clear();
  object = make<Waiting>(heard);
  // An interval must not hold its object, or the object would stay until somebody cancelled the
  // timer.
  every(10, callback(object.get(), &Waiting::answer));
  object.reset();
  run.step(30);
  EXPECT_THAT(heard, ElementsAre("gone"));
}

TEST_F(RuntimeTest, EveryObjectGetsThirtyFramesASecond) {
  const Ref<Container> offStage = make<Container>();
  int frames = 0;
  offStage->addEventListener("enterFrame", callback([&] { ++frames; }));
  run.step(1000);
  EXPECT_EQ(frames, 30);
}

TEST_F(RuntimeTest, ReportsUncaughtErrorsAndContinues) {
  const Ref<Container> document = make<Container>();
  run.setDocument(document);
  document->addEventListener("uncaughtError", callback([&](const UncaughtErrorEvent& event) {
                               heard += errorText(event.error);
                               // An error from the handler must not be reported to the handler
                               // again, or the reports would go round without end.
                               throw Error("the handler fails too");
                             }));
  const Ref<Container> object = make<Container>();
  object->addEventListener("happens", callback([] { throw Error("broken"); }));
  object->addEventListener("happens", note("the second listener"));
  object->addEventListener("enterFrame", callback([] { throw Value("any value"); }));
  EXPECT_TRUE(object->dispatchEvent("happens"));
  EXPECT_THAT(heard, ElementsAre("the second listener"));
  run.step(40);
  EXPECT_THAT(heard, ElementsAre("the second listener", "broken", "any value"));
  // Frames come about 33 ms apart: one by 40 ms and three more by 140 ms, which makes 3 + 3
  // entries.
  run.step(100);
  EXPECT_EQ(heard.size(), 6);  // one more for each frame, and none from the handler
}

TEST(RuntimeRunTest, RunsUntilExitIsCalled) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.storage = folder.path();
  Runtime runtime(options);
  bool ended = false;
  after(0, callback([&] {
          runtime.exit(7);
          ended = true;  // the callback still runs to its end
        }));
  EXPECT_EQ(runtime.run(), 7);
  EXPECT_TRUE(ended);
}

TEST(RuntimeRunTest, SavesTheStoresOnSigterm) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.storage = folder.path();
  Runtime runtime(options);
  Store::open("a")->data().set("x", 1);
  after(0, callback([] { std::raise(SIGTERM); }));
  EXPECT_EQ(runtime.run(), 0);
  // The runtime still exists here, so the file was written before run returned and not by the
  // destructor.
  EXPECT_FALSE(QDir(folder.path()).isEmpty());
}

TEST(RealClockTest, ATimerSetBetweenFramesDelaysNoFrames) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.storage = folder.path();
  Runtime run(options);
  int frames = 0;
  run.stage().addEventListener("enterFrame", callback([&] { ++frames; }));
  int before = 0;
  int later = 0;
  // However busy the machine is, a frame that is due goes before a timer that is due after it.
  QTimer::singleShot(50, [&] {
    // A distant timer must not make the loop sleep past the frames before it.
    after(2000, callback([] {}));
    before = frames;
    QTimer::singleShot(250, [&] {
      later = frames;
      run.exit();
    });
  });
  run.step(60'000);
  EXPECT_GT(later, before);
}

TEST(RealClockTest, AnAnswerIsNotGivenUpWhileTheProgramStandsStill) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.storage = folder.path();
  options.speed = 100;
  Runtime run(options);
  bool isOver = false;
  giveUpAfter(5000, callback([&] { isOver = true; }));
  // At this speed the limit of 5000 is 50 real milliseconds, so the sleep goes well past it while
  // the loop handles nothing. Such time must not count as waiting.
  QThread::msleep(100);  // ten seconds of the game's time
  run.step(1000);
  EXPECT_FALSE(isOver);
  EXPECT_TRUE(run.stepUntil([&] { return isOver; }, 600'000));
}
