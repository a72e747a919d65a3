/*
 * Turns the server's records into the values of a table and keeps the live state of each seat. The
 * parsers read fields by name and limit or replace what would not fit. `PlayerState` reports its
 * changes as events and runs two timers, one for the turn and one for the chat message.
 * `GameResult` sorts its scores once, and the search for the winner relies on that order.
 */
#include "client/gameTable/TableValues.h"

#include <algorithm>
#include <cmath>

namespace der2::gameTable {

using common::PlayerVO;

namespace {

// In milliseconds, unlike the limit below.
constexpr double kChatTime = 4000;
// In seconds. Limits what the server may send.
constexpr int kLongestTurn = 3600;

// Takes a copy, so sorting leaves the caller's cards in their order.
QStringList sortedIds(Cards cards) {
  Der2Rules::sort(cards, Der2Rules::compareCards);
  return idsOf(cards);
}

}  // namespace

// Compares whole sets: with the set B, A the cards A, B match, but A alone does not.
bool Combination::contains(const Cards& cards) const {
  const QStringList wanted = sortedIds(cards);
  return std::ranges::any_of(sets, [&](const Cards& set) { return sortedIds(set) == wanted; });
}

Boost::Boost(const Value& record)
    : id(record["id"].toText(QString())),
      name(record["name"].toText(QString())),
      description(record["description"].toText(QString())),
      coinsUseCost(record["coins"].toInt()),
      coinsUnlockCost(record["unlockCoins"].toInt()),
      active(record["active"].toFlag()),
      timeLeft(record["timeLeft"].toNumber()),
      locked(record["locked"].toFlag()),
      minLevel(record["level"].toInt()),
      iconURl(record["assetName"].toText(QString())) {
  // NaN would stay NaN through any countdown, so such a time becomes 0, which counts as not
  // running.
  if (std::isnan(timeLeft)) timeLeft = 0;
}

Ref<Boost> Boost::fromObject(const Value& record) { return make<Boost>(record); }

PlayerState::PlayerState(const Ref<PlayerVO>& player, int handCardsNum, const QString& status)
    : player_(player), handCardsNum_(handCardsNum), status_(status) {}

// Both timers call back into this object, so they must not outlive it.
PlayerState::~PlayerState() {
  platform::cancel(interval_);
  platform::cancel(chatEnd_);
}

void PlayerState::update(const Ref<PlayerVO>& player, const Value& rawPlayerObject) {
  player_ = player;
  boosts_ = rawPlayerObject["activeBoosts"].keys();
  dispatchEvent(CHANGE);
}

// Setting the same status again sends nothing. Otherwise listeners to either event already see the
// new status.
void PlayerState::setStatus(const QString& status) {
  if (std::exchange(status_, status) == status) return;
  dispatchEvent(STATUS_CHANGE);
  dispatchEvent(CHANGE);
}

// Cancels the old timer first, or it would wipe a newer message too early: with messages at 0 and
// 3 seconds, the second would vanish at 4 instead of 7. The empty message set by the timer returns
// before starting another one.
void PlayerState::setLastChatMessage(const QString& message) {
  platform::cancel(std::exchange(chatEnd_, 0));
  chat_ = message;
  dispatchEvent(CHANGE);
  if (message.isEmpty()) return;
  chatEnd_ = platform::after(kChatTime, callback(this, [this] { setLastChatMessage(QString()); }));
}

void PlayerState::startTimer(int seconds) {
  platform::cancel(interval_);
  // A negative time becomes 0 and 9999 becomes 3600. `maxTimer_` keeps the starting value while
  // `timer_` falls.
  maxTimer_ = timer_ = std::clamp(seconds, 0, kLongestTurn);
  interval_ = platform::everySecond(callback(this, &PlayerState::tick));
  dispatchEvent(TICK);
  dispatchEvent(CHANGE);
}

// Sends neither "tick" nor "timeIsOver", and leaves `maxTimer_` as it was.
void PlayerState::stopTimer() {
  platform::cancel(std::exchange(interval_, 0));
  timer_ = 0;
  dispatchEvent(CHANGE);
}

void PlayerState::tick() {
  // Zero is shown for a full second: a start at 2 ticks to 1, then 0, and the third call reports
  // the end.
  if (timer_ == 0) {
    // Cleared before the event, so that a listener may call `startTimer` without losing its new
    // timer.
    platform::cancel(std::exchange(interval_, 0));
    dispatchEvent(TIME_IS_OVER);
    return;
  }
  --timer_;
  dispatchEvent(TICK);
  dispatchEvent(CHANGE);
}

GameResult::GameResult(QList<Score> scores, const QString& playerId)
    : scores_(std::move(scores)), playerId_(playerId) {
  // Stable, so players with equal places keep the order they were given in.
  std::ranges::stable_sort(scores_, {}, &Score::place);
}

// The pointer leads into `scores_`, so it is valid only while this result lives. Null means that
// the player has no score.
const Score* GameResult::getScoreByPlayerId(const QString& id) const {
  const auto found =
      std::ranges::find_if(scores_, [&](const Score& score) { return score.player->id == id; });
  return found == scores_.end() ? nullptr : &*found;
}

bool GameResult::playerIsWinner() const {
  return winnerScore() && winnerScore()->player->id == playerId_;
}

bool GameResult::chipsInUse() const {
  return std::ranges::any_of(scores_, [](const Score& score) { return score.chips != 0; });
}

int GameResult::getPlace(const QString& id) const {
  const Score* score = getScoreByPlayerId(id);
  return score ? score->place : 0;
}

Ref<TableDefinitions> TableDefinitions::parse(const Value& message) {
  const Ref<TableDefinitions> rules = make<TableDefinitions>();
  rules->combinationsDefinitions = message["combinations"];
  rules->autoPassDelay = std::clamp(message["autoPassDuration"].toInt(), 0, kLongestTurn);
  rules->leaveTableChipsCost = message["frozenChips"].toInt();
  return rules;
}

Ref<GameRoomVO> GameRoomVO::fromObject(const Value& answer) {
  if (answer["grs_params"].isNone()) return nullptr;
  const auto room = make<GameRoomVO>(answer["gameRoomServer"].toText(QString()));
  room->roomId = answer["roomId"].toText(QString());
  room->name = answer["name"].toText(QString());
  room->minLevel = answer["minLevel"].toInt();
  room->description = answer["description"].toText(QString());
  room->gameRoomParams = answer["grs_params"];
  room->playersCount = answer["playersCount"].toInt();
  const Value& chat = answer["chatAvailable"];
  // Only an explicit false turns chat off; a missing or odd value leaves it on.
  room->chatAvailable = !chat.isFlag() || chat.toFlag();
  const Value& table = answer["tableDefinition"];
  // The unit comes from the table definition if there is one, otherwise from the answer itself.
  room->unit = (table.isNone() ? answer["unit"] : table["unit"]).toInt();
  room->ante = table["ante"].toInt();
  room->backgroundPath = table["backgroundPath"].toText(QString());
  room->bodyGradientColor = answer["color"].toText(QString());
  return room;
}

}  // namespace der2::gameTable
