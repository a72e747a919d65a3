#pragma once

#include <memory>

#include "platform/Clock.h"
#include "platform/Stage.h"
#include "platform/services/Services.h"

namespace platform {

class Turns;
class Window;

// One run of the application: the stage, the clock, the document and the services. A turn does what
// is due; turns come from the window's loop or are stepped by hand. There is one runtime at a time.
class Runtime {
 public:
  struct Options {
    int width = 1200;
    int height = 800;
    // The folders of the application's files and of its stores. Empty: the built resources, and the
    // system's folder for application data.
    QString resources;
    QString storage;
    // File that the log is added to. Empty: the error output.
    QString log;
    // Of the device, such as "en_GB". Empty: the system's.
    QString locale;
    // The clock moves only when stepped; otherwise it is the system's.
    bool steppedClock = false;
    // Whether a stepped clock waits a millisecond per step while a connection is open. Not needed
    // when the server runs in this process.
    bool waitsForLines = true;
    // How many times as fast the system's clock runs.
    double speed = 1;
    // The window that several runs share, one after another. Null: the run opens its own.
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

  // Runs until `exit`, and returns the exit code.
  int run();
  // Asks the run to end: the current turn is finished first, then the stores are flushed.
  void exit(int code = 0);
  bool isExiting() const;
  // A key of the device or keyboard. The back key ends the run unless a listener cancels the event.
  void pressKey(int keyCode, const QString& text = {});

  // Runs everything that is due within the next `milliseconds`, in order and with frames. A stepped
  // clock jumps from one due time to the next and waits only for answers from the network; with
  // the system's clock, the time really passes.
  void step(double milliseconds);
  // One frame: "enterFrame" to all who listen, then the window is painted.
  void frame();
  // Steps until the condition holds or the time (of the clock) is over. Returns whether it holds.
  bool stepUntil(const std::function<bool()>& condition, double limitMilliseconds = 10000);

  // For the runtime's own parts.
  Turns& turns() const;
  struct FrameListeners {
    QList<Weak<DisplayObject>> objects;
    // How many of these objects need no frame until the screen changes.
    qsizetype resting = 0;
  };
  FrameListeners& frameListeners() const;

 private:
  struct State;
  // Runs whatever is due now. Returns the time at which the next thing is due.
  double turn();
  void live(double end);
  bool advance(double end);
  void letAnswersIn();

  std::unique_ptr<State> state_;
};

}  // namespace platform
