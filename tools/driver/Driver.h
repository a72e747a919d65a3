#pragma once

#include "Screen.h"
#include "platform/Runtime.h"
#include "tests/doubles/Doubles.h"

namespace driver {

// Does to the running game what a person and a device do. Everything that cannot be done throws an
// `Error` that says why.
class Driver {
 public:
  explicit Driver(platform::Runtime& runtime);

  // The services of the device, for the steps to command; none without `--phone`.
  const doubles::Doubles* device = nullptr;
  const doubles::Doubles& phone() const;
  // Ends the run, for `killed` as a system does that kills an application, and begins the next.
  std::function<platform::Runtime&(bool killed)> startAgain;
  void kill() { restart(true); }
  void reopen() { restart(false); }
  bool hasEnded() const { return runtime_->isExiting(); }

  // Throws what the game has thrown itself, and gone on after.
  void checkRun() const;

  void waitFor(const Name& name, double seconds);
  void waitForNone(const Name& name, double seconds);
  // Heard since the last thing that was done to the game.
  void waitForNotification(const QString& name, double seconds);
  void waitForExit(double seconds);

  void tap(const Name& name);
  void drag(const Name& from, const Name& to, double seconds);
  void dragBy(const Name& from, const QPointF& way, double seconds);
  void type(const QString& text);
  void press(int keyCode);
  // At each own turn the first kind of hand that is offered, or else a pass.
  void playUntil(const Name& name, double seconds);
  // The same; gives whether the condition has come true.
  bool playUntil(const std::function<bool()>& condition, double seconds);
  void send(const QString& name, const QString& core, const platform::Value& body);
  void letPass(double seconds);
  // The application is inactive, and comes back.
  void leaveFor(double seconds);
  // A bonus link somewhere on the device leads here.
  void openLink(const QString& bonusKey);
  // Cuts the connection, and gives it back after a while.
  void cut(double seconds);
  // What the local server takes from developers; its README says more.
  void tellServer(const QString& matter, const QString& text);
  void shoot(const QString& path);
  // Throws when a text on the screen does not stay in its place.
  void checkTexts() const;
  void list() const;
  Screen screen() const { return Screen(stage()); }

 private:
  platform::Stage& stage() const { return runtime_->stage(); }
  void restart(bool killed);
  void listen();
  bool holds(const std::function<bool()>& condition, double seconds) const;
  // Throws, and says what the screen shows instead.
  [[noreturn]] void miss(const QString& what) const;
  // Something new begins: notifications count from here.
  void act() { heard_.clear(); }
  QPointF reach(const Name& name) const;
  void dragAlong(const QPointF& from, const QPointF& to, double seconds);

  platform::Runtime* runtime_;
  QStringList heard_;
};

}  // namespace driver
