// The processor time of a frame of the whole table at 1920 x 1080. A frame lasts 33 milliseconds,
// of which a busy table may take a fifth.
//
//   table [PART OF A NAME]

#include <QImage>
#include <algorithm>
#include <cstdio>
#include <ctime>

#include "bench/AtTable.h"
#include "bench/Offscreen.h"
#include "client/common/IMVCActor.h"
#include "client/gameTable/GameTableProxy.h"

using der2::gameTable::GameTableProxy;
using der2::gameTable::PlayerState;
using driver::Name;

namespace {

// Written as 33.0 so that the division keeps its fraction: 6.6 milliseconds, not 6.
constexpr double kFifth = 33.0 / 5;

// The name serves twice: as the printed label and as the text that the command line filters on.
struct Moment {
  const char* name;
  double limit;
  std::function<void(driver::Driver&)> reach;
};

// A player who cannot be found counts as "not yet", so playUntil goes on playing.
bool isPlayersTurn() {
  const auto core = der2::common::IMVCActor::getFacade("GameTable");
  const auto table = core->retrieveProxy<GameTableProxy>(GameTableProxy::NAME);
  const auto own = table->getPlayer(table->playerId());
  return own && own->status() == PlayerState::WAITING;
}

const Moment kMoments[] = {
    {"ms a frame during the player's turn", kFifth,
     [](driver::Driver& player) {
       player.waitForNotification("gameStart", 60);
       player.letPass(4);  // the ante and the deal
       if (!player.playUntil(&isPlayersTurn, 60))
         throw platform::Error("The player's turn does not come");
     }},
    {"ms a frame while chips fly", kFifth,
     [](driver::Driver& player) {
       player.playUntil({.kind = Name::Kind::Text, .words = "-"}, 600);
     }},
    {"ms a frame after the result", 0.5, [](driver::Driver& player) { player.letPass(5); }},
};

bool measure(const QByteArray& part) {
  const auto wanted = [&](const Moment& moment) { return QByteArray(moment.name).contains(part); };
  // Checked before the table is built, so a filter that fits no name ends at once as a success.
  if (std::ranges::none_of(kMoments, wanted)) return true;
  bench::AtTable table({}, {1920, 1080});
  QImage picture;
  int frames = 0;
  // Drawing inside the frame event puts the cost of rendering into the measured stretch.
  table.stage().addEventListener("enterFrame", platform::callback([&] {
                                   table.stage().render(picture);
                                   ++frames;
                                 }));
  bool holds = true;
  // The moments follow one another in a single game, and each starts where the one before ended.
  // Unwanted ones are therefore still played through, and just their report is skipped.
  for (const Moment& moment : kMoments) {
    moment.reach(table.player());
    frames = 0;
    const std::clock_t start = std::clock();
    table.player().letPass(1);
    // clock() counts processor time, not elapsed time. For example, 150 milliseconds over 30
    // frames make 5 a frame, which is within 6.6.
    const double taken = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    if (!wanted(moment)) continue;
    const double each = taken / frames;
    std::printf("%-52s %12.2f %10s %8.2f%s\n", moment.name, each, "", moment.limit,
                each <= moment.limit ? "" : "  too slow");
    holds = holds && each <= moment.limit;
  }
  return holds;
}

}  // namespace

int main(int argc, char** argv) {
  return bench::runOffscreen(argc, argv, [&] { return measure(argc > 1 ? argv[1] : ""); });
}
