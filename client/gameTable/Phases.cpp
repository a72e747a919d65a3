/*
 * Takes a table through waiting for players, the game itself and its summary. On entering, a phase
 * registers handlers for the server's messages; these update its own state and the seats of the
 * shared table and send notifications. A phase that has run its course calls finish(), which
 * leaves it and then dispatches "leave". All tidying up sits in leave(), so it does not depend on
 * how the phase ends.
 */
#include "client/gameTable/Phases.h"

#include <algorithm>

#include "client/core/Sounds.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/setting/RateBoxManager.h"
#include "devlibs/logger/Logger.h"

namespace der2::gameTable {

using core::Sounds;

namespace {

constexpr double kSecond = 1000;

void logEntering(const QString& phase) {
  logger::Logger::getChannel("game")->info("--- entering " + phase);
}

}  // namespace

// Remembers each pair, because leave() needs the same message and handler to remove it from the
// connector.
void IPhase::handle(const QString& message, const platform::Callback& handler) {
  handlers_.append({message, handler});
  table_.gameServerConnector()->addMessageHandler(message, handler);
}

// The list is emptied before the loop, so leaving twice does no harm. The connector may already be
// gone, and then there is nothing to remove.
void IPhase::leave() {
  for (const auto& [message, handler] : std::exchange(handlers_, {})) {
    if (const auto connector = table_.gameServerConnector()) {
      connector->removeMessageHandler(message, handler);
    }
  }
}

// The handlers go first, so a phase entered by a listener of "leave" does not share messages with
// this one.
void IPhase::finish() {
  leave();
  dispatchEvent("leave");
}

void IPhase::send(const QString& notification, const Value& body) {
  table_.sendNotification(notification, body);
}

void GameInitPhase::enter() {
  logEntering("GAME_INIT_PHASE");
  handle("countdownStart", callback(this, &GameInitPhase::handleCountdownStart));
  handle("countdownCancel", callback(this, &GameInitPhase::handleCountdownCancel));
  handle("players", callback(this, &GameInitPhase::handlePlayers));
  handle("gameStart", callback(this, &GameInitPhase::handleGameStart));
  send(INIT_START);
  send(INIT_WAITING);
  // With 3 of 4 seats taken this sends current 3 and total 4; at a full table it sends nothing.
  // The total comes from the latest "players" message.
  if (table().players().size() < total_) tellSeats();
  table().dispatchPlayersUpdate();
}

// Without this, the countdown would go on ticking after the player has left the table.
void GameInitPhase::leave() {
  IPhase::leave();
  platform::cancel(std::exchange(interval_, 0));
}

void GameInitPhase::tellSeats() {
  send(INIT_READY_PLAYERS_UPDATE,
       Value::object({{"current", table().players().size()}, {"total", total_}}));
}

void GameInitPhase::handleCountdownStart(const Value& message) {
  countdown_ = message["duration"].toInt();
  // A countdown may start while another runs. Two timers would count down twice as fast.
  platform::cancel(interval_);
  interval_ = platform::everySecond(callback(this, &GameInitPhase::tick));
  send(INIT_COUNTDOWN_START);
  send(INIT_COUNTDOWN_UPDATE, countdown_);
}

void GameInitPhase::tick() {
  // A duration of 5 is announced as 5 by the start and then as 4, 3, 2, 1 and 0. Later ticks are
  // silent until the timer is cancelled.
  if (countdown_ > 0) send(INIT_COUNTDOWN_UPDATE, --countdown_);
}

void GameInitPhase::handleCountdownCancel() {
  platform::cancel(std::exchange(interval_, 0));
  send(INIT_COUNTDOWN_CANCEL);
  // The views return from the countdown to the number of seats taken.
  tellSeats();
}

void GameInitPhase::handlePlayers(const Value& message) {
  total_ = message["total"].toInt();
  tellSeats();
  table().dispatchPlayersUpdate();
}

void GameInitPhase::handleGameStart() {
  platform::cancel(std::exchange(interval_, 0));
  send(INIT_COMPLETE);
  finish();
}

// The timer for clearing the hand is started by leave(), so it can still be pending when the phase
// is destroyed.
GamePhase::~GamePhase() {
  platform::cancel(boostTick_);
  platform::cancel(handClearing_);
}

void GamePhase::enter() {
  logEntering("GAME_PHASE");
  handle("clearTable", callback(this, &GamePhase::handleClearTable));
  handle("turn", callback(this, &GamePhase::handleTurn));
  handle("play", callback(this, &GamePhase::handlePlay));
  handle("pass", callback(this, &GamePhase::handlePass));
  handle("scores", callback(this, &GamePhase::handleScores));
  handle("MakeAction", callback(this, &GamePhase::handleMakeAction));
  handle("boosts", callback(this, &GamePhase::handleBoosts));
  handle("boostEffect",
         callback(this, [this](const Value& message) { send(BOOST_EFFECT, message); }));
  handle("doubleResults", callback(this, [this](const Value& message) {
           send(DOUBLE_STAKE_ENABLED, message["enabled"]);
         }));
  handle("doubleResultsButtonStatus",
         callback(this, [this](const Value& message) { send(STAKE_DOUBLED, message["userId"]); }));
  handle("playerWins", callback(this, &GamePhase::handlePlayerWins));
  table().dispatchPlayersUpdate();
  send(GAME_START);
  // If this game starts within a second of the last one's end, the old timer would otherwise wipe
  // the newly dealt hand.
  clearClearHandTimeout();
}

// Empties the table cards, combinations and boosts at once and announces this, while the hand
// follows a second later. The turn number is kept.
void GamePhase::leave() {
  platform::cancel(std::exchange(boostTick_, 0));
  IPhase::leave();
  clear();
  clearClearHandTimeout();
  // The hand stays visible for a moment.
  handClearing_ = platform::after(kSecond, callback(this, [this] { table().clearHand(); }));
}

// Counts down in the shared boost objects, so whoever holds one sees the new time without a
// notification. There is no stop at 0.
void GamePhase::tickBoosts() {
  for (const Ref<Boost>& boost : std::as_const(boosts_)) boost->timeLeft -= 1;
}

void GamePhase::tellTableCards() { send(TABLE_CARDS_UPDATE); }
void GamePhase::tellCombinations() { send(COMBINATIONS_UPDATE); }
void GamePhase::tellBoosts() {
  send(BOOSTS_UPDATE);
  // A dialog in the Main core shows boosts too.
  const Value boosts = Value::list();
  for (const Ref<Boost>& boost : boosts_) boosts.append(boost);
  table().routeNotification(BOOSTS_UPDATE, boosts);
}

void GamePhase::clear() {
  tableCards_.clear();
  combinations_.clear();
  boosts_.clear();
  tellTableCards();
  tellCombinations();
  tellBoosts();
}

// The combinations stay as they are until a turn brings new ones.
void GamePhase::handleClearTable() {
  tableCards_.clear();
  tellTableCards();
}

// Combinations are handled before the seat is looked up, so they are updated even if the acting
// player has no seat here. A message without combinations leaves the present ones in place.
void GamePhase::handleTurn(const Value& message) {
  turn_ = message["turn"].toInt();
  const QString acting = message["player"].toText(QString());
  const Value& offered = message["combinations"];
  if (!offered.isNone()) {
    combinations_.clear();
    // On an empty table only the player who begins sees his combinations.
    if (!tableCards_.isEmpty() || acting == table().playerId()) {
      for (const QString& kind : offered.keys()) {
        QList<Cards> sets;
        for (const Value& set : offered[kind].items()) sets += cardsFromCodes(set);
        // Each kind holds a list of card sets, and each set is a list of card codes.
        combinations_ += make<Combination>(kind, sets);
      }
    }
    tellCombinations();
  }
  const Ref<PlayerState> seat = table().getPlayer(acting);
  if (!seat) return;
  // Only an explicit false forbids the action; a missing or non-flag value allows it.
  const auto allowed = [&](const char* name) {
    return !message[name].isFlag() || message[name].toFlag();
  };
  seat->canPlay = allowed("canPlay");
  seat->canPass = allowed("canPass");
  seat->setStatus(PlayerState::WAITING);
  seat->startTimer(message["duration"].toInt());
}

// The played cards replace those on the table instead of adding to them, and this happens even for
// a player without a seat. The table is updated before PLAYER_PLAY, so its receivers already find
// the new cards.
void GamePhase::handlePlay(const Value& message) {
  if (const Ref<PlayerState> seat = table().getPlayer(message["player"].toText(QString()))) {
    seat->stopTimer();
    seat->setStatus(PlayerState::PLAY);
    seat->setHandCardsNum(message["onhand"].toInt());
  }
  tableCards_ = cardsFromCodes(message["cards"]);
  tellTableCards();
  send(PLAYER_PLAY, message);
  Sounds::play(Sounds::TABLE_PLAY);
}

// The table cards stay, since the next player still has to beat them.
void GamePhase::handlePass(const Value& message) {
  if (const Ref<PlayerState> seat = table().getPlayer(message["player"].toText(QString()))) {
    seat->stopTimer();
    seat->setStatus(PlayerState::PASS);
  }
  Sounds::play(Sounds::TABLE_PASS);
}

// Each message carries the full list and replaces the old one. Boosts with the same minimum level
// keep the server's order.
void GamePhase::handleBoosts(const Value& message) {
  boosts_.clear();
  for (const Value& record : message["boosts"].items()) boosts_ += Boost::fromObject(record);
  std::ranges::stable_sort(boosts_, {}, [](const Ref<Boost>& boost) { return boost->minLevel; });
  // Starts anew: if the program has stood still, the missed seconds are older than these times.
  platform::cancel(boostTick_);
  boostTick_ = platform::everySecond(callback(this, &GamePhase::tickBoosts));
  tellBoosts();
}

// Reports only failures; an answer without errors causes no notification.
void GamePhase::handleMakeAction(const Value& message) {
  if (message["errors"].size() > 0) send(ACTION_ERRORS, message["errors"]);
}

void GamePhase::handlePlayerWins(const Value& message) { table().handlePlayerWon(message); }

void GamePhase::handleScores(const Value& message) {
  // The scores may come in the middle of a turn.
  for (const Ref<PlayerState>& seat : table().players()) seat->stopTimer();
  QList<Score> scores;
  for (const Value& entry : message["scores"].items()) {
    const Ref<PlayerState> seat = table().getPlayer(entry["player"].toText(QString()));
    // A player who no longer has a seat is left out of the result.
    if (!seat) continue;
    scores += Score{seat->player(), entry["scores"].toInt(), common::amountOf(entry["chips"]),
                    entry["place"].toInt()};
  }
  const auto result = make<GameResult>(scores, table().playerId());
  // The result goes out before GAME_END, and finish() must come last because leaving clears the
  // cards and combinations.
  send(GAME_RESULT, result);
  send(GAME_END);
  if (result->playerIsWinner()) setting::RateBoxManager::getInstance().forceShowRatingBox();
  finish();
}

void SummaryPhase::enter() {
  logEntering("GAME_SUMMARY");
  handle("phaseEnd", callback(this, &SummaryPhase::handlePhaseEnd));
}

void SummaryPhase::handlePhaseEnd(const Value& message) {
  // Other phases announce their end with the same message, so only "score" closes the summary.
  if (message["phase"].toText() != "score") return;
  table().dispatchPlayersUpdate();
  finish();
}

// The seats outlive the phases, so they are reset here, also when the summary is left early.
void SummaryPhase::leave() {
  for (const Ref<PlayerState>& seat : table().players()) {
    seat->setHandCardsNum(0);
    // Otherwise the last status would reappear in the next game, or for a new player.
    seat->setStatus(PlayerState::IDLE);
  }
  IPhase::leave();
}

}  // namespace der2::gameTable
