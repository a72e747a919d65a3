/*
 * Plays a game through its runtime: finds objects on the current screen, sends pointer and key
 * events to the stage, and steps the clock so that the game can react. Waiting goes through holds,
 * which steps until a condition is true or the time is up, and most failed waits end in miss,
 * which throws an Error that quotes the texts on the screen. Steps that act on the game call act()
 * first, and heard_ collects the notifications that waitForNotification looks for.
 */
#include "Driver.h"

#include <QElapsedTimer>
#include <QImage>
#include <cstdio>

#include "Fit.h"
#include "client/common/IMVCActor.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/setting/Hosts.h"
#include "platform/Error.h"
#include "platform/Uncaught.h"
#include "platform/mvc/Facade.h"
#include "platform/net/HttpLoader.h"
#include "platform/net/Network.h"

namespace driver {

using der2::gameTable::GameTableProxy;
using der2::gameTable::PlayerState;
using platform::Error;
using platform::Ref;
using platform::Value;

namespace {

constexpr double kPatience = 10;  // seconds until something can be tapped
constexpr double kTouch = 60;     // milliseconds that a finger rests
constexpr double kPassing = 0.5;  // seconds for which moving texts may overlap

// What a beginner taps when it is his turn.
struct Turn {
  int number = 0;  // 0 while it is somebody else's
  QStringList taps;
};

// The core, its table or the player can be absent, for instance before a game begins, and each
// case gives the empty Turn. Otherwise the first kind of combination that has a set is chosen and
// then played; an id PAIR would give the taps game_combination_pair and game_play. With no set at
// all, the turn is passed.
Turn ownTurn() {
  const platform::Facade* core = der2::common::IMVCActor::getFacade("GameTable");
  const auto table = core ? core->retrieveProxy<GameTableProxy>(GameTableProxy::NAME) : nullptr;
  const auto player = table ? table->getPlayer(table->playerId()) : nullptr;
  if (!player || player->status() != PlayerState::WAITING) return {};
  for (const auto& kind : table->gamePhase().combinations()) {
    if (kind->sets.isEmpty()) continue;
    return {table->turn(), {"game_combination_" + kind->id.toLower(), "game_play"}};
  }
  return {table->turn(), {"game_pass"}};
}

}  // namespace

Driver::Driver(platform::Runtime& runtime) : runtime_(&runtime) { listen(); }

void Driver::listen() {
  // The watcher keeps a pointer to this Driver, which must therefore stay in place while
  // notifications can be sent.
  platform::Facade::setWatcher([this](const QString&, const QString& name) { heard_ += name; });
}

const simulated::Phone& Driver::phone() const {
  if (!device) throw Error("this step needs a phone: start with --phone");
  return *device;
}

void Driver::restart(bool killed) {
  if (!startAgain) throw Error("this game cannot be started again");
  act();
  // The new runtime replaces the old one before anything else is stepped, and the watcher is then
  // set again for the new run.
  runtime_ = &startAgain(killed);
  listen();
}

void Driver::checkRun() const {
  if (!platform::failures().isEmpty()) throw Error(platform::failures().first());
}

// Takes seconds, while the runtime counts in milliseconds. Returns false when the time ran out.
bool Driver::holds(const std::function<bool()>& condition, double seconds) const {
  return runtime_->stepUntil(condition, 1000 * seconds);
}

// Always throws. The end of reach depends on this, as it has no value to return there.
void Driver::miss(const QString& what) const {
  const QStringList texts = screen().texts();
  throw Error(what + (texts.isEmpty() ? "; the screen shows no text"
                                      : "; the screen shows \"" + texts.join("\", \"") + '"'));
}

void Driver::waitFor(const Name& name, double seconds) {
  if (!holds([&] { return screen().find(name) != nullptr; }, seconds)) {
    miss(name.describe() + " did not appear");
  }
}

void Driver::waitForNone(const Name& name, double seconds) {
  if (!holds([&] { return screen().find(name) == nullptr; }, seconds)) {
    miss(name.describe() + " is still there");
  }
}

void Driver::waitForNotification(const QString& name, double seconds) {
  if (!holds([&] { return heard_.contains(name); }, seconds)) {
    miss("the notification " + name + " was not sent");
  }
}

void Driver::waitForExit(double seconds) {
  if (!holds([&] { return runtime_->isExiting(); }, seconds)) miss("the game goes on");
}

QPointF Driver::reach(const Name& name) const {
  // A bare point is taken as it is, without waiting or a check of what covers it.
  if (name.kind == Name::Kind::Point) return name.point;
  std::optional<QPointF> point;
  Screen::Found object;
  const bool reached = holds(
      [&] {
        // Both are renewed at each try, so after a failure they describe the last one: no object
        // means that it is not there, an object without a point means that it is covered.
        object = screen().find(name);
        point = object ? screen().reach(*object) : std::nullopt;
        return point.has_value();
      },
      kPatience);
  if (reached) return *point;
  if (!object) miss(name.describe() + " is not on the screen");
  miss(name.describe() + " lies under " + screen().coverOf(*object));
}

void Driver::tap(const Name& name) {
  // Comes before act(), because it can wait for seconds, and what the game sends meanwhile is no
  // answer to the tap.
  const QPointF point = reach(name);
  act();
  stage().pointerMove(point);
  stage().pointerDown(point);
  runtime_->step(kTouch);
  stage().pointerUp(point);
  // Lets the game handle the release without time passing.
  runtime_->step(0);
}

void Driver::drag(const Name& from, const Name& to, double seconds) {
  // Both ends are found before the pointer goes down. The start is not looked up again if finding
  // the target takes time.
  const QPointF begin = reach(from);
  dragAlong(begin, reach(to), seconds);
}

void Driver::dragBy(const Name& from, const QPointF& way, double seconds) {
  const QPointF begin = reach(from);
  dragAlong(begin, begin + way, seconds);
}

void Driver::dragAlong(const QPointF& from, const QPointF& to, double seconds) {
  act();
  stage().pointerMove(from);
  stage().pointerDown(from);
  const double start = platform::now();
  for (double part = 0; part < 1 && !runtime_->isExiting();) {
    runtime_->step(16);
    // The way follows the clock, not the number of steps: over 0.5 seconds, 16 milliseconds are
    // 0.032 of it, and the 32nd step reaches 512 and is held at 1. A duration of 0 gives a single
    // move to the end.
    part = seconds > 0 ? std::min(1.0, (platform::now() - start) / (1000 * seconds)) : 1;
    stage().pointerMove(from + (to - from) * part);
  }
  stage().pointerUp(to);
  runtime_->step(0);
}

void Driver::type(const QString& text) {
  act();
  for (const QChar character : text) {
    runtime_->pressKey(platform::keys::codeOf(character), character);
    runtime_->step(kTouch);
  }
}

void Driver::press(int keyCode) {
  act();
  runtime_->pressKey(keyCode);
  runtime_->step(0);
}

void Driver::playUntil(const Name& name, double seconds) {
  if (!playUntil([&] { return screen().find(name) != nullptr; }, seconds)) {
    miss(name.describe() + " did not appear");
  }
}

bool Driver::playUntil(const std::function<bool()>& condition, double seconds) {
  const double end = platform::now() + 1000 * seconds;
  int played = 0;
  while (!condition()) {
    // The condition is tested before the time, so success at the last moment still counts.
    if (platform::now() > end || runtime_->isExiting()) return false;
    // Taps once for each turn. With played at 0, turn 5 differs and is played; at the next look 5
    // equals 5 and nothing happens; somebody else's turn sets it to 0 again, with no taps.
    if (const Turn turn = ownTurn(); turn.number != std::exchange(played, turn.number)) {
      for (const QString& id : turn.taps) {
        // The room may have played for the player meanwhile.
        if (ownTurn().number == turn.number) tap({.kind = Name::Kind::Id, .words = id});
      }
    }
    letPass(0.2);
  }
  return true;
}

void Driver::send(const QString& name, const QString& core, const Value& body) {
  platform::Facade* facade = der2::common::IMVCActor::getFacade(core);
  if (!facade) throw Error("there is no core " + core + " yet");
  act();
  // Early in the start, a core has not registered all its commands yet.
  const auto isHeard = [&, to = Ref(facade)] {
    to->sendNotification(name, body);
    return !platform::Facade::unheard().contains(name);
  };
  if (!holds(isHeard, kPatience)) throw Error("no core handles " + name);
  runtime_->step(0);
}

void Driver::letPass(double seconds) {
  act();
  runtime_->step(1000 * seconds);
}

void Driver::leaveFor(double seconds) {
  act();
  stage().deactivate();
  runtime_->step(1000 * seconds);
  stage().activate();
}

void Driver::openLink(const QString& bonusKey) {
  act();
  runtime_->services().native->invoke(Value::object({{"bonusKey", bonusKey}}));
}

void Driver::cut(double seconds) {
  act();
  platform::Network::get().setReachable(false);
  // The step returns at once and the connection comes back by this timer, so the following steps
  // run while it is cut.
  platform::after(1000 * seconds,
                  platform::callback([] { platform::Network::get().setReachable(true); }));
}

void Driver::tellServer(const QString& matter, const QString& text) {
  act();
  bool isOver = false;
  // Stands unless an event changes it, so a timeout needs no case of its own.
  QString problem = "no answer in time";
  const auto loader = platform::make<platform::HttpLoader>();
  loader->addEventListener("complete", platform::callback([&] {
                             problem.clear();
                             isOver = true;
                           }));
  loader->addEventListener("ioError", platform::callback([&](const platform::ErrorEvent& error) {
                             // The server's own words are preferred; the general error text serves
                             // when it sent none.
                             problem = loader->data().isEmpty() ? error.text : loader->data();
                             isOver = true;
                           }));
  loader->load({.address = "http://" + der2::setting::Hosts::load().web + "control/" + matter,
                .method = "POST",
                .data = text,
                .contentType = "text/plain"});
  // Waits in real time: on a busy machine, the game's clock would run ahead.
  QElapsedTimer waited;
  waited.start();
  while (!isOver && waited.elapsed() < 1000 * kPatience) runtime_->step(0);
  // The listeners write to this function's local variables, so a request still under way must end
  // before they go.
  if (!isOver) loader->close();
  if (!problem.isEmpty()) throw Error("the server has not done this: " + problem);
}

void Driver::shoot(const QString& path) {
  QImage picture;
  stage().render(picture);
  if (!picture.save(path)) throw Error("the picture cannot be written to " + path);
}

void Driver::checkTexts() const {
  QStringList faults;
  const auto fit = [&] {
    // Renewed at each try: one moment without faults is enough to pass, and otherwise the message
    // lists those of the last try.
    faults = misfits(screen());
    return faults.isEmpty();
  };
  if (!holds(fit, kPassing)) throw Error("texts that do not fit:\n  " + faults.join("\n  "));
}

void Driver::list() const {
  for (const QString& line : screen().contents()) std::printf("%s\n", qUtf8Printable(line));
}

}  // namespace driver
