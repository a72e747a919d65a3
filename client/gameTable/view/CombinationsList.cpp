#include "client/gameTable/view/CombinationsList.h"

#include <algorithm>

#include "client/gameTable/view/TableLines.h"

namespace der2::gameTable {

void CombinationsList::setDefinitions(const Value& definitions) {
  definitions_ = definitions;
  setCombinations({});
}

void CombinationsList::setCombinations(const Kinds& kinds) {
  kinds_ = kinds;
  auto& row = view();
  row.removeChildren();
  double x = 0;
  for (const Ref<Combination>& kind : kinds_) {
    const auto button = make<kit::guiModule::gui::GuiTextQuick>(kind->id, 24, 0xFFFFFF);
    button->setId("game_combination_" + kind->id.toLower());
    button->addEventListener("click", callback(this, [this, kind] {
                               dispatchEvent(make<CombinationsListEvent>(kind));
                             }));
    button->setX(x);
    x += button->width() + s(20);
    row.addChild(button);
  }
}

bool CombinationsList::containsAvailableCombinations() const {
  return std::ranges::any_of(kinds_,
                             [](const Ref<Combination>& kind) { return !kind->sets.isEmpty(); });
}

void CombinationsList::setFirstGame(bool) {}
void CombinationsList::setPlayerState(const Ref<PlayerState>&) {}
void CombinationsList::toggleArrow(bool) {}
void CombinationsList::setDisplayingBubble(bool) {}

}  // namespace der2::gameTable
