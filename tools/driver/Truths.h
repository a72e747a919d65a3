#pragma once

#include <map>

#include "Driver.h"
#include "Moment.h"

namespace driver {

// Checks five times a second what must always hold: the screen, the game and the server's books
// agree, and nobody pays for nothing. `Driver::checkRun` throws the first violation.
class Truths {
 public:
  Truths(const Driver& driver, localserver::Server& server) : driver_(driver), server_(server) {}

  // Must be called after each start of the game.
  void follow();
  // Must be called when the player acts: a dialog that opens soon afterwards is one that he has
  // asked for.
  void touched() { touchedAt_ = now(); }
  // Must be called when the server restarts, which ends all games.
  void forgetGame() { gamesBefore_.reset(); }
  // For so many seconds, answers may be late: the game is not compared with the server.
  void disturb(double seconds) { calmAt_ = std::max(calmAt_, now() + seconds); }

 private:
  struct Truth {
    const char* words;
    // The seconds for which it may be untrue, while messages and movements are under way.
    double patience;
    // Empty when it holds.
    QString problem;
  };
  using List = std::vector<Truth>;

  // Seconds on the server's clock, which runs on when the game restarts.
  double now() const { return static_cast<double>(server_.world().clock.now()) / 1000; }
  void look();
  void judge(const List& truths);
  static void fail(const QString& truth, const QString& problem);

  List ofScreen(const Moment& moment) const;
  List ofBooks(const Moment& moment) const;
  List ofLobby(const Moment& moment) const;
  static List ofTable(const Moment& moment);
  static List ofGame(const Moment& moment);
  // These compare the moment with the last one.
  void checkInterruption(const Moment& moment);
  void checkLostGame(const Moment& moment);
  void checkSpending(const Moment& moment);

  const Driver& driver_;
  localserver::Server& server_;
  // Since when each broken truth has been untrue, by its words.
  std::map<QString, double> since_;
  double touchedAt_ = 0;
  double calmAt_ = 0;
  // Until then, the lobby may not know the result of a game that went on without the player.
  double behindUntil_ = 0;

  // The state at the last look.
  QString player_;
  QStringList over_;
  QString alert_;
  qint64 coins_ = 0;
  qsizetype payments_ = 0;
  bool spinWasFree_ = false;
  // The number of games that the player had finished when his connection was lost in the next one.
  std::optional<int> gamesBefore_;
  // When each number was last on the screen, as a price that the player may have read.
  std::map<qint64, double> read_;
};

}  // namespace driver
