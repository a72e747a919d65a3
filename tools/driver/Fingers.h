#pragma once

#include <random>

#include "Driver.h"
#include "OwnServer.h"
#include "Truths.h"

namespace driver {

// Somebody who taps, drags and presses back at random for hours, and minds what the game makes of
// it: it must always offer a way on, keep to its memory and to the `Truths`. What goes wrong throws
// an `Error`; the game's log holds every step. The same seed does the same again.
class Fingers {
 public:
  // So many faults of the connection and of the server come each hour.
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

  // All in seconds of game time, over all starts.
  double time_ = 0;
  double counted_ = 0;
  double wayOnAt_ = 0;
  double nextFault_ = 0;
  double mending_ = 0;
  double nextCheck_ = 0;

  int checks_ = 0;
  // Megabytes in use in the lobby: the least of each hour.
  std::map<int, double> memory_;
};

}  // namespace driver
