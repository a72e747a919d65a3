#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// How long things take, in milliseconds; turns and countdowns are told to the clients in seconds.
struct Times {
  int freeSeatsFill = 2000;
  int countdown = 5000;
  // From its beginning until somebody may say a word.
  int smallTalk = 1500;
  // Until the cards have come to the hands.
  int deal = 1500;
  int turn = 15000;
  // The turn of who let the last one run out.
  int turnAway = 3000;
  // From the end of a turn until the room acts for the player.
  int grace = 1000;
  int autoPass = 3000;
  int thinkLeast = 1000;
  int thinkMost = 2000;
  // From the last play to the result: everybody wants to see the cards that win.
  int lastCards = 1200;
  // From the result until a new level shows, and until the next countdown; when nobody has a new
  // level or a window to read, that comes at once.
  int newLevel = 5000;
  int summary = 9000;

  // Nobody waits but for people.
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
  // False when the line has no place here.
  bool hear(Line& line, const Value& message);
  // His game goes on, and what it brings is his.
  void lost(Line& line);
  // The same as if he had left by the button.
  void closed(Line& line);
  // The most that a game which runs here can still take from this player.
  int mayCost(const Account& player) const;
  // For a guest who sits down elsewhere: his game goes on without him.
  void giveUp(const Account& player);
  // To every guest.
  void tellAll(const Value& message) const;

  // What tools compare with the guests' screens.
  const Value& table() const { return rules_.table; }
  const std::vector<Seat>& seats() const { return seats_; }
  const std::optional<Game>& game() const { return game_; }
  // Whose turn it is; none between turns.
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
  // Whoever has gone makes room for others, and computer players take what is free.
  void freeSeats();
  void fillSeats();
  // When somebody may have gone; the last guest ends it all.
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
  // No other guest waits long for who did not play the last time. Who is alone may read the rules.
  int turnOf(const Seat& seat) const {
    return seat.afk && guests() > 1 ? times_.turnAway : times_.turn;
  }
  int timeForTurn();
  void actForPlayer();
  // With the option on, a player who can only pass need not.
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
  // The house pays for the place from now on, and gets what it wins.
  void handOver(Seat& seat);
  // Ends the guest's visit. His place is free at once, or when the result has been shown.
  void dismiss(Seat& seat);
  // The same, for those who go together: `freeSeats` comes next.
  void sendAway(Seat& seat, const Value& farewell);

  World& world_;
  Times times_;
  Rules rules_;
  std::function<void()> emptied_;
  std::vector<Seat> seats_;
  // What computer players have said.
  QList<Value> said_;
  // Set from the deal until the result has been shown.
  std::optional<Game> game_;
  bool countingDown_ = false;
  // The cards are still on their way: nobody has a turn.
  bool dealing_ = false;
  int turn_ = 0;
};

}  // namespace localserver
