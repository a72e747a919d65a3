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

  // Gives the device a store, ads, analytics and a social network that do as the steps say. Before
  // the game starts.
  void usePhone() { phone_.emplace(runtime_.services()); }
  void setStore(const QString& outcome);
  void setAds(const QString& outcome);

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
  void letPass(double seconds);
  // Cuts the connection, and gives it back after a while.
  void cut(double seconds);
  void shoot(const QString& path);
  void list() const;

 private:
  bool holds(const std::function<bool()>& condition, double seconds) const;
  // Something new begins: notifications count from here.
  void act() { heard_.clear(); }
  doubles::Doubles& phone();
  QPointF reach(const Name& name) const;
  void dragAlong(const QPointF& from, const QPointF& to, double seconds);

  platform::Runtime& runtime_;
  platform::Stage& stage_;
  Screen screen_;
  QStringList heard_;
  std::optional<doubles::Doubles> phone_;
};

}  // namespace driver
