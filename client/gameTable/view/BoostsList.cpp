/*
 * Fills the boost slots, redraws them once a second and turns a tap on a slot into an event with
 * its boost. It can also point one tutorial arrow at a slot. The arrow goes when its time is up,
 * when its slot is tapped or when `showArrow` finds a slot to point at; `arrow_`, `pointedAt_` and
 * `arrowEnd_` belong to it and are set and dropped together.
 */
#include "client/gameTable/view/BoostsList.h"

#include <algorithm>

#include "client/assets/Layout.h"
#include "client/core/GUIElementsManager.h"

namespace der2::gameTable {

using assets::TutorialArrow;

namespace {
constexpr int kSecond = 1000;
constexpr int kArrowTime = 30 * kSecond;
}  // namespace

BoostsList::BoostsList(const Ref<BoostsAssets>& view) : ViewController(view) {
  for (const Item& item : view->items) {
    item->addEventListener("click", callback(this, [this, slot = item.get()] { pick(*slot); }));
  }
}

BoostsList::~BoostsList() {
  platform::cancel(refresh_);
  platform::cancel(arrowEnd_);
}

// `GamePhase` counts down the time left; the slots only show it.
void BoostsList::setUp() {
  refresh_ = platform::every(kSecond, callback(this, [this] {
                               for (const Item& item : view().items) item->update();
                             }));
}

void BoostsList::tearDown() { platform::cancel(refresh_); }

void BoostsList::setBoosts(const QList<Ref<Boost>>& boosts) {
  for (qsizetype i = 0; i < view().items.size(); ++i) {
    const Item& item = view().items[i];
    // Past the end of the list `value` gives null: with two boosts, the third slot is emptied.
    // Boosts beyond the last slot are ignored.
    const Ref<Boost> boost = boosts.value(i);
    item->setBoost(boost);
    if (!boost) continue;
    core::GUIElementsManagerEvent::registerObject(*item, "game_boost_" + boost->id.toLower());
  }
}

void BoostsList::pick(const BoostListItemAssets& item) {
  // A tap on another slot leaves the arrow where it is.
  if (&item == pointedAt_) removeArrow();
  dispatchEvent(make<BoostsListEvent>(item.boost()));
}

bool BoostsList::showArrow(const QString& boostId) {
  const auto slot = std::ranges::find_if(view().items, [&](const Item& item) {
    return item->boost() && item->boost()->id == boostId && item->boost()->active;
  });
  // Returns before `removeArrow`, so a failed search keeps an arrow that is already on the screen.
  if (slot == view().items.end()) return false;
  removeArrow();
  pointedAt_ = slot->get();
  arrow_ = make<TutorialArrow>();
  arrow_->setRotation(270);
  // Between the slot and the seat beside it.
  arrow_->moveTo(s(100), (*slot)->y() + s(75));
  arrow_->setTakesPointer(false);
  arrow_->setChildrenTakePointer(false);
  view().addChild(arrow_);
  TutorialArrow::run(arrow_);
  arrowEnd_ = platform::after(kArrowTime, callback(this, &BoostsList::removeArrow));
  return true;
}

void BoostsList::removeArrow() {
  // Without this, the timer of an earlier arrow would remove its successor: with arrows shown at 0
  // s and 20 s, the second would go at 30 s, not at 50 s.
  platform::cancel(arrowEnd_);
  pointedAt_ = nullptr;
  if (arrow_) view().removeChild(std::exchange(arrow_, nullptr));
}

}  // namespace der2::gameTable
