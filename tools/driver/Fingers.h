#pragma once

#include <random>

#include "Driver.h"
#include "OwnServer.h"
#include "Truths.h"

namespace driver {

// Taps, drags and presses back at random for hours. Throws an `Error` if the game offers no way on,
// its memory grows or one of the `Truths` is broken. The log holds every step, and the same seed
// repeats them.
class Fingers {
 public:
  // `faults` is the number of faults of the connection and the server per hour.
  Fingers(Driver& driver, OwnServer& server, quint32 seed, double faults);

  void play(double hours);

 private:
  struct Target {
    QString name;
    QPointF point;
  };

  double random() { return std::uniform_real_distribution<>()(generator_); }
  template <class List>
  const auto& oneOf(const List& list) {
    return list[static_cast<std::size_t>(random() * static_cast<double>(std::size(list)))];
  }
  void say(const QString& text) const;
  void countTime();

  void begin();
  void startAgain(bool killed);
  void move();
  void touch(const Target& target);
  void tap(const QPointF& point);
  void rest();
  std::optional<Target> findTarget();
  QPointF anywhere();
  void changeFate();
  void changePhone();
  void breakSomething();

  void checkWayOn(bool hasTarget);
  bool isAtRest() const;
  void checkRest();
  void checkMemory();

  Driver& driver_;
  OwnServer& server_;
  Truths truths_;
  std::mt19937 generator_;
  const double faults_;
  std::map<QString, int> touches_;

  // Seconds of game time, counted over all starts.
  double time_ = 0;
  double counted_ = 0;
  double wayOnAt_ = 0;
  double nextFault_ = 0;
  double mending_ = 0;
  double nextCheck_ = 0;

  int checks_ = 0;
  // The least memory in use in the lobby in each hour, in megabytes.
  std::map<int, double> memory_;
};

}  // namespace driver
