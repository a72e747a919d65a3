#pragma once

#include "localserver/rules/Cards.h"

namespace localserver {

// The kinds of sets that can be played, those of five cards from weak to strong.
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
  // The card that decides between two sets of the same kind.
  Card decider = 0;
  Cards cards;

  // Only sets of the same size can beat each other.
  bool beats(const Combination& other) const {
    return cards.size() == other.cards.size() &&
           std::pair(kind, decider) > std::pair(other.kind, other.decider);
  }
};

// None if the cards don't form a set.
std::optional<Combination> combinationOf(Cards cards);

// All sets in the hand that beat the one on the table, if there is one; weakest first.
QList<Combination> combinationsIn(Cards hand, const std::optional<Combination>& table = {});

// The strongest set of five among any number of cards; none if there is none.
std::optional<Combination> strongestFive(Cards cards);

}  // namespace localserver
