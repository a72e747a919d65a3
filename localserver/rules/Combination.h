#pragma once

#include "localserver/rules/Cards.h"

namespace localserver {

// What can be played together, the five-card kinds from weak to strong.
enum class Kind { Single, Pair, Three, Straight, Flush, FullHouse, Four, StraightFlush };

struct KindName {
  Kind kind;
  const char* id;
  const char* name;
};
// In the order of the buttons at the table.
inline constexpr std::array<KindName, 8> kKinds{{
    {Kind::Single, "single", "{InstructionsDlg_Single}"},
    {Kind::Pair, "pair", "{InstructionsDlg_Pair}"},
    {Kind::Three, "three", "{InstructionsDlg_3Kind}"},
    {Kind::Straight, "straight", "{InstructionsDlg_Straight}"},
    {Kind::Flush, "flush", "{InstructionsDlg_Flush}"},
    {Kind::FullHouse, "fullHouse", "{InstructionsDlg_FullHouse}"},
    {Kind::Four, "four", "{InstructionsDlg_4Kind}"},
    {Kind::StraightFlush, "straightFlush", "{InstructionsDlg_StraightFlush}"},
}};

struct Combination {
  Kind kind = Kind::Single;
  // The card that decides between two of one kind.
  Card decider = 0;
  Cards cards;

  // Only sets of as many cards can be compared.
  bool beats(const Combination& other) const {
    return cards.size() == other.cards.size() &&
           std::pair(kind, decider) > std::pair(other.kind, other.decider);
  }
};

// None when the cards do not go together.
std::optional<Combination> combinationOf(Cards cards);

// All sets of the hand that beat the table, or all there are when it is empty; weakest first.
QList<Combination> combinationsIn(Cards hand, const std::optional<Combination>& table = {});

// The strongest five cards that go together, however many there are; none when no five do.
std::optional<Combination> strongestFive(Cards cards);

}  // namespace localserver
