#pragma once

#include "platform/Clock.h"

namespace dorvanuke::utils {

class GameTimerEvent : public platform::Event {
 public:
  inline static const QString COUNTDOWN_FINISHED = QStringLiteral("countdownFinished");
  using Event::Event;
};

// A stopwatch with one countdown, whose end it sends. Whole milliseconds.
class GameTimer : public platform::EventDispatcher {
 public:
  ~GameTimer() override;

  void start();
  // Ends a countdown without its event.
  void stop();
  void pause();
  void resume();
  // Starts the stopwatch too. A countdown under way is replaced.
  void countdown(double milliseconds, bool pauseTimerWhenFinished = false);
  // For `timeleft`; the running countdown's end stays.
  void modifyCountDownTime(int time) { length_ += time; }

  bool paused() const { return paused_; }
  bool started() const { return started_; }
  bool countdownInProgress() const { return counting_; }
  int totalTime() const;
  // -1 when nothing is counted down.
  int timeleft() const;

 private:
  void schedule();
  void finish();

  bool started_ = false;
  bool paused_ = false;
  bool counting_ = false;
  bool pausesWhenFinished_ = false;
  int startTime_ = 0;
  int stopTime_ = 0;
  int pauseStart_ = 0;
  int stretchStart_ = 0;
  int length_ = 0;
  platform::TimerHandle end_ = 0;
};

}  // namespace dorvanuke::utils
