#include "client/gameTable/view/AbstractPlayerStateView.h"

namespace der2::gameTable {

AbstractPlayerStateView::AbstractPlayerStateView(const Ref<AbstractPlayerAssets>& view)
    : ViewController(view), chips_(make<ChipsStack>(view->chips)) {}

void AbstractPlayerStateView::setPlayerState(const Ref<PlayerState>& state) {
  const platform::Callback redraw = callback(this, &AbstractPlayerStateView::update);
  if (state_) state_->removeEventListener(PlayerState::CHANGE, redraw);
  state_ = state;
  if (state_) state_->addEventListener(PlayerState::CHANGE, redraw);
  update();
}

bool AbstractPlayerStateView::isSeatOf(const QString& playerId) const {
  return state_ && state_->player()->id == playerId;
}

void AbstractPlayerStateView::setChipsInUse(bool inUse) {
  if (std::exchange(chipsInUse_, inUse) != inUse) update();
}

void AbstractPlayerStateView::update() {
  view().cards->setCount(state_ ? state_->handCardsNum() : 0);
  chips_->setVisible(state_ && chipsInUse_);
  if (state_) chips_->showValue(state_->player()->chips);
  if (auto* mark = xpBoostView()) {
    mark->setVisible(state_ && state_->isBoostActive("XPmultiplier"));
  }
}

void AbstractPlayerStateView::animatePlace(int) {}
void AbstractPlayerStateView::showScore(int) {}
void AbstractPlayerStateView::showCardBlink(const Ref<Card>&) {}

}  // namespace der2::gameTable
