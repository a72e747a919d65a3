/*
 * Evaluates the conditions under which a hint may appear. Conditions on messages run a list of
 * field tests, which first get the player's id in place of "{me}"; conditions on the player's
 * state compare the controls with the wanted values.
 */
#include "client/ftue/Conditions.h"

#include <algorithm>

namespace der2::ftue {

void ObjectFieldTest::injectParameter(const QString& name, const QString& value) {
  const QString place = '{' + name + '}';
  // A replaced placeholder is gone, so a value with a single "{me}" keeps the first id it gets.
  const qsizetype at = fieldValue_.indexOf(place);
  if (at >= 0) fieldValue_.replace(at, place.size(), value);
}

void GrsMessageBaloonDisplayCondition::setPlayerId(const QString& id) {
  for (const Ref<ObjectFieldTest>& test : tests_) test->injectParameter("me", id);
}

bool GrsMessageBaloonDisplayCondition::performTests(const Value& message) const {
  // Without tests, each message passes.
  return std::ranges::all_of(tests_, [&](const auto& test) { return test->test(message); });
}

bool GrsMessagePairBaloonDisplayCondition::test(const Value& message) {
  const QString kind = message["template"].toText();
  // With `countToSuccess` 2, the first match gives 1 and fails, the second passes, and a third
  // gives 3 and fails until a reset.
  if (kind == template_ && performTests(message)) return ++count_ == countToSuccess_;
  if (kind == resetTemplate_) count_ = 0;
  return false;
}

bool CardTest::test(const gameTable::Cards&, const gameTable::Cards&) const { return false; }

bool PlayerStateTest::test(const gameTable::PlayerGuiState& state) const {
  // An unset member takes the state's own value, so its comparison holds.
  return playButtonEnabled.value_or(state.playButtonEnabled) == state.playButtonEnabled &&
         playButtonDisabledClick.value_or(state.playButtonDisabledClick) ==
             state.playButtonDisabledClick &&
         cardSelectedByHand.value_or(state.cardSelectedByHand) == state.cardSelectedByHand &&
         status == state.status &&
         (!cardsTest || cardsTest->test(state.cardsOnTable, state.selectedCardsInHand));
}

bool PlayerStateDisplayCondition::test(const Value& change) {
  const auto state = change["state"].as<gameTable::PlayerGuiState>();
  return state && test_.test(*state);
}

}  // namespace der2::ftue
