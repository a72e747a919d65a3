/*
 * Draws one seat from its `PlayerState`. `setPlayerState` moves the listener from the old state to
 * the new one, and from then on each "change" leads to `update`, which redraws the seat from the
 * state's present values. The medal, the action word and the points are not part of that redraw,
 * so they stay until they are replaced or the seat loses its state.
 */
#include "client/gameTable/view/AbstractPlayerStateView.h"

#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "client/gameTable/BoostEffects.h"

namespace der2::gameTable {

AbstractPlayerStateView::AbstractPlayerStateView(const Ref<AbstractPlayerAssets>& view)
    : ViewController(view),
      chips_(make<ChipsStack>(view->chips)),
      timer_(make<TimerView>(view->timer, view->timerLabelF)) {}

void AbstractPlayerStateView::setPlayerState(const Ref<PlayerState>& state) {
  const platform::Callback redraw = callback(this, &AbstractPlayerStateView::update);
  // Removal relies on this callback being equal to the one that an earlier call added. Setting the
  // same state twice therefore leaves one listener.
  if (state_) state_->removeEventListener(PlayerState::CHANGE, redraw);
  state_ = state;
  if (state_)
    state_->addEventListener(PlayerState::CHANGE, redraw);
  else
    forgetResult();
  update();
}

// Keeps the last result from showing at the next table.
void AbstractPlayerStateView::forgetResult() {
  view().place->show(0);
  view().action->hide();
  view().score->hide();
  view().chips->change->hide();
}

// An empty chair belongs to nobody, whatever the id.
bool AbstractPlayerStateView::isSeatOf(const QString& playerId) const {
  return state_ && state_->player()->id == playerId;
}

void AbstractPlayerStateView::setChipsInUse(bool inUse) {
  if (std::exchange(chipsInUse_, inUse) != inUse) update();
}

void AbstractPlayerStateView::addChips(std::int64_t change) {
  if (!state_) return;
  // Changes the shared `PlayerVO`, which sends no "change" from the state, so the redraw is called
  // by hand.
  state_->player()->chips += change;
  update();
}

void AbstractPlayerStateView::showVictory() {
  const QString word = common::IMVCActor::localization()->getText("gametable_winner");
  view().action->showGold(word.toUpper());
}

// If the seat has a pile of chips, the points rise from the pile, which covers the score label.
void AbstractPlayerStateView::showScore(int points) {
  if (chipsInUse_)
    chips_->showChange(points);
  else
    view().score->showValueChange(points);
}

// Must cope with a null state: the time and card count become 0, and the boost marks and chips are
// hidden.
void AbstractPlayerStateView::update() {
  const PlayerState* state = state_.get();
  const auto hasBoost = [&](const QString& id) { return state && state->isBoostActive(id); };
  timer_->setTime(state ? state->timer() : 0, state ? state->maxTimer() : 0);
  view().cards->setCount(state ? state->handCardsNum() : 0);
  view().cardExplosion->setVisible(hasBoost(IBoostEffect::CARD_EXPLOSION));
  chips_->setVisible(state && chipsInUse_);
  if (state) chips_->showValue(state->player()->chips);
  if (auto* mark = xpBoostView()) mark->setVisible(hasBoost(IBoostEffect::XP_MULTIPLIER));
}

}  // namespace der2::gameTable
