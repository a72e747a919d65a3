#pragma once

#include "client/common/AbstractProxy.h"
#include "client/gameTable/Phases.h"
#include "client/main/WalletProxy.h"
#include "client/rest/LastAnswer.h"
#include "client/rest/SimpleGameServerConnector.h"
#include "platform/Stage.h"

namespace der2::gameTable {

// The table where the player sits: the connection to its room, the seats, the player's hand and the
// phases of the game. Sends a notification for every change.
class GameTableProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("GameTableProxy");
  inline static const QString GAME_FLAGS_CHANGED = QStringLiteral("gameFlagsChanged");
  inline static const QString CONNECTING = QStringLiteral("connecting");
  inline static const QString CONNECTED = QStringLiteral("connected");
  inline static const QString DISCONNECTED = QStringLiteral("disconnected");
  // The table was left because its room did not answer.
  inline static const QString LOST = QStringLiteral("tableLost");
  // Body: whether the player is waiting for a silent room (see `RoomSocket`).
  inline static const QString SILENCE_CHANGED = QStringLiteral("silenceChanged");
  inline static const QString PLAYERS_UPDATE = QStringLiteral("playersUpdate");
  inline static const QString HAND_UPDATE = QStringLiteral("handUpdate");
  inline static const QString NEW_CHAT_MESSAGE = QStringLiteral("newChatMessage");
  inline static const QString DEFINITIONS_UPDATE = QStringLiteral("definitionsUpdate");
  using Seats = QList<Ref<PlayerState>>;
  using Connector = Ref<rest::SimpleGameServerConnector>;

  // From the stage's events, the table learns that an absent player is back, or that he closes the
  // window.
  explicit GameTableProxy(platform::Stage* stage);
  ~GameTableProxy() override;
  void onRegister() override;

  void joinRoom(const Ref<GameRoomVO>& room);
  // Does nothing if the player is already leaving.
  void leaveRoom();
  // Sends DISCONNECTED if a connection was open, unless `silent`.
  void disposeGameTable(bool silent = false);
  // Ends the visit and brings back the lobby.
  void hide();

  void play(const Cards& cards);
  void pass();
  void shout(const QString& message);
  void sortHand();
  void useBoost(const Boost& boost);
  void unlockBoost(const QString& boostId);
  void setDoubleStake();

  bool leaveTableOnGameEnd() const { return plan_ == Plan::Leave; }
  void setLeaveTableOnGameEnd(bool leaves);
  bool moveToHigherStakeTableOnGameEnd() const { return plan_ == Plan::MoveOn; }
  void setMoveToHigherStakeTableOnGameEnd(bool moves);
  void setHigherStakeTableParams(const Value& table) { higherTable_ = table; }

  const Ref<GameRoomVO>& room() const { return room_; }
  const Ref<GameRoomVO>& lowerStakeRoom() const { return lowerRoom_; }
  const Ref<TableDefinitions>& definitions() const { return definitions_; }
  const Connector& gameServerConnector() const { return connector_; }
  const QString& playerId() const { return playerId_; }
  // The player's own seat comes first.
  Seats players() const { return seats_; }
  Ref<PlayerState> getPlayer(const QString& id) const { return seatsById_.value(id); }
  const Cards& hand() const { return hand_; }
  const GamePhase& gamePhase() const { return *playing_; }
  int turn() const { return playing_->turn(); }
  // True from the start of a game to its scores.
  bool gameRuns() const { return phase_ && phase_ == playing_.get(); }
  // A function that returns whether the present game still runs at this table.
  std::function<bool()> sameGame() const;
  // Like `gameRuns`, but also true during the countdown to a game.
  bool playing() const;
  int numPlayerMoves() const;

  // Called by the phases.
  void clearHand();
  void dispatchPlayersUpdate();
  void handlePlayerWon(const Value& message);

 private:
  // What the player does when the game ends.
  enum class Plan { Stay, Leave, MoveOn };

  Connector createConnector();
  void listenToMessages();
  void handleConnected(const platform::Event& event);
  void handleDisconnected(const platform::Event& event);
  void handleTestPassed();
  void handleTestFailed();
  void handleLatencyProblem();
  void handleSilenceChanged();
  void handleClosing(platform::Event& event);
  void askToLeave(bool acceptCost);
  void askForPrice(const Value& chips);
  void giveUpLeaving(bool hasPaid);
  void internalLeave(const QString& reason, bool hides = true);
  void dropConnector();
  void enter(const Ref<IPhase>& phase);
  void request(const QString& message, const Value& params = {});
  void setPlan(Plan plan);

  void handleDefinitions(const Value& message);
  void handlePlayers(const Value& message);
  void takeProgress(const common::PlayerVO& record);
  void takeLevel(const common::PlayerVO& record);
  void handleCards(const Value& message);
  void handleChat(const Value& message);
  void handleAfk(const Value& message);
  void handleShowMessage(const Value& message);
  void handleKicked(const Value& message);
  void handleLeaveRoom(const Value& message);
  void handleExperience(const Value& message);
  void handleLevelUp(const Value& message);
  void handleChips(const Value& message);
  void handleCoins(const Value& message);
  void handleHigherTable(const Value& message);
  void handleWindows(const Value& message);
  void countGame();
  void handleGameStarted();
  void handleGameEnded();
  void onPointer();
  void watchPointer(bool watch);

  Weak<platform::Stage> stage_;
  Connector connector_;
  Ref<GameRoomVO> room_;
  Ref<GameRoomVO> lowerRoom_;
  Ref<GameInitPhase> waiting_;
  Ref<GamePhase> playing_;
  Ref<SummaryPhase> summary_;
  Ref<IPhase> phase_;
  Seats seats_;
  QHash<QString, Ref<PlayerState>> seatsById_;
  Cards hand_;
  int sortIndex_ = 0;
  QString playerId_;
  Ref<TableDefinitions> definitions_;
  Plan plan_ = Plan::Stay;
  // Keeps only the lobby's latest answer to whether the player may move to higher stakes.
  rest::LastAnswer permission_;
  // True from the wish to leave until the player has left or decided to stay.
  bool leaving_ = false;
  // Whether the application closes once the player has left.
  bool closesGame_ = false;
  platform::TimerHandle leaveAnswer_ = 0;
  // The latest question whether the player pays for leaving.
  Weak<platform::Object> priceQuestion_;
  // Counts the starts and ends of games, which change the price of leaving.
  int game_ = 0;
  int wishedToLeaveIn_ = 0;
  // The player's experience at the start of the game, until the server reports what he gained.
  std::optional<std::int64_t> experienceBefore_;
  platform::TimerHandle test_ = 0;
  Value higherTable_;
  Value joinParameters_;
};

}  // namespace der2::gameTable
