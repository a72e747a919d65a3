// Plays whole games in a row against the local server, over real sockets. Fails if one gets stuck,
// if an offer is against the rules, or if chips appear or disappear.

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTimer>
#include <cstdio>

#include "localserver/Server.h"
#include "tools/Count.h"
#include "tools/games/Guest.h"

namespace {

constexpr char kUsage[] = "games [GAMES] [GUESTS]   (computer players take the other seats)";
constexpr int kPatience = 60'000;
constexpr int kGamesInARow = 10;
constexpr int kPlentyOfChips = 100'000'000;

class Evening {
 public:
  Evening(int games, int guests) : games_(games), server_(optionsFor(guests)) {
    watch_.callOnTimeout([] { fail("The games are stuck: nothing has happened for a minute"); });
    for (int number = 1; number <= guests; ++number) {
      guests_.push_back(std::make_unique<Guest>(
          number, server_.lobbyAddress(),
          Guest::Reports{[](const QString& problem) { fail(problem); }, [this] { gameEnded(); },
                         [this] { guestInLobby(); }}));
    }
    watch_.start(kPatience);
  }

 private:
  static localserver::Server::Options optionsFor(int guests) {
    localserver::Server::Options options;
    options.world.seed = 1;
    if (guests > 1) options.times.freeSeatsFill = 1000;
    return options;
  }

  static void fail(const QString& problem) {
    std::fprintf(stderr, "%s\n", qUtf8Printable(problem));
    QCoreApplication::exit(1);
  }

  // Called by each guest who is in the lobby. When all are there, they go to a table.
  void guestInLobby() {
    if (++inLobby_ < guests_.size()) return;
    inLobby_ = 0;
    if (games_ == 0) return QCoreApplication::exit(0);
    for (const auto& guest : guests_) {
      server_.world().accounts.byId(guest->id())->chips = kPlentyOfChips;
      guest->enter(1);
    }
  }

  // Called by each guest after each game. Now and then, all go back to the lobby.
  void gameEnded() {
    watch_.start(kPatience);
    if (++reports_ % guests_.size() != 0 || --games_ % kGamesInARow != 0) return;
    for (const auto& guest : guests_) guest->leave();
  }

  int games_;
  localserver::Server server_;
  std::vector<std::unique_ptr<Guest>> guests_;
  QTimer watch_;
  std::size_t inLobby_ = 0;
  std::size_t reports_ = 0;
};

}  // namespace

int main(int argc, char** argv) {
  const QCoreApplication application(argc, argv);
  const int games = countAsked(1, 1000, kUsage);
  const int guests = std::min(countAsked(2, 1, kUsage), 4);
  QElapsedTimer time;
  time.start();
  const Evening evening(games, guests);
  const int result = QCoreApplication::exec();
  std::printf("%d games, %d guests: %s, %.1f s\n", games, guests, result ? "FAILED" : "all well",
              time.elapsed() / 1000.0);
  return result;
}
