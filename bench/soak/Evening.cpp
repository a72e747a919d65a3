// Plays 200 games in a row at the complete table screen, as a beginner does. Fails if a game gets
// stuck or does not begin at a clean table, or if memory grows.

#include <malloc.h>

#include <QImage>
#include <cstdio>

#include "bench/AtTable.h"
#include "bench/Offscreen.h"
#include "client/common/Session.h"
#include "client/gameTable/view/GameTableView.h"
#include "devlibs/devlib/actions/SimpleActions.h"

using der2::common::IMVCActor;
using der2::common::Session;
using der2::gameTable::GameTableView;
using der2::gameTable::PlayerStateView;
using platform::Error;
using platform::Value;

namespace {

constexpr int kGames = 200;
constexpr int kWarmUp = 20;        // games that fill the caches
constexpr double kMostGrowth = 1;  // megabytes

double megabytesInUse() { return static_cast<double>(mallinfo2().uordblks) / (1 << 20); }

Session& session() { return *IMVCActor::session(); }
int gamesBegun() { return session().sessionStorage()->getProperty("numGames").toInt(); }

class Evening {
 public:
  explicit Evening(const localserver::Times& times) : table_(times) {
    // Analytics sends a newcomer's actions with pauses between them. Games are so fast here that
    // the waiting ones would fill the memory.
    session().isNoob = false;
  }

  void playGame() {
    const int before = gamesBegun();
    const bool begun = table_.player().playUntil(
        [&] {
          // Closes any dialog that the last game has brought.
          session().popupManager()->closeCurrentPopup();
          return gamesBegun() > before;
        },
        600);
    if (!begun) throw Error("The table is stuck");
    table_.player().letPass(0.1);
    table_.stage().render(screen_);
    check();
  }

 private:
  void check() {
    const auto core = IMVCActor::getFacade("GameTable");
    const auto screen = core->retrieveMediator<GameTableView>(GameTableView::NAME);
    for (const GameTableView::Seat& seat : screen->players()) {
      if (!seat->playerState()) throw Error("A seat is empty");
      if (seat->playerState()->handCardsNum() == 0) throw Error("A seat has no cards");
    }
    const auto own = platform::as<PlayerStateView>(screen->players().first());
    if (own->hand().childCount() != 13) throw Error("The player's hand is incomplete");
    bool moved = false;
    session().popupsQueue()->pushAction(platform::make<devlib::actions::CallFunctionAction>(
        platform::callback([&] { moved = true; }), QList<Value>(), 0, 0, 0, 0));
    if (!moved) throw Error("Dialogs are still locked");
  }

  bench::AtTable table_;
  QImage screen_;
};

bool spend() {
  // Only the pauses around the result are as long as in a real game.
  localserver::Times times = localserver::Times::none();
  times.lastCards = localserver::Times().lastCards;
  times.summary = localserver::Times().summary;
  Evening evening(times);
  double before = 0;
  for (int game = 1; game <= kGames; ++game) {
    evening.playGame();
    if (game == kWarmUp) before = megabytesInUse();
    if (game % 20 || game == kWarmUp) continue;
    std::printf("after %3d games: %+.2f MB on %.1f MB\n", game, megabytesInUse() - before, before);
    std::fflush(stdout);
  }
  return megabytesInUse() - before < kMostGrowth;
}

}  // namespace

int main(int argc, char** argv) { return bench::runOffscreen(argc, argv, &spend); }
