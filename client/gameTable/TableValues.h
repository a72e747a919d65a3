#pragma once

#include "client/common/PlayerVO.h"
#include "client/gameTable/Card.h"
#include "platform/Clock.h"

namespace der2::gameTable {

// One kind of combination, with the sets in the player's hand that he may play.
class Combination : public platform::Object {
 public:
  Combination(const QString& id, const QList<Cards>& sets) : id(id), sets(sets) {}
  // Whether these cards, in any order, are one of the sets.
  bool contains(const Cards& cards) const;

  const QString id;
  const QList<Cards> sets;
};

// Something that the player can use during a game.
class Boost : public platform::Object {
 public:
  static Ref<Boost> fromObject(const Value& record);
  explicit Boost(const Value& record);

  void unlock() { locked = false; }

  const QString id;
  const QString name;
  const QString description;
  const int coinsUseCost;
  const int coinsUnlockCost;
  const bool active;
  double timeLeft;  // seconds
  bool locked;
  const int minLevel;
  const QString iconURl;
};

// The state of one seat. Sends "change" for everything visible, and "statusChange", "tick" and
// "timeIsOver".
class PlayerState : public platform::EventDispatcher {
 public:
  inline static const QString IDLE = QStringLiteral("idle");
  inline static const QString PLAY = QStringLiteral("play");
  inline static const QString PASS = QStringLiteral("pass");
  inline static const QString WAITING = QStringLiteral("waiting");
  inline static const QString WINNER = QStringLiteral("winner");
  inline static const QString TICK = QStringLiteral("tick");
  inline static const QString TIME_IS_OVER = QStringLiteral("timeIsOver");
  inline static const QString STATUS_CHANGE = QStringLiteral("statusChange");
  inline static const QString CHANGE = QStringLiteral("change");

  explicit PlayerState(const Ref<common::PlayerVO>& player, int handCardsNum = 0,
                       const QString& status = IDLE);
  ~PlayerState() override;

  const Ref<common::PlayerVO>& player() const { return player_; }
  void update(const Ref<common::PlayerVO>& player, const Value& rawPlayerObject);

  int handCardsNum() const { return handCardsNum_; }
  void setHandCardsNum(int count) { change(handCardsNum_, count); }
  bool afk() const { return afk_; }
  void setAfk(bool afk) { change(afk_, afk); }
  const QString& status() const { return status_; }
  void setStatus(const QString& status);
  // Empty if there is none. Disappears after a few seconds.
  const QString& lastChatMessage() const { return chat_; }
  void setLastChatMessage(const QString& message);

  void startTimer(int seconds);
  void stopTimer();
  int timer() const { return timer_; }
  int maxTimer() const { return maxTimer_; }

  const QStringList& activeBoosts() const { return boosts_; }
  void removeBoost(const QString& id) { boosts_.removeOne(id); }
  bool isBoostActive(const QString& id) const { return boosts_.contains(id); }

  bool canPlay = true;
  bool canPass = true;

 private:
  template <class T>
  void change(T& field, const T& value) {
    if (std::exchange(field, value) != value) dispatchEvent(CHANGE);
  }
  void tick();

  Ref<common::PlayerVO> player_;
  int handCardsNum_;
  QString status_;
  int timer_ = 0;
  int maxTimer_ = 0;
  QString chat_;
  bool afk_ = false;
  QStringList boosts_;
  platform::TimerHandle interval_ = 0;
  platform::TimerHandle chatEnd_ = 0;
};

struct Score {
  Ref<common::PlayerVO> player;
  int score = 0;
  std::int64_t chips = 0;  // negative for a loss
  int place = 0;           // 1 for the winner
};

// The result of a game, with the scores sorted by place.
class GameResult : public platform::Object {
 public:
  GameResult(QList<Score> scores, const QString& playerId);

  const QList<Score>& scores() const { return scores_; }
  const Score* getScoreByPlayerId(const QString& id) const;
  const Score* winnerScore() const { return scores_.isEmpty() ? nullptr : &scores_.first(); }
  bool playerIsWinner() const;
  bool chipsInUse() const;
  // Returns 0 for a player without a score.
  int getPlace(const QString& id) const;

 private:
  QList<Score> scores_;
  QString playerId_;
};

// What the server says about a table's rules.
class TableDefinitions : public platform::Object {
 public:
  static Ref<TableDefinitions> parse(const Value& message);

  // A list of {"id", "name"}, in the order of the buttons.
  Value combinationsDefinitions;
  int autoPassDelay = 0;  // seconds
  int leaveTableChipsCost = 0;
};

// A room to join, from the lobby's answer to "enterCube".
class GameRoomVO : public platform::Object {
 public:
  // Returns null for an answer without join parameters.
  static Ref<GameRoomVO> fromObject(const Value& answer);
  explicit GameRoomVO(const QString& gameServerAddress)
      : gameRoomServerAddress(gameServerAddress) {}

  // A room without chat shows no chips.
  bool chipsUsed() const { return chatAvailable; }

  const QString gameRoomServerAddress;
  QString roomId;
  QString name;
  int minLevel = 0;
  QString description;
  Value gameRoomParams;
  int playersCount = 0;
  bool chatAvailable = true;
  int unit = 0;
  int ante = 0;
  QString backgroundPath;
  QString bodyGradientColor;
  unsigned tableColorIndex = 0;
};

}  // namespace der2::gameTable
