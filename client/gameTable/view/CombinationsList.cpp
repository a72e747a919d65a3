/*
 * Connects kinds of combination to buttons by id and sends an event when one is picked.
 * `setDefinitions` names the buttons and fills `buttons_`; it has to run before `setCombinations`
 * can show an offer. In the first game a tutorial arrow stands beside the last visible button.
 * Changes to the offers, the player's status or the bubble all lead to `updateArrow`, which
 * decides whether it shows.
 */
#include "client/gameTable/view/CombinationsList.h"

#include <algorithm>

#include "client/assets/Layout.h"
#include "client/core/GUIElementsManager.h"

namespace der2::gameTable {

using assets::TutorialArrow;
using core::GUIElementsManagerEvent;

CombinationsList::CombinationsList(const Ref<CombinationsAssets>& view) : ViewController(view) {
  for (const Item& item : view->items) {
    item->addEventListener("click", callback(this, [this, button = item.get()] { pick(*button); }));
  }
}

void CombinationsList::setUp() {
  GUIElementsManagerEvent::registerObject(view(), "game_combinations");
}

void CombinationsList::tearDown() { GUIElementsManagerEvent::unregisterObject(view()); }

void CombinationsList::setDefinitions(const Value& definitions) {
  // Ids from earlier definitions must no longer lead to a button.
  buttons_.clear();
  const QList<Value> kinds = definitions.items();
  const QList<Item>& items = view().items;
  // Kinds beyond the number of buttons get none, and surplus buttons keep no id.
  for (qsizetype i = 0; i < std::min(kinds.size(), items.size()); ++i) {
    const QString id = kinds[i]["id"].toText();
    items[i]->setName(kinds[i]["name"].toText());
    GUIElementsManagerEvent::registerObject(*items[i], "game_combination_" + id.toLower());
    buttons_[id] = items[i];
  }
  // Hides all buttons and drops the old offers, which belonged to the former definitions.
  setCombinations({});
}

void CombinationsList::setCombinations(const Kinds& kinds) {
  kinds_ = kinds;
  // Empties every button first, so that a kind missing from the new list disappears.
  for (const Item& item : view().items) item->setCombination(nullptr);
  for (const Ref<Combination>& kind : kinds_) {
    // An offer whose id has no button is skipped, though it stays in `kinds_` and counts in
    // `containsAvailableCombinations`.
    if (const Item button = buttons_.value(kind->id)) button->setCombination(kind);
  }
  // Must precede `updateArrow`, which reads the position of a button.
  view().layOut();
  updateArrow();
}

bool CombinationsList::containsAvailableCombinations() const {
  return std::ranges::any_of(kinds_,
                             [](const Ref<Combination>& kind) { return !kind->sets.isEmpty(); });
}

void CombinationsList::pick(const CombinationListItemAssets& item) {
  dispatchEvent(make<CombinationsListEvent>(item.combination()));
  // Hides the arrow only for now; the next `updateArrow` can show it again.
  toggleArrow(false);
}

// The first game.

void CombinationsList::setFirstGame(bool first) {
  // The existence of `arrow_` is the record of the first game, so a repeated call changes nothing.
  if (first == (arrow_ != nullptr)) return;
  if (!first) {
    view().removeChild(std::exchange(arrow_, nullptr));
    return;
  }
  // Beside the button: above it, the arrow would lie on a card and seem to point at that.
  const auto arrow = make<TutorialArrow>();
  arrow->setRotation(270);
  arrow->setY(s(30) + arrow->height() / 2);
  TutorialArrow::run(arrow);
  // `updateArrow` moves and hides this container, which leaves the arrow's own position inside it
  // alone.
  arrow_ = make<platform::Container>();
  arrow_->addChild(arrow);
  arrow_->setTakesPointer(false);
  arrow_->setChildrenTakePointer(false);
  // Stays hidden until the next `updateArrow`, which also gives it its place.
  arrow_->setVisible(false);
  view().addChild(arrow_);
}

void CombinationsList::setPlayerState(const Ref<PlayerState>& own) {
  const platform::Callback update = callback(this, &CombinationsList::updateArrow);
  // Stops listening to the former player before `own_` is replaced; otherwise that player's status
  // changes would still arrive here. `own` must not be null, as it is used without a check.
  if (own_) own_->removeEventListener(PlayerState::STATUS_CHANGE, update);
  own_ = own;
  own_->addEventListener(PlayerState::STATUS_CHANGE, update);
}

void CombinationsList::toggleArrow(bool on) {
  // Switching on is only a request: `updateArrow` still hides the arrow if its conditions aren't
  // met.
  if (on)
    updateArrow();
  else if (arrow_)
    arrow_->setVisible(false);
}

void CombinationsList::setDisplayingBubble(bool displaying) {
  displayingBubble_ = displaying;
  updateArrow();
}

void CombinationsList::updateArrow() {
  if (!arrow_) return;
  Item highest;
  for (const Item& item : view().items) {
    // Items run from left to right, so the last match is the rightmost visible button.
    if (item->visible()) highest = item;
  }
  const bool turn = own_ && own_->status() == PlayerState::WAITING;
  // Needs a visible button, the player's status at `WAITING` and no bubble on display. Before
  // `setPlayerState` there is no status, and the arrow stays hidden.
  arrow_->setVisible(highest && turn && !displayingBubble_);
  if (highest) arrow_->setX(highest->x() + highest->width() + s(4));
}

}  // namespace der2::gameTable
