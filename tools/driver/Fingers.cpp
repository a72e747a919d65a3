/*
 * Plays the game at random for hours of game time and throws if something that must hold is
 * broken. Each turn of `play` renews an alarm against hangs, looks at the memory if the lobby is
 * free, makes one random move and asks the driver for errors. `time_` runs on over restarts, and
 * faults, repairs and checks are timed by it. All choices draw from one generator, so one draw
 * more or fewer changes what a seed plays afterwards.
 */
#include "Fingers.h"

#include <malloc.h>
#include <unistd.h>

#include <QLineF>
#include <csignal>
#include <cstdio>

#include "platform/Error.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#include <sanitizer/common_interface_defs.h>
#endif

namespace driver {

using platform::Error;

namespace {

constexpr unsigned kLongestTurn = 120;  // real seconds
constexpr double kPatience = 30;        // seconds without anything to tap
constexpr double kRefresh = 65;         // seconds until the lobby has told what happened elsewhere
constexpr double kMostGrowth = 3;       // megabytes
constexpr double kMostRolled = 15;      // pixels
constexpr int kPalm = 1;

// Faults that the server's rules can't cause.
const QString kCut = QStringLiteral("the connection is cut");
const QString kRestart = QStringLiteral("the server restarts");
const QString kForget = QStringLiteral("the server restarts without its players");

// Runs when `play` has not renewed its alarm in time. It aborts, since a turn that hangs would
// never get to throw an `Error`.
void endHang(int) {
  std::fputs("The game hangs: one step has taken two minutes.\n", stderr);
#if __has_feature(address_sanitizer)
  __sanitizer_print_stack_trace();
#endif
  std::abort();
}

double megabytesInUse() {
#if __has_feature(address_sanitizer)
  const std::size_t bytes = __sanitizer_get_current_allocated_bytes();
#else
  // glibc counts large blocks that it maps one by one in `hblkhd`, apart from `uordblks`, so only
  // the sum holds all that is allocated.
  const std::size_t bytes = mallinfo2().uordblks + mallinfo2().hblkhd;
#endif
  return static_cast<double>(bytes) / (1 << 20);
}

// Empties the records of the simulated phone, which would count as the game's memory.
void forgetReports(const simulated::Phone& phone) {
  for (QStringList* list : {&phone.analytics->reports, &phone.graph->calls, &phone.store->calls,
                            &phone.store->payments, &phone.ads->shown}) {
    list->clear();
  }
}

Name at(const QPointF& point) { return {.kind = Name::Kind::Point, .point = point}; }

}  // namespace

Fingers::Fingers(Driver& driver, OwnServer& server, quint32 seed, double faults)
    : driver_(driver),
      server_(server),
      truths_(driver, server.server()),
      generator_(seed),
      faults_(faults) {}

void Fingers::play(double hours) {
  std::signal(SIGALRM, &endHang);
  begin();
  while (time_ < 3600 * hours) {
    // Replaces the alarm of the turn before, so the limit holds for one turn and not for the whole
    // run.
    alarm(kLongestTurn);
    checkRest();
    move();
    driver_.checkRun();
    if (driver_.hasEnded()) startAgain(false);
    countTime();
  }
  alarm(0);
  // Asks for one look at the memory per full hour: 2.5 hours need two, less than one hour needs
  // none.
  if (checks_ < static_cast<int>(hours))
    throw Error(QString("The player was back in a free lobby only %1 times").arg(checks_));
  checkMemory();
}

// Writes game time as h:mm:ss: 3725 seconds give 1:02:05.
void Fingers::say(const QString& text) const {
  const int seconds = static_cast<int>(time_);
  platform::trace(QString("Fingers at %1:%2:%3: %4")
                      .arg(seconds / 3600)
                      .arg(seconds / 60 % 60, 2, 10, QChar(u'0'))
                      .arg(seconds % 60, 2, 10, QChar(u'0'))
                      .arg(text));
}

// Adds what has passed since the last reading: with `counted_` at 12 and a clock at 15500 ms,
// `time_` grows by 3.5 seconds.
void Fingers::countTime() {
  const double now = platform::now() / 1000;
  time_ += now - std::exchange(counted_, now);
}

// Starts.

void Fingers::begin() {
  counted_ = platform::now() / 1000;
  wayOnAt_ = time_;
  truths_.follow();
}

// The order matters: the old run's time is counted before `begin` reads the clock anew, and
// accounts and phone change before the restart, so the next run starts with them.
void Fingers::startAgain(bool killed) {
  say(killed ? "killed" : "ended");
  countTime();
  changeFate();
  if (driver_.device) changePhone();
  killed ? driver_.kill() : driver_.reopen();
  begin();
}

// Random taps alone would soon leave every player poor, and a beginner for ever.
void Fingers::changeFate() {
  for (localserver::Account* player : server_.server().world().accounts.all()) {
    if (player->bot) continue;
    player->chips = oneOf(std::array{0, 500, 5000, 100000, 5000000});
    player->coins = oneOf(std::array{0, 10, 100, 1000});
    player->experience = oneOf(std::array{0, 299, 1200, 20000});
  }
  server_.server().world().accounts.changed();
}

// A value listed twice comes twice as often: the store succeeds in 2 of 7 draws, the network
// accepts in 2 of 4.
void Fingers::changePhone() {
  driver_.device->store->outcome = oneOf(
      QStringList{"succeeds", "succeeds", "cancelled", "fails", "silent", "twice", "pending"});
  driver_.device->ads->outcome =
      oneOf(QStringList{"ends", "skipped", "clicked", "silent", "absent", "none"});
  driver_.device->network->outcome = oneOf(QStringList{"accepts", "accepts", "refuses", "silent"});
  driver_.device->rating->events = oneOf(std::array{0, 3});
}

// Moves.

void Fingers::move() {
  if (faults_ > 0 && time_ >= nextFault_) breakSomething();
  // 0 means that nothing waits to be mended. A new fault moves this time, and all rules are then
  // cleared together.
  if (mending_ > 0 && time_ >= mending_) {
    server_.server().faults().clear();
    mending_ = 0;
  }
  const std::optional<Target> target = findTarget();
  checkWayOn(target.has_value());
  truths_.touched();
  // One draw decides by adjoining ranges: 0.2% kill, 0.2% leave, 2.6% go back, 2% type, 1% rest a
  // palm, 2% tap beside and 92% touch the target, or tap anywhere if there is none.
  const double choice = random();
  if (choice < 0.002) return startAgain(true);
  if (choice < 0.004) {
    say("away");
    const double seconds = 90 * random();
    truths_.disturb(seconds + 15);
    driver_.leaveFor(seconds);
  } else if (choice < 0.03) {
    say("back");
    driver_.press(platform::keys::kBack);
  } else if (choice < 0.05) {
    say("types");
    driver_.type(oneOf(QStringList{"Hi", "12", " ", "<b>&", "\r"}));
  } else if (choice < 0.06) {
    rest();
  } else if (choice < 0.08 || !target) {
    touch({"beside", anywhere()});
  } else {
    touch(*target);
  }
  driver_.letPass(random() < 0.05 ? 30 * random() : 1.5 * random());
}

// About 10% of touches drag, 5% flick a third of the way to a random point, 10% tap twice and 75%
// tap once. Each adds one to the count by which `findTarget` compares.
void Fingers::touch(const Target& target) {
  ++touches_[target.name];
  const double choice = random();
  const QString place = QString(" %1 at %2 %3")
                            .arg(target.name)
                            .arg(target.point.x(), 0, 'f', 0)
                            .arg(target.point.y(), 0, 'f', 0);
  if (choice < 0.1) {
    say("drags" + place);
    return driver_.dragBy(at(target.point), anywhere() - target.point, random());
  }
  if (choice < 0.15) {
    say("flicks" + place);
    return driver_.dragBy(at(target.point), (anywhere() - target.point) / 3, 0.08);
  }
  say("taps" + place);
  tap(target.point);
  if (choice < 0.25) tap(target.point);
}

// Taps while moving a little, as real fingers do.
void Fingers::tap(const QPointF& point) {
  const QLineF way = QLineF::fromPolar(kMostRolled * random(), 360 * random());
  driver_.dragBy(at(point), way.p2(), 0.05 + 0.2 * random());
}

// Puts a palm on the screen, or lifts it. Sometimes the system takes away all fingers.
void Fingers::rest() {
  say("rests");
  platform::Stage& stage = platform::Runtime::current().stage();
  // Drawn without a look at whether the palm is down, so the stage may also get a lift without a
  // touch.
  const double choice = random();
  if (choice < 0.4)
    stage.pointerDown(anywhere(), kPalm);
  else if (choice < 0.8)
    stage.pointerUp(anywhere(), kPalm);
  else
    stage.pointerCancel();
}

// Of two random objects, the one touched less often: else a shop would hold the player for hours.
std::optional<Fingers::Target> Fingers::findTarget() {
  const Screen screen = driver_.screen();
  QList<Screen::Found> objects = screen.touchable();
  std::optional<Target> best;
  // Objects without a point to reach are dropped and don't count towards the two, so the result is
  // empty only if no touchable object can be reached.
  for (int found = 0; found < 2 && !objects.isEmpty();) {
    const Screen::Found object =
        objects.takeAt(static_cast<qsizetype>(random() * static_cast<double>(objects.size())));
    const auto point = screen.reach(*object);
    if (!point) continue;
    ++found;
    const Target target{screen.nameOf(*object), *point};
    // A new name is entered with 0 touches and so wins over one touched before; on a tie the first
    // stays.
    if (!best || touches_[target.name] < touches_[best->name]) best = target;
  }
  return best;
}

QPointF Fingers::anywhere() {
  const platform::Stage& stage = platform::Runtime::current().stage();
  return {stage.width() * random(), stage.height() * random()};
}

void Fingers::breakSomething() {
  const QString rule = oneOf(
      QStringList{"lobby:*=1*cut", "lobby:*=1*lost", "lobby:*=1*silence", "lobby:*=2*error:Busy",
                  "lobby:*=3*delay:7000", "lobby:connect=2*cut", "room:*=1*cut", "room:*=1*silence",
                  "room:connect=1*cut", "http:*=2*error:500",
                  R"(lobby:*=with:{"result":{"maintenanceMode":true}})", kCut, kRestart, kForget});
  say("fault " + rule);
  const double duration = 60 * random();
  if (rule == kCut) {
    driver_.cut(duration);
  } else if (rule == kRestart || rule == kForget) {
    server_.restart(rule == kRestart);
    truths_.forgetGame();
  } else {
    server_.server().faults().add(rule);
  }
  mending_ = time_ + duration;
  // The mean wait is 3600 / `faults_` seconds: 4 faults per hour give 0 to 1800, on average 900.
  // `move` calls this only with `faults_` above 0.
  nextFault_ = time_ + 7200 * random() / faults_;
  // A single message that a room does not send spoils the whole game.
  truths_.disturb(duration + (rule.startsWith("room:*=1*silence") ? 600 : 2 * kRefresh));
}

// What must hold.

void Fingers::checkWayOn(bool hasTarget) {
  if (hasTarget || !driver_.screen().texts().isEmpty()) {
    wayOnAt_ = time_;
  } else if (time_ > wayOnAt_ + kPatience) {
    throw Error("The screen offers neither a text nor anything to tap");
  }
}

bool Fingers::isAtRest() const {
  const Screen screen = driver_.screen();
  const auto tile = screen.find({.kind = Name::Kind::Id, .words = "assets_lobby_tile_quickplay"});
  return tile && screen.reach(*tile);
}

void Fingers::checkRest() {
  // Away from the lobby `nextCheck_` stays as it is, so a look that is due happens at the first
  // turn at rest.
  if (time_ < nextCheck_ || !isAtRest()) return;
  nextCheck_ = time_ + 60;
  ++checks_;
  if (driver_.device) forgetReports(*driver_.device);
  const double present = megabytesInUse();
  // `try_emplace` enters the value only for a new hour and returns the entry either way; second
  // 4000 belongs to hour 1.
  double& least = memory_.try_emplace(static_cast<int>(time_ / 3600), present).first->second;
  least = std::min(least, present);
}

void Fingers::checkMemory() {
  for (const auto& [hour, least] : memory_)
    say(QString("%1 MB in hour %2").arg(least).arg(hour + 1));
  // The first hour fills the caches.
  const auto second = memory_.upper_bound(0);
  if (second == memory_.end() || std::next(second) == memory_.end()) return;
  // Large pictures come and go, and may have been there at every look: the better of the last two
  // hours counts.
  const auto last = std::prev(memory_.end());
  // With 100 MB in `second` and 106 and 102 in the last two hours, the growth is 2 and passes;
  // with 106 and 104 it is 4 and throws.
  const double growth = std::min(last->second, std::prev(last)->second) - second->second;
  if (growth > kMostGrowth) throw Error(QString("The memory has grown by %1 MB").arg(growth));
}

}  // namespace driver
