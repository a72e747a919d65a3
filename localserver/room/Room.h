#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// Durations in milliseconds. Clients are told turns and countdowns in seconds.
struct Times {
  int freeSeatsFill = 2000;
  int countdown = 5000;
  // From the start of the countdown until a computer player may say something.
  int smallTalk = 1500;
  // Until the dealt cards have reached the hands.
  int deal = 1500;
  int turn = 15000;
  // A turn of a player who has let his last one run out.
  int turnAway = 3000;
  // From the end of a turn until the room acts for the player.
  int grace = 1000;
  int autoPass = 3000;
  int thinkLeast = 1000;
  int thinkMost = 2000;
  // From the last play to the result, so that everybody can see the winning cards.
  int lastCards = 1200;
  // From the result until new levels are shown. If nobody has anything to read, the next countdown
  // begins then.
  int newLevel = 5000;
  // From the result until the next countdown, if somebody has something to read.
  int summary = 9000;

  // Only the turns of people take time.
  static Times none() {
    return {.freeSeatsFill = 0,
            .countdown = 0,
            .smallTalk = 0,
            .deal = 0,
            .grace = 0,
            .autoPass = 0,
            .thinkLeast = 0,
            .thinkMost = 0,
            .lastCards = 0,
            .newLevel = 0,
            .summary = 0};
  }
};

// A table with its four players, from game to game.
class Room {
 public:
  struct Rules {
    Value table;
    int seats = 4;
    int cards = 13;
  };

  // `emptied` is called when the last guest has gone and no game runs.
  Room(World& world, const Times& times, Rules rules, std::function<void()> emptied);
  ~Room();
  Room(const Room&) = delete;

  bool hasFreeSeat() const;
  int guests() const;
  // No guest, and no game that has to be played to its end.
  bool isEmpty() const { return guests() == 0 && !isPlaying(); }

  void sit(Line& line, Account& player);
  // Returns false if nobody sits here with this connection.
  bool hear(Line& line, const Value& message);
  // The connection broke: the game is played on for the player, who keeps what it brings.
  void lost(Line& line);
  // The client closed the connection, which counts as leaving by the button.
  void closed(Line& line);
  // The most that the running game can still cost this player.
  int mayCost(const Account& player) const;
  // Called when the player sits down elsewhere: his game here goes on without him.
  void giveUp(const Account& player);
  // Sends a message to every guest.
  void tellAll(const Value& message) const;

  // For tools that compare the room with the guests' screens.
  const Value& table() const { return rules_.table; }
  const std::vector<Seat>& seats() const { return seats_; }
  const std::optional<Game>& game() const { return game_; }
  // The seat whose turn it is; null while nobody has a turn.
  const Seat* acting() const { return isPlaying() && !dealing_ ? &seats_[game_->seat()] : nullptr; }

 private:
  using Action = void (Room::*)(Seat& seat, const Value& message);
  static const QHash<QString, Action>& actions();

  bool isPlaying() const { return game_ && !game_->isOver(); }
  bool hasTurn(const Seat& seat) const { return acting() == &seat; }
  Seat* seatOf(const Line& line);
  Seat& seatAt(int index) { return seats_[static_cast<std::size_t>(index)]; }
  int indexOf(const Seat& seat) const { return static_cast<int>(&seat - seats_.data()); }
  int unit() const { return rules_.table["unit"].toInt(); }
  void wait(int milliseconds, void (Room::*next)());

  // Between games.
  void waitForPlayers();
  // Removes players who have gone.
  void freeSeats();
  // Fills all free seats with computer players.
  void fillSeats();
  // Called when somebody may have gone: waits for players again, or ends if no guest is left.
  void regroup();
  void startCountdown();
  void talk();
  void startGame();
  void sendAwayWhoCannotPlay();
  void takeAntes();

  // In a game.
  void announceTurn();
  void tellTurn();
  void tellChangedBoosts();
  // After a missed turn, the next one is short if other guests are waiting. A player who is alone
  // with computer players may be reading the rules.
  int turnOf(const Seat& seat) const {
    return seat.afk && guests() > 1 ? times_.turnAway : times_.turn;
  }
  int timeForTurn();
  void actForPlayer();
  // Whether the room passes for the player: he has switched that on, and can only pass.
  bool passesByItself(const Seat& seat) const;
  void announcePlay(Seat& seat, Cards cards, bool byRoom);
  void pass(Seat& seat);
  void endGame();
  void tellResult(const Value& scores);
  void tellNewLevels();
  void endSummary();

  // What guests ask for.
  void makeAction(Seat& seat, const Value& message);
  void chat(Seat& seat, const Value& message);
  void useBoost(Seat& seat, const Value& message);
  void unlockBoost(Seat& seat, const Value& message);
  void doubleResults(Seat& seat, const Value& message);
  void leave(Seat& seat, const Value& message);
  int priceOfLeaving(const Seat& seat) const;
  void leaveFor(Seat& seat, int price);
  void leaveAfterGame(Seat& seat, const Value& message);
  void comeBack(Seat& seat, const Value& message);

  void tellDefinitions(const Seat& seat) const;
  void tellPlayers();
  void tellCards(const Seat& seat) const;
  void tellBoosts(Seat& seat);
  void setAfk(Seat& seat, bool afk);
  // A stand-in takes over the seat, pays for the rest of the game and keeps what it wins.
  void handOver(Seat& seat);
  // Ends a guest's visit. The seat becomes free at once, or after the result of a running game.
  void dismiss(Seat& seat);
  // Sends a guest away with a message. The caller then frees the seats.
  void sendAway(Seat& seat, const Value& farewell);

  World& world_;
  Times times_;
  Rules rules_;
  std::function<void()> emptied_;
  std::vector<Seat> seats_;
  // What computer players have said, see `makeSmallTalk`.
  QList<Value> said_;
  // Set from the deal until the result has been shown.
  std::optional<Game> game_;
  bool countingDown_ = false;
  // True while the cards are dealt, when nobody has a turn.
  bool dealing_ = false;
  int turn_ = 0;
};

}  // namespace localserver
