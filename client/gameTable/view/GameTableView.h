#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/actions/DialogsLock.h"
#include "client/gameElements/CheckBox.h"
#include "client/gameTable/BoostEffects.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/gameTable/view/AnimationsQueue.h"
#include "client/gameTable/view/GameTableAssets.h"
#include "client/gameTable/view/OpponentStateView.h"
#include "client/gameTable/view/PlayerStateView.h"
#include "client/gameTable/view/ResultAnimation.h"

namespace der2::gameTable {

// Connects the table's model with its screen. One instance serves all tables of a run.
class GameTableView : public common::AbstractMediator, public BoostStage {
 public:
  inline static const QString NAME = QStringLiteral("GameTableView");
  using Seat = Ref<AbstractPlayerStateView>;

  explicit GameTableView(const Ref<GameTableAssets>& view);
  // Returns null until the table's core has started.
  static Ref<GameTableView> current();
  // Calls back when the current game has been won or left, or at once if there is none. A game
  // begins with its countdown.
  static void afterGame(const platform::Callback& call);
  // Holds back dialogs until the first result or until the player leaves, so that none covers a
  // newcomer's first cards.
  void holdDialogs() { newcomersLock_.hold(); }
  void onRegister() override;

  HelpView& help() const { return *help_; }
  // The player's own seat, then left, top and right.
  QList<Seat> players() const { return seats_; }
  // Returns the right-hand seat for an unknown player.
  Seat getPlayerById(const QString& id) const;
  // Points at the first of these boosts as soon as the table shows it.
  void boostUnlock(const QStringList& ids);

  void showCardBlink(const QString& playerId, const QString& cardId) override;
  bool explodeLastCard(PlayerState& seat) override;

 private:
  using Room = Ref<GameRoomVO>;

  // In GameTableView.cpp: entering the table, the game and leaving.
  void listenToTable();
  void makeSeats();
  void makeAnimations();
  void makeWayOut();
  GameTableAssets& assets() const { return static_cast<GameTableAssets&>(*view()); }
  GameTableProxy& table() const { return *table_; }
  bool shown() const { return assets().background->visible(); }

  void respondToShowGameTable(const Value& room);
  void respondToGameTableStart(const Value& room);
  void respondToStartHoldenGame();
  void startRoom(const Room& room);
  void respondToConnected();
  void respondToDisconnected();
  void respondToLost();
  void respondToSilenceChanged(const Value& silent);
  void tellLost(const platform::Callback& closed = {});
  void respondToPlayersUpdate();
  void respondToDefinitionsUpdate();
  void respondToGameStart();
  void chargeAnte(int ante);
  void respondToLevelUp(const Value& level);
  void respondToPlayerWon();
  void respondToGameResult(const Value& result);
  void respondToGameEnd();
  void respondToResources();
  void respondToOptionsUpdated();
  void keepMusic();
  void respondToHideGameTable();
  void respondToGameTableStop();
  void leave();
  void callAfterGame();
  void releaseDialogs();
  void resetPiles();
  void showLeaveAtEnd(bool visible);
  void tellTutorial(const QString& object, const QString& event);
  static bool isScripted();

  // In GameTableActions.cpp: what the player does at the table.
  void listenToGame();
  void listenToPlayer();
  // Reports an event of the player's own seat to analytics, once per run.
  void trackOnce(const QString& event, const QString& action);
  void tellGuiState();
  void showProfile(const platform::Event& event);
  void respondToTableCardsUpdate();
  void respondToHandUpdate();
  void respondToCombinationsUpdate();
  void respondToGameTableStay();
  void respondToNewChatMessage(const Value& line);
  void respondToGameFlagsChanged();
  void respondToBubbleDisplayingChanged(const Value& displaying);
  void respondToBoostsUpdate();
  void respondToDoubleStakeEnabled(const Value& enabled);
  void respondToStakeDoubled(const Value& playerId);
  void respondToHigherStakesAvailable(const Value& higher);
  void respondToMoveOnToHigherStakes(const Value& higher);

  void pickBoost(const Ref<Boost>& boost);
  void askToUnlock(const Ref<Boost>& boost);
  void unlock(const Ref<Boost>& boost);
  void offerCoins(int price, const std::function<void()>& afterPurchase);
  void pointAtNewBoost();

  Ref<GameTableProxy> table_;
  Ref<PlayerStateView> own_;
  QList<Ref<OpponentStateView>> opponents_;
  QList<Seat> seats_;
  Ref<ChatView> chat_;
  Ref<HelpView> help_;
  Ref<gameElements::CheckBox> leaveAtEnd_;

  Ref<AnimationsQueue> animations_ = make<AnimationsQueue>();
  Ref<ResultAnimation> result_;
  Ref<gameElements::LocalizedAnimation> levelUp_;
  Ref<gameElements::LocalizedAnimation> ante_;
  bool levelUpPending_ = false;

  // Holds back dialogs while the result is shown.
  common::actions::DialogsLock dialogsLock_;
  common::actions::DialogsLock newcomersLock_;
  QList<platform::Callback> afterGame_;
  // The room to join once the tutorial has shown the rules.
  Room heldRoom_;
  QString newBoost_;
};

}  // namespace der2::gameTable
