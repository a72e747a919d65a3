/*
 * Connects the table's view with the running game in both directions: notifications from the model
 * update the seats, the hand, the boosts and the stakes, and the player's clicks become calls on
 * `table()`. Boosts take the longest path: a pick leads to its use, to a question about unlocking
 * or to an offer of coins. The answers to these dialogs count only while the predicate taken from
 * `table().sameGame()` still holds.
 */
#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/ftue/FtueProxy.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/main/MainNotifications.h"
#include "client/setting/GameSettings.h"

namespace der2::gameTable {

using common::AlertFeedVO;
using core::CoreNotifications;
using main::WalletProxy;

void GameTableView::listenToGame() {
  using Self = GameTableView;
  respond(GamePhase::TABLE_CARDS_UPDATE, &Self::respondToTableCardsUpdate);
  respond(GameTableProxy::HAND_UPDATE, &Self::respondToHandUpdate);
  respond(GamePhase::COMBINATIONS_UPDATE, &Self::respondToCombinationsUpdate);
  respond(GamePhase::BOOSTS_UPDATE, &Self::respondToBoostsUpdate);
  respond(GamePhase::DOUBLE_STAKE_ENABLED, &Self::respondToDoubleStakeEnabled);
  respond(GamePhase::STAKE_DOUBLED, &Self::respondToStakeDoubled);
  respond(GameTableNotifications::STAY_IN_TABLE, &Self::respondToGameTableStay);
  respond(GameTableNotifications::HIGHER_STAKES_AVAIALABLE, &Self::respondToHigherStakesAvailable);
  respond(GameTableNotifications::MOVE_ON_TO_HIGHER_STAKES, &Self::respondToMoveOnToHigherStakes);
  respond(GameTableProxy::GAME_FLAGS_CHANGED, &Self::respondToGameFlagsChanged);
  respond(GameTableProxy::NEW_CHAT_MESSAGE, &Self::respondToNewChatMessage);
  respond(ftue::FtueNotifications::BUBBLE_DISPLAYING_CHANGED,
          &Self::respondToBubbleDisplayingChanged);
}

// Needs the seats, `help_` and `chat_`, so `onRegister` calls it after it has made them.
void GameTableView::listenToPlayer() {
  own_->addEventListener(PlayerStateView::PLAY, callback(this, [this] {
                           setting::GameSettings::trackEvent("Play_Button_Clicked");
                           table().play(own_->hand().selectedHandCards());
                         }));
  own_->addEventListener(PlayerStateView::PASS, callback(this, [this] { table().pass(); }));
  own_->addEventListener(PlayerStateView::SORT, callback(this, [this] { table().sortHand(); }));
  // The open rules would hide from the player that it is his turn.
  own_->addEventListener(PlayerStateView::LAST_SECONDS, callback(help_.get(), &HelpView::close));
  own_->addEventListener(PlayerStateView::UPDATE, callback(this, &GameTableView::tellGuiState));
  trackOnce(PlayerStateView::COMBINATION_PICK, "Combination_Picked");
  trackOnce(PlayerStateView::CARD_SELECTED, "Card_Selected");
  own_->boostsList().addEventListener(
      BoostsListEvent::PICK,
      callback(this, [this](const BoostsListEvent& event) { pickBoost(event.boost); }));
  own_->doubleStakeButton().addEventListener("click",
                                             callback(this, [this] { table().setDoubleStake(); }));
  for (const auto& seat : opponents_) {
    seat->addEventListener(OpponentStateView::AVATAR_CLICK,
                           callback(this, &GameTableView::showProfile));
  }
  chat_->addEventListener(ChatEvent::SEND, callback(this, [this](const ChatEvent& event) {
                            table().shout(event.message);
                          }));
}

// The flag is part of the lambda, so each event registered here has its own. `std::exchange`
// returns the old value: false at the first event, which is reported, and true from then on.
void GameTableView::trackOnce(const QString& event, const QString& action) {
  own_->addEventListener(event, callback(this, [action, tracked = false]() mutable {
                           if (!std::exchange(tracked, true))
                             setting::GameSettings::trackEvent(action);
                         }));
}

void GameTableView::tellGuiState() {
  const Ref<PlayerGuiState> state = own_->getPlayerState();
  // The player's seat supplies its own part of the state; the cards on the table are added here,
  // before the state is sent out.
  state->cardsOnTable = assets().tableCards->cards();
  sendNotification(GameTableNotifications::PLAYER_STATE_UPADED, state);
}

void GameTableView::showProfile(const platform::Event& event) {
  const auto* seat = event.targetAs<OpponentStateView>();
  if (!seat->hasProfile()) return;
  const Ref<common::PlayerVO>& player = seat->playerState()->player();
  // Hands on the number of the guest picture that this seat shows, so that the profile can show
  // the same one.
  player->guestImageNum = seat->view().avatar->guestImageNum;
  routeNotification(main::MainNotifications::SHOW_PROFILE, player);
}

// Cards and combinations.

void GameTableView::respondToTableCardsUpdate() {
  assets().tableCards->setCards(table().gamePhase().tableCards());
}

void GameTableView::respondToHandUpdate() { own_->hand().setCards(table().hand()); }

void GameTableView::respondToCombinationsUpdate() {
  own_->setCombinations(table().gamePhase().combinations());
}

// The game may have ended while the player was being asked.
void GameTableView::respondToGameTableStay() { own_->setActionsEnabled(table().gameRuns()); }

void GameTableView::respondToNewChatMessage(const Value& line) { chat_->addMessage(line.toText()); }

void GameTableView::respondToGameFlagsChanged() {
  leaveAtEnd_->setSelected(table().leaveTableOnGameEnd());
}

void GameTableView::respondToBubbleDisplayingChanged(const Value& displaying) {
  own_->setDisplayingBubble(displaying.toFlag());
}

// Boosts.

void GameTableView::pickBoost(const Ref<Boost>& boost) {
  // A locked boost is never used from here. It leads to the question about unlocking if it has a
  // price, and a price of 0 means that the click does nothing.
  if (boost->locked) {
    if (boost->coinsUnlockCost > 0) askToUnlock(boost);
    return;
  }
  // Offer no Fenniks for a boost that can't be used now.
  if (!boost->active) return;
  // Having exactly the price is enough: with a cost of 50, 50 coins use the boost and 30 lead to
  // the offer. After a purchase `pickBoost` runs again from its top, so a boost that has meanwhile
  // become inactive is not used. A scripted game skips the check of the coins.
  if (boost->coinsUseCost > session()->player->coins && !isScripted()) {
    return offerCoins(boost->coinsUseCost, [this, boost] { pickBoost(boost); });
  }
  table().useBoost(*boost);
}

// Only for this game: its end may bring a new level, which opens the boost for nothing.
void GameTableView::askToUnlock(const Ref<Boost>& boost) {
  // Taken before the dialog opens and asked again when the answer comes, because the game may have
  // changed in between.
  const auto isSameGame = table().sameGame();
  const auto answered = [this, boost, isSameGame](unsigned option) {
    if (option == AlertFeedVO::OK && isSameGame()) unlock(boost);
  };
  const QString question = localization()->getTextExt(
      "gametable_boostUnlockConfirm", Value::object({{"COST", boost->coinsUnlockCost}}));
  // Before he pays, the player has to know at which level the boost opens for free.
  const QString opensItself = localization()->getTextExt(
      "TableView_UnlockInLevel", Value::object({{"LEVEL", boost->minLevel}}));
  const auto alert =
      make<AlertFeedVO>(boost->description + "<br>" + opensItself, callback(this, answered),
                        QList<Value>(), AlertFeedVO::OK | AlertFeedVO::CANCEL, question);
  alert->holds = isSameGame;
  routeNotification(CoreNotifications::SHOW_ALERT, alert);
}

// Runs after the player has agreed to the price. If the coins don't suffice, it comes back here
// after a purchase and checks the price again, but does not repeat the question.
void GameTableView::unlock(const Ref<Boost>& boost) {
  const int price = boost->coinsUnlockCost;
  if (price > session()->player->coins) {
    return offerCoins(price, [this, boost] { unlock(boost); });
  }
  // The price is paid and the boost opened here before the table's model is told. Nothing in this
  // method waits for an answer.
  facade()->retrieveProxy<WalletProxy>(WalletProxy::NAME)->pay(price, 0);
  boost->unlock();
  table().unlockBoost(boost->id);
  // The popup's mediator belongs to the "Main" facade. If it isn't registered there, the boost is
  // unlocked without a popup.
  if (const auto dialog = getFacade("Main")->retrieveMediator("BoostUnlockedPopup")) {
    session()->popupsQueue()->pushAction(
        make<common::actions::ShowPopupAction>(dialog, Value::list({boost->id})));
  }
}

// Goes on only after a purchase: without more coins the player would get the same offer again.
void GameTableView::offerCoins(int price, const std::function<void()>& afterPurchase) {
  // `before` keeps the coins at the time of the offer. With 30 coins, cancelling leaves 30 and
  // nothing follows, while a purchase of 50 gives 80 and calls `afterPurchase`. That callback has
  // to check the price itself: if it is 200, then 80 coins are still too few and a new offer
  // follows.
  const auto isSameGame = table().sameGame();
  const auto goOn = [afterPurchase, isSameGame, before = session()->player->coins] {
    if (isSameGame() && session()->player->coins > before) afterPurchase();
  };
  const QString title =
      localization()->getTextExt("WOF_unvailable", Value::object({{"COST", price}}));
  const auto alert =
      make<AlertFeedVO>(QString(), platform::Callback(), QList<Value>(),
                        AlertFeedVO::QUICK_BUY | AlertFeedVO::BUY | AlertFeedVO::CANCEL, title,
                        Value::object({{"coins", price}, {"callback", callback(this, goOn)}}));
  alert->holds = isSameGame;
  routeNotification(CoreNotifications::SHOW_ALERT, alert);
}

void GameTableView::respondToBoostsUpdate() {
  // The new boosts have to be in the list before the arrow is tried, since the arrow points at one
  // of them.
  own_->boostsList().setBoosts(table().gamePhase().boosts());
  pointAtNewBoost();
}

void GameTableView::boostUnlock(const QStringList& ids) {
  // Only the first id gets the arrow. An empty list gives an empty id, which also cancels an arrow
  // that is still waiting.
  newBoost_ = ids.value(0);
  pointAtNewBoost();
}

// A boost is mostly unlocked between games, when the table shows none. Then the arrow has to wait.
void GameTableView::pointAtNewBoost() {
  // The id is forgotten only once `showArrow` succeeds; until then each update of the boosts tries
  // again.
  if (!newBoost_.isEmpty() && own_->boostsList().showArrow(newBoost_)) newBoost_.clear();
}

// Stakes.

void GameTableView::respondToDoubleStakeEnabled(const Value& enabled) {
  own_->doubleStakeButton().setEnabled(enabled.toFlag());
}

void GameTableView::respondToStakeDoubled(const Value& playerId) {
  for (const Seat& seat : seats_) {
    if (seat->isSeatOf(playerId.toText())) seat->doubleStake(false);
  }
}

void GameTableView::respondToHigherStakesAvailable(const Value& higher) {
  table().setHigherStakeTableParams(higher);
}

// Unlike `respondToHigherStakesAvailable`, which only stores the other table's parameters, this
// also asks for the move at the end of the game.
void GameTableView::respondToMoveOnToHigherStakes(const Value& higher) {
  table().setHigherStakeTableParams(higher);
  table().setMoveToHigherStakeTableOnGameEnd(true);
}

}  // namespace der2::gameTable
