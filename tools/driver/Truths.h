#pragma once

#include <map>

#include "Driver.h"
#include "Moment.h"

namespace driver {

// What holds at every moment, whoever plays: the screen, the game and the server's books agree, and
// nobody pays for nothing. It looks five times a second. The first thing that does not hold is a
// failure of the run, which `Driver::checkRun` throws.
class Truths {
 public:
  Truths(const Driver& driver, localserver::Server& server) : driver_(driver), server_(server) {}

  // With each run of the game anew.
  void follow();
  // Somebody does something: what comes right after it was asked for.
  void touched() { touchedAt_ = now(); }
  // No game outlasts its server.
  void forgetGame() { gamesBefore_.reset(); }
  // For so many seconds answers may be late or missing: what the server knows is not compared.
  void disturb(double seconds) { calmAt_ = std::max(calmAt_, now() + seconds); }

 private:
  struct Truth {
    const char* words;
    // For so many seconds messages and movements may keep it from holding.
    double patience;
    // Empty when it holds.
    QString problem;
  };
  using List = std::vector<Truth>;

  // The server's clock runs on from start to start.
  double now() const { return static_cast<double>(server_.world().clock.now()) / 1000; }
  void look();
  void judge(const List& truths);
  static void fail(const QString& truth, const QString& problem);

  List ofScreen(const Moment& moment) const;
  List ofBooks(const Moment& moment) const;
  List ofLobby(const Moment& moment) const;
  static List ofTable(const Moment& moment);
  static List ofGame(const Moment& moment);
  // What holds from one moment to the next.
  void checkInterruption(const Moment& moment);
  void checkLostGame(const Moment& moment);
  void checkSpending(const Moment& moment);

  const Driver& driver_;
  localserver::Server& server_;
  // Since when what does not hold has not.
  std::map<QString, double> since_;
  double touchedAt_ = 0;
  double calmAt_ = 0;
  // Until then the lobby may not have told what a game has brought that went on without him.
  double behindUntil_ = 0;

  // At the last moment.
  QString player_;
  QStringList over_;
  qint64 coins_ = 0;
  qsizetype payments_ = 0;
  bool spinWasFree_ = false;
  // Games that he had played when his line was lost in the next.
  std::optional<int> gamesBefore_;
  // When each number was on the screen.
  std::map<qint64, double> read_;
};

}  // namespace driver
