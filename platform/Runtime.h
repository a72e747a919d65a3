#pragma once

#include <memory>

#include "platform/Clock.h"
#include "platform/Stage.h"
#include "platform/services/Services.h"

namespace platform {

class Turns;
class Window;

// One run of the application: the stage, the clock, the document object and the services. Turns
// come from the window's loop or are stepped by hand; there is one runtime at a time.
class Runtime {
 public:
  struct Options {
    int width = 1200;
    int height = 800;
    // Where the application's files lie, and where its stores are kept. Empty: the built resources,
    // and a folder of the system's for this application.
    QString resources;
    QString storage;
    // File that the log is added to. Empty: the error output.
    QString log;
    // Of the device, such as "en_GB". Empty: the system's.
    QString locale;
    // The clock moves only when stepped; otherwise it is the system's.
    bool steppedClock = false;
    // A stepped clock gives each of its steps a millisecond of real time while a line is open, and
    // long waits for answers. No need for that when the server is a part of this program.
    bool waitsForLines = true;
    // The system's clock runs so many times as fast.
    double speed = 1;
    // Where one run after the other shows; without it each opens its own.
    std::shared_ptr<Window> window;
  };

  Runtime();
  explicit Runtime(const Options& options);
  // Flushes all stores, drops the tree and everything that lasts for a run.
  ~Runtime();

  static Runtime& current();
  static bool exists();

  Stage& stage() const;
  Clock& clock() const;
  Services& services() const;
  const Options& options() const;

  // The root object, put on the stage. "uncaughtError" goes to it.
  void setDocument(const Ref<Container>& document);
  Container* document() const;

  // Runs until `exit`; gives the exit code.
  int run();
  // A request: the present turn runs to its end, then the stores are flushed and the run ends.
  void exit(int code = 0);
  bool isExiting() const;
  // A key of the device or keyboard. The back key ends the run unless somebody cancels that.
  void pressKey(int keyCode, const QString& text = {});

  // By hand: everything that is due within the next milliseconds happens in its order, frames
  // included. A stepped clock jumps from one such moment to the next and waits only for answers of
  // the network; the system's clock takes its time.
  void step(double milliseconds);
  // One frame: "enterFrame" to all who listen, then the window is painted.
  void frame();
  // Steps until the condition holds or the time (of the clock) is over; gives whether it holds.
  bool stepUntil(const std::function<bool()>& condition, double limitMilliseconds = 10000);

  // For the runtime's own parts.
  Turns& turns() const;
  struct FrameListeners {
    QList<Weak<DisplayObject>> objects;
    // So many of them can wait until the screen changes.
    qsizetype resting = 0;
  };
  FrameListeners& frameListeners() const;

 private:
  struct State;
  // Whatever is due now; gives when the next thing is.
  double turn();
  void live(double end);
  bool advance(double end);
  void letAnswersIn();

  std::unique_ptr<State> state_;
};

}  // namespace platform
