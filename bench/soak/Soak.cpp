// Runs ten minutes of a busy game at full speed. Fails if memory grows.

#include <malloc.h>

#include <QGuiApplication>
#include <QImage>
#include <QTemporaryDir>
#include <cstdio>

#include "kit/animationUtils/TweenFactory.h"
#include "platform/Bitmap.h"
#include "platform/Json.h"
#include "platform/Runtime.h"
#include "platform/Text.h"
#include "platform/TextField.h"
#include "platform/mvc/Facade.h"

using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;

namespace {

// Keeps only the latest message. Each update replaces the one before, so the number of messages
// held does not grow with time.
class Views : public platform::Mediator {
 public:
  Views() : Mediator("views") { respond("update", &Views::update); }

 private:
  void update(const Value& body) { last_ = body; }
  Value last_;
};

// A table where in every frame somebody arrives, moves, speaks and leaves.
class Bustle {
 public:
  // The timer calls back through `this`, so the runtime must not be stepped once this object is
  // gone.
  explicit Bustle(platform::Runtime& runtime) : stage_(runtime.stage()) {
    platform::Facade::getInstance("Main/Main0")->registerMediator(make<Views>());
    platform::every(33, callback([this] { act(); }));
  }

  // One frame of the game. Each call adds a seat and schedules its removal a second later, so with
  // a call every 33 ms about 30 seats are on the stage at a time, however long the run lasts.
  void act() {
    const auto seat = make<platform::Container>();
    const auto text = make<platform::TextField>();
    text->setHtmlText("<b>Player " + QString::number(++count_) + "</b> &amp; friends");
    text->setFilters({platform::Glow{0xffd700, 1, 4, 4, 2, 1}});
    seat->addChild(make<platform::Bitmap>(card_));
    seat->addChild(text);
    seat->addEventListener("click", callback(seat.get(), [] {}));
    stage_.addChild(seat);
    // Half a second is shorter than the seat's life of 1000 ms, so the movement can end before the
    // seat is removed.
    kit::animationUtils::TweenFactory::tweenTo(
        seat, 0.5, Value::object({{"x", 1000 * platform::randomReal()}, {"y", 400}}));
    // The function captures a plain pointer and not a `Ref`, so that it does not itself own the
    // seat while it waits.
    platform::after(1000, callback(seat.get(), [this, object = seat.get()] {
                      stage_.removeChild(Ref<platform::DisplayObject>(object));
                    }));
    // Presses at the height to which the seats move, so that a press can meet one of them. Down
    // and up at the same point make a click.
    const QPointF point(1200 * platform::randomReal(), 400);
    stage_.pointerDown(point);
    stage_.pointerUp(point);
    // The running number makes each message's text different from the last.
    const QString message =
        QString(R"({"template": "move", "cards": [1, 2, 3], "id": %1})").arg(count_);
    platform::Facade::getInstance("Main/Main0")
        ->sendNotification("update", platform::json::parse(message.toUtf8()));
    stage_.render(picture_);
  }

 private:
  platform::Stage& stage_;
  const Ref<platform::Pixels> card_ = make<platform::Pixels>(100, 140, true, 0x80ffffff);
  QImage picture_;
  int count_ = 0;
};

// Counts the bytes that are allocated at the moment. Freed memory that the allocator keeps for
// later is not included, so it cannot pass for growth.
double megabytesInUse() { return static_cast<double>(mallinfo2().uordblks) / (1 << 20); }

}  // namespace

int main(int argc, char** argv) {
  constexpr double kMinute = 60000;
  constexpr double kMostGrowth = 0.5;  // megabytes
  // Must come before the application is created, because Qt chooses its platform plugin there.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  // Declared before the runtime and therefore destroyed after it, so the directory still exists
  // while the runtime shuts down.
  const QTemporaryDir storage;
  platform::Runtime::Options options;
  options.storage = storage.path();
  options.log = storage.filePath("log");
  options.steppedClock = true;
  options.waitsForLines = false;
  platform::Runtime runtime(options);
  const Bustle bustle(runtime);
  // The first minute fills the caches, such as fonts.
  runtime.step(kMinute);
  // Growth counts from here. Ten minutes make about 18,000 calls of `act`, so 0.5 MB allows fewer
  // than 30 bytes for each: even a small object left behind in every frame exceeds the limit.
  const double before = megabytesInUse();
  for (int minute = 1; minute <= 10; ++minute) {
    runtime.step(kMinute);
    std::printf("after %2d minutes: %+.3f MB on %.1f MB\n", minute, megabytesInUse() - before,
                before);
    // Shows each line at once, also when the output goes to a pipe and would be buffered.
    std::fflush(stdout);
  }
  return megabytesInUse() - before < kMostGrowth ? 0 : 1;
}
