/*
 * Declares the phases that a game at a table passes through: taking seats, playing turns and
 * showing the result. `IPhase` gives them a common shape, in which `enter` and `leave` bracket the
 * time of work and `handle` takes a message name with its callback. A phase reaches the table
 * through the proxy it was built with. It keeps its own state and timers, where a handle of 0
 * stands for no timer.
 */
#pragma once

#include "client/gameTable/TableValues.h"

namespace der2::gameTable {

// A forward declaration is enough, since this header uses the class only by reference.
class GameTableProxy;

// A phase of a game. Handles its messages only between `enter` and `leave`, and sends "leave" after
// the message that ends it.
class IPhase : public platform::EventDispatcher {
 public:
  // Keeps a reference, not a copy, so the table must outlive the phase.
  explicit IPhase(GameTableProxy& table) : table_(table) {}

  virtual void enter() = 0;
  // Also called while another phase is active.
  virtual void leave();

 protected:
  void handle(const QString& message, const platform::Callback& handler);
  void finish();
  void send(const QString& notification, const Value& body = {});
  GameTableProxy& table() const { return table_; }

 private:
  GameTableProxy& table_;
  // A list, so the order of registration is kept and one message may have several handlers.
  QList<std::pair<QString, platform::Callback>> handlers_;
};

// Players take their seats, and a countdown may run.
class GameInitPhase : public IPhase {
 public:
  inline static const QString INIT_START = QStringLiteral("initStart");
  inline static const QString INIT_READY_PLAYERS_UPDATE = QStringLiteral("initReadyPlayersUpdate");
  inline static const QString INIT_WAITING = QStringLiteral("initWaiting");
  inline static const QString INIT_COUNTDOWN_START = QStringLiteral("initCountdownStart");
  inline static const QString INIT_COUNTDOWN_UPDATE = QStringLiteral("initCountdownUpdate");
  inline static const QString INIT_COUNTDOWN_CANCEL = QStringLiteral("vountdownCancel");
  inline static const QString INIT_COMPLETE = QStringLiteral("initComplete");

  using IPhase::IPhase;
  void enter() override;
  void leave() override;
  // True as long as the timer handle is not 0, so code that cancels the countdown must also reset
  // `interval_`.
  bool countdownInProgress() const { return interval_ != 0; }

 private:
  void handleCountdownStart(const Value& message);
  void handleCountdownCancel();
  void handlePlayers(const Value& message);
  void handleGameStart();
  void tick();
  void tellSeats();

  int countdown_ = 0;
  int total_ = 0;
  platform::TimerHandle interval_ = 0;
};

// The turns of a game, up to the scores.
class GamePhase : public IPhase {
 public:
  inline static const QString GAME_START = QStringLiteral("gameStart");
  inline static const QString GAME_END = QStringLiteral("gameEnd");
  inline static const QString TABLE_CARDS_UPDATE = QStringLiteral("tableCardsUpdate");
  inline static const QString COMBINATIONS_UPDATE = QStringLiteral("combinationsUpdate");
  inline static const QString BOOSTS_UPDATE = QStringLiteral("boostsUpdate");
  inline static const QString BOOST_EFFECT = QStringLiteral("boostEffect");
  inline static const QString DOUBLE_STAKE_ENABLED = QStringLiteral("doubleStakeEnabled");
  inline static const QString STAKE_DOUBLED = QStringLiteral("stakeDoubled");
  inline static const QString ACTION_ERRORS = QStringLiteral("actionErrors");
  inline static const QString GAME_RESULT = QStringLiteral("gameResult");
  inline static const QString PLAYER_PLAY = QStringLiteral("playerPlay");

  using IPhase::IPhase;
  ~GamePhase() override;
  void enter() override;
  void leave() override;
  // The number of the current turn, which is sent with every action.
  int turn() const { return turn_; }
  // Resets the handle before cancelling, so a second call passes 0 and not an old handle.
  void clearClearHandTimeout() { platform::cancel(std::exchange(handClearing_, 0)); }

  // These three return references to the phase's own lists, which can change as the game goes on.
  // A caller that needs the present contents later must copy them.
  const Cards& tableCards() const { return tableCards_; }
  const QList<Ref<Combination>>& combinations() const { return combinations_; }
  const QList<Ref<Boost>>& boosts() const { return boosts_; }

 private:
  void handleClearTable();
  void handleTurn(const Value& message);
  void handlePlay(const Value& message);
  void handlePass(const Value& message);
  void handleScores(const Value& message);
  void handleMakeAction(const Value& message);
  void handleBoosts(const Value& message);
  void handlePlayerWins(const Value& message);
  void tickBoosts();
  void clear();
  void tellTableCards();
  void tellCombinations();
  void tellBoosts();

  Cards tableCards_;
  // A `Combination` cannot change once it is made, so other sets need new objects in this list.
  QList<Ref<Combination>> combinations_;
  // The boosts are shared: their time and lock can change, and whoever holds the same `Ref` sees
  // it.
  QList<Ref<Boost>> boosts_;
  int turn_ = 0;
  platform::TimerHandle boostTick_ = 0;
  platform::TimerHandle handClearing_ = 0;
};

// The result is shown.
class SummaryPhase : public IPhase {
 public:
  using IPhase::IPhase;
  void enter() override;
  void leave() override;

 private:
  void handlePhaseEnd(const Value& message);
};

}  // namespace der2::gameTable
