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

// Stands between the table's model and its screen. One serves all tables of a run.
class GameTableView : public common::AbstractMediator, public BoostStage {
 public:
  inline static const QString NAME = QStringLiteral("GameTableView");
  using Seat = Ref<AbstractPlayerStateView>;

  explicit GameTableView(const Ref<GameTableAssets>& view);
  // None before the table's core has started.
  static Ref<GameTableView> current();
  // Calls after the result of the game that is on; without one at once.
  static void afterGame(const platform::Callback& call);
  // Keeps dialogs away until the first result, or until he leaves: what has brought a newcomer must
  // not lie over his first cards.
  void holdDialogs() { newcomersLock_.hold(); }
  void onRegister() override;

  HelpView& help() const { return *help_; }
  // The own seat, then left, top and right.
  QList<Seat> players() const { return seats_; }
  // For an unknown player the right-hand seat.
  Seat getPlayerById(const QString& id) const;
  // Points at the first of these boosts as soon as the table shows it.
  void boostUnlock(const QStringList& ids);

  void showCardBlink(const QString& playerId, const QString& cardId) override;
  bool explodeLastCard(PlayerState& seat) override;

 private:
  using Room = Ref<GameRoomVO>;

  // GameTableView.cpp: the table from the first look to the way out.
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

  // GameTableActions.cpp: what the player does there.
  void listenToGame();
  void listenToPlayer();
  // Tells analytics of an event of the own seat, once a run.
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

  // For answers that may come late: does nothing once this table is left.
  platform::Callback atThisTable(const std::function<void()>& action);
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

  // Keeps dialogs away from the winner's moment.
  common::actions::DialogsLock dialogsLock_;
  common::actions::DialogsLock newcomersLock_;
  QList<platform::Callback> afterGame_;
  // Waits until the tutorial has shown the rules.
  Room heldRoom_;
  QString newBoost_;
};

}  // namespace der2::gameTable
