#include "Driver.h"

#include <QImage>
#include <cstdio>

#include "platform/Error.h"
#include "platform/mvc/Facade.h"
#include "platform/net/Network.h"

namespace driver {

using platform::Error;

namespace {

constexpr double kPatience = 10;  // seconds until something can be tapped
constexpr double kTouch = 60;     // milliseconds that a finger rests

}  // namespace

Driver::Driver(platform::Runtime& runtime)
    : runtime_(runtime), stage_(runtime.stage()), screen_(stage_) {
  platform::Facade::setWatcher([this](const QString&, const QString& name) { heard_ += name; });
}

doubles::Doubles& Driver::phone() {
  if (!phone_) throw Error("the device has none of its own: start with --phone");
  return *phone_;
}

void Driver::setStore(const QString& outcome) { phone().store->outcome = outcome; }
void Driver::setAds(const QString& outcome) { phone().ads->outcome = outcome; }

bool Driver::holds(const std::function<bool()>& condition, double seconds) const {
  return runtime_.stepUntil(condition, 1000 * seconds);
}

void Driver::waitFor(const Name& name, double seconds) {
  if (!holds([&] { return screen_.find(name) != nullptr; }, seconds)) {
    throw Error(name.describe() + " did not appear");
  }
}

void Driver::waitForNone(const Name& name, double seconds) {
  if (!holds([&] { return screen_.find(name) == nullptr; }, seconds)) {
    throw Error(name.describe() + " is still there");
  }
}

void Driver::waitForNotification(const QString& name, double seconds) {
  if (!holds([&] { return heard_.contains(name); }, seconds)) {
    throw Error("the notification " + name + " was not sent");
  }
}

void Driver::waitForExit(double seconds) {
  if (!holds([&] { return runtime_.isExiting(); }, seconds)) throw Error("the game goes on");
}

QPointF Driver::reach(const Name& name) const {
  if (name.kind == Name::Kind::Point) return name.point;
  std::optional<QPointF> point;
  Screen::Found object;
  const bool reached = holds(
      [&] {
        object = screen_.find(name);
        point = object ? screen_.reach(*object) : std::nullopt;
        return point.has_value();
      },
      kPatience);
  if (reached) return *point;
  if (!object) throw Error(name.describe() + " is not on the screen");
  throw Error(name.describe() + " lies under " + screen_.coverOf(*object));
}

void Driver::tap(const Name& name) {
  const QPointF point = reach(name);
  act();
  stage_.pointerMove(point);
  stage_.pointerDown(point);
  runtime_.step(kTouch);
  stage_.pointerUp(point);
  runtime_.step(0);
}

void Driver::drag(const Name& from, const Name& to, double seconds) {
  const QPointF begin = reach(from);
  dragAlong(begin, reach(to), seconds);
}

void Driver::dragBy(const Name& from, const QPointF& way, double seconds) {
  const QPointF begin = reach(from);
  dragAlong(begin, begin + way, seconds);
}

void Driver::dragAlong(const QPointF& from, const QPointF& to, double seconds) {
  act();
  stage_.pointerMove(from);
  stage_.pointerDown(from);
  const double start = platform::now();
  for (double part = 0; part < 1;) {
    runtime_.step(16);
    part = seconds > 0 ? std::min(1.0, (platform::now() - start) / (1000 * seconds)) : 1;
    stage_.pointerMove(from + (to - from) * part);
  }
  stage_.pointerUp(to);
  runtime_.step(0);
}

void Driver::type(const QString& text) {
  act();
  for (const QChar character : text) {
    runtime_.pressKey(character.toUpper().unicode(), character);
    runtime_.step(kTouch);
  }
}

void Driver::press(int keyCode) {
  act();
  runtime_.pressKey(keyCode);
  stage_.keyUp(keyCode);
  runtime_.step(0);
}

void Driver::letPass(double seconds) {
  act();
  runtime_.step(1000 * seconds);
}

void Driver::cut(double seconds) {
  act();
  platform::Network::get().setReachable(false);
  platform::after(1000 * seconds,
                  platform::callback([] { platform::Network::get().setReachable(true); }));
}

void Driver::shoot(const QString& path) {
  QImage picture;
  stage_.render(picture);
  if (!picture.save(path)) throw Error("the picture cannot be written to " + path);
}

void Driver::list() const {
  for (const QString& line : screen_.contents()) std::printf("%s\n", qUtf8Printable(line));
}

}  // namespace driver
