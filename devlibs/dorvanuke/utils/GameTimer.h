#pragma once

#include "platform/Clock.h"

namespace dorvanuke::utils {

class GameTimerEvent : public platform::Event {
 public:
  inline static const QString COUNTDOWN_FINISHED = QStringLiteral("countdownFinished");
  using Event::Event;
};

// A stopwatch with one countdown. Sends "countdownFinished". Times are in milliseconds.
class GameTimer : public platform::EventDispatcher {
 public:
  ~GameTimer() override;

  void start();
  // Also cancels the countdown, without its event.
  void stop();
  void pause();
  void resume();
  // Also starts the stopwatch. Replaces a countdown in progress.
  void countdown(double milliseconds, bool pauseTimerWhenFinished = false);
  // Changes `timeleft` at once, but the end of the countdown only at the next `resume`.
  void modifyCountDownTime(int time) { length_ += time; }

  bool paused() const { return paused_; }
  bool started() const { return started_; }
  bool countdownInProgress() const { return counting_; }
  int totalTime() const;
  // -1 without a countdown.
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
