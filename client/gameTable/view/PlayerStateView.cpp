/*
 * Runs the player's own seat: turns taps on cards, combinations and buttons into events, and draws
 * which moves are possible now. The setters and the handlers of selection and status store what
 * has changed and then call update(), which works out the buttons, the text of Pass and the
 * tutorial arrow again. tellUpdate() sends UPDATE, and listeners then fetch a snapshot with
 * getPlayerState(). The play itself happens elsewhere: this class only asks for it with PLAY, PASS
 * and SORT.
 */
#include "client/gameTable/view/PlayerStateView.h"

#include <algorithm>

#include "client/assets/TutorialAssets.h"
#include "client/common/IMVCActor.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/effects/MetalEffect.h"
#include "client/main/view/header/HeaderMediator.h"

namespace der2::gameTable {

using assets::TutorialArrow;
using core::Localization;
using core::Sounds;

namespace {

constexpr int kLastSeconds = 5;

const Localization& texts() { return *common::IMVCActor::localization(); }

// A disabled button is transparent and reveals the grey picture behind it.
void switchButton(kit::guiModule::gui::GuiBitmap& button, bool on) {
  button.setAlpha(on ? 1 : 0);
  // Without the pointer, taps reach what lies behind the button. onClick() depends on this.
  button.setTakesPointer(on);
}

}  // namespace

PlayerStateView::PlayerStateView(const Ref<PlayerAssets>& view)
    : ViewController(view),
      hand_(make<Hand>(view->pocketCardsArea)),
      kinds_(make<CombinationsList>(view->combinations)),
      boosts_(make<BoostsList>(view->boosts)),
      doubleStake_(make<DoubleStakeButton>(view->doubleStake)) {
  view->pocketCards->addChild(hand_);
  for (const auto& label : {view->actionPlayLabelF, view->actionPassLabelF}) {
    effects::MetalEffect::registerText(label);
  }
  // The text of Play stays the same, so it is set once. Pass may show a countdown and is left to
  // showPassText().
  Localization::setText(view->actionPlayLabelF, texts().getText("gametable_play"),
                        Localization::FONT_FAT);
  listenToPlayer();
  const Ref<platform::DisplayObject> needed[] = {view->pocketCards, view->pocketCardsArea,
                                                 view->combinations, view->actionPlay,
                                                 view->actionPass};
  for (const auto& each : needed) each->setUrgent(true);
  // Also runs update(), which gives the Pass label its first text.
  setActionsEnabled(false);
}

void PlayerStateView::setUp() {
  using core::GUIElementsManagerEvent;
  GUIElementsManagerEvent::registerObject(*view().actionPlay, "game_play");
  GUIElementsManagerEvent::registerObject(*view().actionPass, "game_pass");
  GUIElementsManagerEvent::registerObject(*view().actionSort, "game_sort");
  // These two have a second id, and their clicks are reported under that one.
  GUIElementsManagerEvent::registerObject(*view().actionPass, "pass_button");
  GUIElementsManagerEvent::registerObject(*view().actionSort, "sort_button");
}

void PlayerStateView::listenToPlayer() {
  hand_->addEventListener(Hand::SELECTION_CHANGE,
                          callback(this, &PlayerStateView::onSelectionChange));
  hand_->addEventListener(Hand::CARD_CLICKED, callback(this, [this] {
                            // Stays set until tellUpdate() has sent the next UPDATE, so that its
                            // listeners learn that the selection came from a tap on a card.
                            cardSelectedByHand_ = true;
                            dispatchEvent(CARD_SELECTED);
                          }));
  kinds_->addEventListener(CombinationsListEvent::PICK, callback(this, &PlayerStateView::pick));
  view().actionPass->addEventListener("click", callback(this, &PlayerStateView::pass));
  view().actionSort->addEventListener("click", callback(this, [this] { dispatchEvent(SORT); }));
  view().actionPlay->addEventListener("click", callback(this, [this] {
                                        dispatchEvent(PLAY);
                                        tellUpdate();
                                      }));
  view().addEventListener("click", callback(this, &PlayerStateView::onClick));
}

// Notices taps on the disabled Play button, which hit only the grey picture behind it.
void PlayerStateView::onClick(const platform::Event& event) {
  const QPointF finger(view().mouseX(), view().mouseY());
  // Both the finger and the bounds are in the view's coordinates. A tap on an enabled button has
  // that button as its target and is left to the button's own listener.
  if (event.target() != &view() || !view().actionPlay->getBounds(&view()).contains(finger)) return;
  playDisabledClick_ = true;
  tellUpdate();
}

// The cards are deselected only after PASS has gone out, so its listeners still find the selection
// in getPlayerState().
void PlayerStateView::pass() {
  dispatchEvent(PASS);
  hand_->deselectAll();
}

// The flags are cleared after the dispatch: listeners that call getPlayerState() during this
// UPDATE see them, and the next UPDATE starts without them.
void PlayerStateView::tellUpdate() {
  dispatchEvent(UPDATE);
  cardSelectedByHand_ = playDisabledClick_ = false;
}

Ref<PlayerGuiState> PlayerStateView::getPlayerState() const {
  const auto state = make<PlayerGuiState>();
  state->playButtonEnabled = canPlay();
  state->playButtonDisabledClick = playDisabledClick_;
  state->status = playerState() ? playerState()->status() : QString();
  state->cardSelectedByHand = cardSelectedByHand_;
  state->selectedCardsInHand = hand_->selectedHandCards();
  return state;
}

// Changes at the table.

void PlayerStateView::setPlayerState(const Ref<PlayerState>& state) {
  // The listeners are made anew on each call, so removing them relies on callback() giving equal
  // results for the same object and method.
  const std::pair<QString, platform::Callback> listeners[] = {
      {PlayerState::TICK, callback(this, &PlayerStateView::onTick)},
      {PlayerState::STATUS_CHANGE, callback(this, &PlayerStateView::onStatusChange)}};
  for (const auto& [type, listener] : listeners) {
    // playerState() is still the old state here, because the base class gets the new one last.
    // Setting the same state twice removes and adds each listener, so none is doubled.
    if (playerState()) playerState()->removeEventListener(type, listener);
    if (state) state->addEventListener(type, listener);
  }
  // Without a player the list keeps the state it had.
  if (state) kinds_->setPlayerState(state);
  AbstractPlayerStateView::setPlayerState(state);
}

void PlayerStateView::setCombinationsDefinitions(const Value& definitions) {
  kinds_->setDefinitions(definitions);
}

void PlayerStateView::setCombinations(const CombinationsList::Kinds& kinds) {
  kinds_->setCombinations(kinds);
  // canPlay() checks the selection against these kinds, so Play may have to be switched.
  update();
}

void PlayerStateView::setAutoPassDelay(int seconds) {
  autoPassDelay_ = seconds;
  update();
}

void PlayerStateView::setActionsEnabled(bool enabled) {
  actionsEnabled_ = enabled;
  for (const auto& button : {view().actionPlay, view().actionPass, view().actionSort}) {
    button->setVisible(enabled);
  }
  kinds_->setVisible(enabled);
  boosts_->setVisible(enabled);
  doubleStake_->setVisible(enabled);
  // Brings the labels and the grey picture into line. They need the player's turn as well as
  // enabled actions, so they are not simply switched with the buttons above.
  update();
}

void PlayerStateView::doubleStake(bool onlyIfVisible) {
  AbstractPlayerStateView::doubleStake(onlyIfVisible);
  doubleStake_->setEnabled(false);
}

void PlayerStateView::onStatusChange() {
  if (playerState()->status() == PlayerState::WINNER) showVictory();
  // Taken over only here, so that switching the option in the middle of a turn does not start or
  // stop a running countdown. It has to precede update(), which reads autoPass_ for the text of
  // Pass.
  autoPass_ = autoPassNext_;
  update();
  tellUpdate();
}

void PlayerStateView::onTick() {
  const int left = playerState()->timer();
  if (left > kLastSeconds) return;
  Sounds::play(Sounds::TABLE_LAST_SECONDS);
  // The minimum covers short turns: with a maxTimer of 20 the last seconds begin at 5, with one of
  // 3 they begin at 3. Later ticks only play the sound.
  const bool begins = left == std::min(kLastSeconds, playerState()->maxTimer());
  if (begins && kinds_->containsAvailableCombinations()) dispatchEvent(LAST_SECONDS);
}

// The selection.

// Picking the same kind again selects its next set and, after the last one, none.
void PlayerStateView::pick(const CombinationsListEvent& event) {
  const QList<Cards>& sets = event.combination->sets;
  // Has to be computed before picked_ is overwritten, as it compares the new kind with the old
  // one.
  picks_ = event.combination == picked_ ? picks_ + 1 : 0;
  picked_ = event.combination;
  // With two sets, picks_ runs 0, 1, 2, 3 and the index 0, 1, 2, 0. Index 2 is past the end, where
  // value() returns an empty list, so nothing is selected. The cycle relies on select() not
  // sending SELECTION_CHANGE, whose handler would reset picks_.
  hand_->select(sets.value(picks_ % (sets.size() + 1)));
  update();
  tellUpdate();
  dispatchEvent(COMBINATION_PICK);
}

void PlayerStateView::onSelectionChange() {
  // After a change by hand, the next pick of any kind starts again at its first set.
  picked_.reset();
  picks_ = 0;
  if (hand_->selectedHandCards().isEmpty()) kinds_->toggleArrow(true);
  update();
  tellUpdate();
}

// Drawing.

bool PlayerStateView::hasTurn() const {
  return playerState() && playerState()->status() == PlayerState::WAITING;
}

bool PlayerStateView::canPlay() const {
  // The message's permission is not enough: the selected cards must also belong to one of the
  // known combinations.
  if (!hasTurn() || !playerState()->canPlay) return false;
  const Cards selected = hand_->selectedHandCards();
  return !selected.isEmpty() &&
         std::ranges::any_of(kinds_->combinations(), [&](const Ref<Combination>& kind) {
           return kind->contains(selected);
         });
}

QString PlayerStateView::passText() const {
  const PlayerState* own = playerState().get();
  // hasTurn() comes first because own is null without a player. The countdown appears only if the
  // player has nothing to play.
  if (!hasTurn() || !autoPass_ || kinds_->containsAvailableCombinations()) {
    return texts().getText("gametable_pass");
  }
  // The delay minus the time already used. With a maxTimer of 20, a delay of 5 and 18 on the
  // timer, 2 seconds are used and 18 - (20 - 5) = 3 are left.
  const int left = own->timer() - (own->maxTimer() - autoPassDelay_);
  return texts().getTextExt("gametable_autopass", Value::object({{"TIME", left}}));
}

// Gold letters are expensive to draw, so draw them only for a new text.
void PlayerStateView::showPassText() {
  const QString text = passText();
  if (std::exchange(passText_, text) == text) return;
  Localization::setText(view().actionPassLabelF, text, Localization::FONT_FAT);
}

platform::DisplayObject* PlayerStateView::xpBoostView() const {
  const auto* header = main::view::header::HeaderMediator::current();
  return header ? header->header()->profile->xpBoost.get() : nullptr;
}

void PlayerStateView::update() {
  AbstractPlayerStateView::update();
  const PlayerState* own = playerState().get();
  const bool turn = hasTurn() && actionsEnabled_;
  view().buttonsBg->setVisible(turn);
  view().actionPlayLabelF->setVisible(turn);
  view().actionPassLabelF->setVisible(turn);
  switchButton(*view().actionPlay, canPlay());
  // own is read only after hasTurn() has found a player.
  switchButton(*view().actionPass, hasTurn() && own->canPass);
  showPassText();
  showArrow();
}

// The first game.

void PlayerStateView::setFirstGame(bool first) {
  // guided_ is never reset, so a second start is ignored even after the guidance has ended. Ending
  // it is always possible, also without an arrow.
  if (first && guided_) return;
  guided_ = guided_ || first;
  kinds_->setFirstGame(first);
  if (!first) {
    if (arrow_) view().removeChild(arrow_);
    arrow_.reset();
    return;
  }
  arrow_ = make<TutorialArrow>();
  arrow_->setRotation(270);
  arrow_->setX(view().actionPlay->x() + view().actionPlay->width());
  arrow_->setY(view().actionPlay->y() + s(44) + arrow_->width() / 2);
  // Hidden until showArrow() finds a selection that can be played.
  arrow_->setVisible(false);
  view().addChild(arrow_);
  TutorialArrow::run(arrow_);
}

void PlayerStateView::showArrow() {
  if (!arrow_) return;
  const bool shown = canPlay() && !displayingBubble_;
  arrow_->setVisible(shown);
  // The two arrows alternate: the combinations' arrow while there is nothing to play yet, this one
  // as soon as Play would work.
  kinds_->toggleArrow(!shown);
}

void PlayerStateView::setDisplayingBubble(bool displaying) {
  displayingBubble_ = displaying;
  // The list has to know about the bubble before showArrow() switches its arrow.
  kinds_->setDisplayingBubble(displaying);
  showArrow();
}

}  // namespace der2::gameTable
