/*
 * Runs a real game against a server of its own, brings trouble upon it in the middle of a list of
 * steps, and checks that the player gets through. The steps before the trouble run undisturbed;
 * then the rest is tried for a while, the trouble is lifted, and the player must reach the lobby,
 * own what the server says and be able to start a game. Meanwhile a timer notes in isTold_ whether
 * the screen has explained itself. A failed check throws an Error, which ends the run.
 */
#include "tools/troubles/Day.h"

#include "client/Document.h"
#include "client/common/Session.h"
#include "client/gameTable/GameTableProxy.h"
#include "platform/Error.h"
#include "platform/mvc/Facade.h"
#include "platform/net/Network.h"
#include "tools/driver/Killed.h"

using der2::common::IMVCActor;
using der2::gameTable::GameTableProxy;
using driver::Name;
using platform::Error;
using platform::Value;

namespace {

constexpr double kTrouble = 30;      // seconds
constexpr double kPatience = 30;     // seconds after the player's last action
constexpr double kWayHome = 120;     // seconds
constexpr double kNextRefresh = 70;  // seconds

Name text(const char* words) { return {.kind = Name::Kind::Text, .words = words}; }
Name phrase(const char* id) { return {.kind = Name::Kind::Phrase, .words = id}; }
Name id(const char* words) { return {.kind = Name::Kind::Id, .words = words}; }

// Any of these tells the player what is wrong.
const QList<Name> kTold{phrase("Alert_Error_Title"), phrase("reconnecting_to_lobby"),
                        text("maintenance"), text("disconnected"), text("TRY AGAIN")};

// What to tap on the way back to the lobby: the first one that is there.
const QList<Name> kAnswers{text("No"), text("TRY AGAIN"), text("GUEST LOGIN"), phrase("Alert_OK"),
                           phrase("RewardDialog_ClaimButton")};

// Any of these shows that the player is at a table or looks for one.
const QList<Name> kAway{phrase("TableView_CardValue"), phrase("gametable_LeaveTableOnGameEnd")};

const Name kLobby = id("assets_lobby_tile_quickplay");

}  // namespace

// The ids are given before start() creates the game, and the driver is created from the runtime
// that start() returns.
Day::Day(bool hasPhone) : hasPhone_(hasPhone) {
  if (hasPhone_) simulated::Phone::giveIds();
  player_.emplace(start());
  if (hasPhone_) player_->device = &phone_;
  // The old runtime is ended before start() builds the next. device_ and server_ outlive it, so
  // the new game finds the storage and the server that the old one used.
  player_->startAgain = [this](bool killed) -> platform::Runtime& {
    const auto end = [this] { game_.reset(); };
    killed ? driver::killedGame(device_.path(), end) : end();
    return start();
  };
}

platform::Runtime& Day::start() {
  platform::Runtime::Options options;
  options.storage = device_.path();
  options.log = "/dev/null";
  options.steppedClock = true;
  options.waitsForLines = false;
  game_ = std::make_unique<platform::Runtime>(options);
  if (hasPhone_) phone_.plugInto(game_->services());
  server_.follow();
  // A new game begins with the network as it is at the moment, so a restart while offline stays
  // offline.
  platform::Network::get().setReachable(isOnline_);
  waitsSince_ = 0;
  // Looks twice a second, because an explanation may be gone again before a step fails. It counts
  // only within 30 seconds of waitsSince_: after a step begun at 40000, it must be seen before
  // 70000. Once set, isTold_ is not cleared here.
  platform::every(500, platform::callback([this] {
                    const bool isFine = playsOn() || tells();
                    isTold_ |= isFine && platform::now() < waitsSince_ + 1000 * kPatience;
                  }));
  game_->setDocument(der2::createDocument());
  return *game_;
}

void Day::follow(const QStringList& steps) {
  for (const QString& step : steps) driver::parseStep(1, step).run(*player_);
}

bool Day::tells() const {
  const driver::Screen screen(game_->stage());
  const auto shows = [&](const Name& name) { return screen.find(name) != nullptr; };
  // A game that is about to exit counts as an explanation too.
  return game_->isExiting() || std::ranges::any_of(kTold, shows);
}

// During maintenance, a running game goes on, and its player needs no explanation.
bool Day::playsOn() {
  const platform::Facade* core = IMVCActor::getFacade("GameTable");
  const auto table = core ? core->retrieveProxy<GameTableProxy>(GameTableProxy::NAME) : nullptr;
  const int turn = table ? table->turn() : 0;
  // True only when the turn has changed to one other than 0. From 0 to 3 counts, 3 again does not,
  // and neither does 3 to 0, which is also what a missing table gives. Each call stores the turn,
  // so a second call in a row returns false.
  return std::exchange(turn_, turn) != turn && turn;
}

void Day::play(const std::vector<driver::Step>& steps, std::size_t at, const Trouble& trouble) {
  for (std::size_t i = 0; i < at; ++i) steps[i].run(*player_);
  begin(trouble);
  // A player whom the server has forgotten starts like a newcomer, and needs no explanation.
  isTold_ = trouble.restart == Trouble::Restart::Forgets;
  // From here on a failing step no longer ends the run by itself; suffer() decides whether it may
  // fail.
  suffer(steps, at);
  setOnline(true);
  server_.server().faults().clear();
  goHome();
  checkPurse();
  checkButtons();
}

void Day::begin(const Trouble& trouble) {
  // A restart is the whole trouble: neither faults nor the network are touched.
  if (trouble.restart != Trouble::Restart::None)
    return server_.restart(trouble.restart == Trouble::Restart::Remembers);
  for (const char* fault : trouble.faults) {
    if (fault) server_.server().faults().add(fault);
  }
  // A trouble without a first fault means that there is no network. "offline" has none, so its
  // null pointer turns into false; "lost" has one, so the network stays up and only the server
  // misbehaves.
  setOnline(trouble.faults[0]);
}

void Day::setOnline(bool online) {
  isOnline_ = online;
  platform::Network::get().setReachable(online);
}

// Follows the steps until time is up or one fails. The screen must then tell what is wrong.
void Day::suffer(const std::vector<driver::Step>& steps, std::size_t at) {
  // All times here are on the game's clock, in milliseconds.
  const double end = platform::now() + 1000 * kTrouble;
  const auto left = [&] { return std::max(0.0, end - platform::now()); };
  QString stuck;
  for (; at < steps.size() && stuck.isEmpty() && left() > 0; ++at) {
    // The player's patience starts anew with each step.
    waitsSince_ = platform::now();
    try {
      steps[at].run(*player_);
    } catch (const Error& error) {
      // Kept rather than thrown: the player may get stuck, as long as the screen says why.
      stuck = QString("line %1: %2").arg(steps[at].line).arg(error.message());
    }
  }
  // What is left of the patience: a step begun at 10000 that fails at 25000 leaves 15000 for an
  // explanation. If no step has failed, none is asked for.
  const double patience = waitsSince_ + 1000 * kPatience - platform::now();
  if (!stuck.isEmpty() && !game_->stepUntil([this] { return isTold_; }, patience))
    throw Error("the screen does not explain the trouble at " + stuck);
  // Lets the rest of the 30 seconds pass, so the trouble does not end early when the steps do.
  game_->step(left());
}

// Does at most one thing a round, then lets a second pass and looks at the new screen. An exiting
// game is killed first; then come the known answers, the tutorial, and at last the back button.
void Day::goHome() {
  const double end = platform::now() + 1000 * kWayHome;
  while (platform::now() < end) {
    const driver::Screen screen(game_->stage());
    const auto lobby = screen.find(kLobby);
    const bool isGuided =
        screen.find(id("tutorial_next_button")) || screen.find(id("tutorial_arrow"));
    // Seeing the lobby is not enough: its tile must be within reach, with no tutorial and no exit
    // under way.
    if (lobby && screen.reach(*lobby) && !isGuided && !game_->isExiting()) return;
    const QStringList texts = screen.texts();
    const auto shows = [&](const Name& name) { return texts.contains(name.text()); };
    // A text that is shown but cannot be reached is no answer, so something lying over it is dealt
    // with first.
    const auto asks = [&](const Name& name) {
      return shows(name) && screen.reach(*screen.find(name));
    };
    // The order of kAnswers decides: if both "No" and the OK of an alert can be tapped, it is
    // "No".
    const auto answer = std::ranges::find_if(kAnswers, asks);
    if (game_->isExiting())
      player_->kill();
    else if (answer != kAnswers.end())
      player_->tap(*answer);
    else if (isGuided)
      follow({"send showTutorial to Core"});
    else if (lobby || std::ranges::any_of(kAway, shows))
      follow({"press back"});
    game_->step(1000);
  }
  throw Error("no way back to the lobby; the screen shows \"" +
              driver::Screen(game_->stage()).texts().join("\", \"") + '"');
}

void Day::checkPurse() {
  der2::common::Session& session = *IMVCActor::session();
  const localserver::Account& account = *server_.server().world().accounts.byId(session.player->id);
  // Both sides are references, so each call compares the current numbers.
  const auto agrees = [&] {
    return session.player->chips == account.chips && session.player->coins == account.coins;
  };
  // This time passes even if the numbers agree already, so that a change still on its way can
  // show; after it they have another 70 seconds to agree.
  game_->step(1000 * kNextRefresh);
  // A game that the player has left may have ended since.
  if (!game_->stepUntil(agrees, 1000 * kNextRefresh))
    throw Error(QString("the screen shows %1 chips and %2 Fenniks, the server has %3 and %4")
                    .arg(session.player->chips)
                    .arg(session.player->coins)
                    .arg(account.chips)
                    .arg(account.coins));
  // Closes the dialogs that have come meanwhile, which collects their rewards.
  goHome();
  game_->step(3000);
  // Tickets of the daily bonus and of links may be left: they are offered again.
  for (const QString& id : account.tickets.keys()) {
    // A ticket with neither a day nor a link should have been collected by goHome(), so finding
    // one means a loss.
    const Value& ticket = account.tickets[id];
    if (!ticket.has(u"day") && !ticket.has(u"link")) throw Error("a reward did not arrive");
  }
}

void Day::checkButtons() {
  // A dialog may have opened in the seconds since the purse was checked.
  goHome();
  // Opens and closes two dialogs, then starts a game. A step that fails here throws, since the
  // trouble is over.
  follow({"tap id footer_wof", "tap id wof_close", "tap id settings_button",
          "tap id settings_close", "server players {\"chips\":5000}", "tap id " + kLobby.words,
          "wait notification gameStart within 60"});
}
