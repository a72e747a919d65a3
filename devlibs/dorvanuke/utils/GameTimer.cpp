#include "devlibs/dorvanuke/utils/GameTimer.h"

#include <algorithm>

#include "platform/Numbers.h"

namespace dorvanuke::utils {

using platform::trace;

namespace {
// Milliseconds, some 23 days. Sums with the stopwatch's time must also fit into an `int`.
constexpr double kLongest = 2e9;

int time() { return platform::toInt(platform::now()); }
}  // namespace

GameTimer::~GameTimer() { platform::cancel(end_); }

void GameTimer::start() {
  if (started_) return trace("GameTimer.start Error - timer already started.");
  startTime_ = time();
  started_ = true;
}

void GameTimer::stop() {
  stopTime_ = time();
  if (!started_) return trace("GameTimer.stop Error - timer is not running.");
  platform::cancel(end_);
  counting_ = false;
  started_ = false;
}

void GameTimer::pause() {
  trace("time pause");
  if (paused_) return trace("GameTimer.pause Error - timer already paused.");
  platform::cancel(end_);
  paused_ = true;
  pauseStart_ = time();
}

void GameTimer::resume() {
  trace("timer resume");
  if (!paused_) return trace("GameTimer.resume Error - timer is not paused.");
  if (counting_) {
    length_ -= pauseStart_ - stretchStart_;
    schedule();
  }
  startTime_ += time() - pauseStart_;
  paused_ = false;
}

void GameTimer::countdown(double milliseconds, bool pauseTimerWhenFinished) {
  if (counting_) trace("GameTimer.countdown Error - already counting down.");
  if (!started_) start();
  pausesWhenFinished_ = pauseTimerWhenFinished;
  length_ = platform::toInt(std::clamp(milliseconds, 0.0, kLongest));
  counting_ = true;
  schedule();
}

void GameTimer::schedule() {
  stretchStart_ = time();
  platform::cancel(end_);
  end_ = platform::after(length_, platform::callback(this, &GameTimer::finish));
}

void GameTimer::finish() {
  counting_ = false;
  if (pausesWhenFinished_) pause();
  dispatchEvent(platform::make<GameTimerEvent>(GameTimerEvent::COUNTDOWN_FINISHED));
}

int GameTimer::totalTime() const { return (started_ ? time() : stopTime_) - startTime_; }

int GameTimer::timeleft() const {
  if (!started_)
    trace("GameTimer.timeleft Error - timer is stopped.");
  else if (!counting_)
    trace("GameTimer.timeleft Error - there is no countdown in progress.");
  else
    return length_ - ((paused_ ? pauseStart_ : time()) - stretchStart_);
  return -1;
}

}  // namespace dorvanuke::utils
