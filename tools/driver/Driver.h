#pragma once

#include "Screen.h"
#include "app/simulated/Phone.h"
#include "platform/Runtime.h"

namespace driver {

// Does to the game what a player and his device do. Throws an `Error` for whatever can't be done.
class Driver {
 public:
  explicit Driver(platform::Runtime& runtime);

  // The device's services, which steps can control; null without `--phone`.
  const simulated::Phone* device = nullptr;
  const simulated::Phone& phone() const;
  // Ends the run and starts the next one. If `killed`, nothing is saved at the end, as when the
  // system kills an application.
  std::function<platform::Runtime&(bool killed)> startAgain;
  void kill() { restart(true); }
  void reopen() { restart(false); }
  bool hasEnded() const { return runtime_->isExiting(); }

  // Throws the first error that was thrown within the game, which goes on after it.
  void checkRun() const;

  void waitFor(const Name& name, double seconds);
  void waitForNone(const Name& name, double seconds);
  // Also finds a notification that was sent since the last action on the game.
  void waitForNotification(const QString& name, double seconds);
  void waitForExit(double seconds);

  void tap(const Name& name);
  void drag(const Name& from, const Name& to, double seconds);
  void dragBy(const Name& from, const QPointF& way, double seconds);
  void type(const QString& text);
  void press(int keyCode);
  // Plays the first combination offered at each turn of the player, or else passes.
  void playUntil(const Name& name, double seconds);
  // Plays until the condition is true. Returns whether that happened in time.
  bool playUntil(const std::function<bool()>& condition, double seconds);
  void send(const QString& name, const QString& core, const platform::Value& body);
  void letPass(double seconds);
  // Makes the application inactive for a while.
  void leaveFor(double seconds);
  // Opens a bonus link on the device, which leads to the game.
  void openLink(const QString& bonusKey);
  // Cuts the connection for so many seconds from now, and returns at once.
  void cut(double seconds);
  // Sends the local server a command for developers; its README lists them.
  void tellServer(const QString& matter, const QString& text);
  void shoot(const QString& path);
  // Throws if a text on the screen does not fit its place.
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
  // Must be called before each action: `waitForNotification` counts from here.
  void act() { heard_.clear(); }
  QPointF reach(const Name& name) const;
  void dragAlong(const QPointF& from, const QPointF& to, double seconds);

  platform::Runtime* runtime_;
  QStringList heard_;
};

}  // namespace driver
