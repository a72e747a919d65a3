/*
 * Recognises sets of cards and finds them in larger groups. `combinationOf` alone judges what
 * counts as a set: `combinationsIn` puts every choice of 1, 2, 3 or 5 cards before it, while
 * `strongestFive` offers it only the few candidates that can be the best. The code relies on
 * `Cards` being iterated from weakest to strongest, so nothing sorts the five cards before they
 * are judged.
 */
#include "localserver/rules/Combination.h"

namespace localserver {

namespace {

// Each figure must be one above the figure before it, so the cards have to be sorted. A two cannot
// end a straight: 10 j q k a is the highest, and j q k a 2 is refused.
bool isStraight(const std::array<Card, 5>& cards) {
  for (std::size_t i = 1; i < cards.size(); ++i) {
    if (figureOf(cards[i]) != figureOf(cards[0]) + static_cast<int>(i)) return false;
  }
  return figureOf(cards[4]) != kTwo;
}

bool isFlush(const std::array<Card, 5>& cards) {
  return std::all_of(cards.begin(), cards.end(),
                     [&](Card card) { return suitOf(card) == suitOf(cards[0]); });
}

// Returns the kind and its deciding card. `cards` is sorted from the weakest to the strongest.
std::optional<std::pair<Kind, Card>> kindOfFive(const std::array<Card, 5>& cards) {
  // Equal figures are neighbours in sorted cards, so comparing the ends of a span covers the cards
  // between them.
  const auto same = [&](std::size_t first, std::size_t last) {
    return figureOf(cards[first]) == figureOf(cards[last]);
  };
  if (same(0, 3)) return std::pair(Kind::Four, cards[3]);
  if (same(1, 4)) return std::pair(Kind::Four, cards[4]);
  // The three decides, not the pair, so the decider is the last card of the three even when the
  // pair is stronger.
  if (same(0, 2) && same(3, 4)) return std::pair(Kind::FullHouse, cards[2]);
  if (same(0, 1) && same(2, 4)) return std::pair(Kind::FullHouse, cards[4]);
  const bool flush = isFlush(cards);
  const bool straight = isStraight(cards);
  if (flush && straight) return std::pair(Kind::StraightFlush, cards[4]);
  if (flush) return std::pair(Kind::Flush, cards[4]);
  if (straight) return std::pair(Kind::Straight, cards[4]);
  return std::nullopt;
}

// Calls `visit` with `chosen` plus every choice of `count` cards from index `from` on.
template <class Visit>
void choose(const QList<Card>& cards, qsizetype from, int count, Cards chosen, const Visit& visit) {
  if (count == 0) return visit(chosen);
  // Stops where too few cards remain to complete the choice: with 13 cards and `count` 5, the last
  // start is index 8.
  for (qsizetype i = from; i + count <= cards.size(); ++i) {
    choose(cards, i + 1, count - 1, chosen | Cards{cards[i]}, visit);
  }
}

// The `count` strongest cards, or all if there are fewer.
Cards strongestOf(Cards cards, int count) {
  while (cards.size() > count) cards = cards - Cards{cards.weakest()};
  return cards;
}

}  // namespace

std::optional<Combination> combinationOf(Cards cards) {
  const int size = cards.size();
  if (size == 5) {
    std::array<Card, 5> five{};
    std::copy(cards.begin(), cards.end(), five.begin());
    const auto found = kindOfFive(five);
    if (!found) return std::nullopt;
    return Combination{found->first, found->second, cards};
  }
  // The size is tested first because an empty set has no weakest card to look up. Four cards are
  // never a set on their own.
  if (size < 1 || size > 3 || figureOf(cards.weakest()) != figureOf(cards.strongest())) {
    return std::nullopt;
  }
  constexpr std::array kinds{Kind::Single, Kind::Pair, Kind::Three};
  return Combination{kinds[static_cast<std::size_t>(size - 1)], cards.strongest(), cards};
}

QList<Combination> combinationsIn(Cards hand, const std::optional<Combination>& table) {
  QList<Combination> found;
  const QList<Card> cards(hand.begin(), hand.end());
  for (const int size : {1, 2, 3, 5}) {
    // Only sets of equal size can beat each other, so other sizes are skipped before their choices
    // are built.
    if (table && table->cards.size() != size) continue;
    choose(cards, 0, size, {}, [&](Cards chosen) {
      const auto combination = combinationOf(chosen);
      if (combination && (!table || combination->beats(*table))) found.append(*combination);
    });
  }
  // The bits settle ties, such as two pairs of one figure that share the spade, so the order is
  // the same on each call.
  std::sort(found.begin(), found.end(), [](const Combination& a, const Combination& b) {
    return std::tuple(a.kind, a.decider, a.cards.bits()) <
           std::tuple(b.kind, b.decider, b.cards.bits());
  });
  return found;
}

std::optional<Combination> strongestFive(Cards cards) {
  std::optional<Combination> best;
  const auto consider = [&](Cards five) {
    // Candidates fall short of five cards when a figure or suit is missing. Without the size test,
    // a leftover pair or three could pass as the best.
    const auto found = five.size() == 5 ? combinationOf(five) : std::nullopt;
    if (found && (!best || found->beats(*best))) best = found;
  };
  const auto considerStraights = [&](Cards from) {
    // The lowest figure runs from 0 to 7, so the last straight tried is 10 j q k a. The strongest
    // card of each figure is enough, since the top card decides.
    for (int lowest = 0; lowest + 5 <= kTwo; ++lowest) {
      Cards straight;
      for (int figure = lowest; figure < lowest + 5; ++figure) {
        straight = straight | strongestOf(from & cardsOf(figure), 1);
      }
      consider(straight);
    }
  };
  considerStraights(cards);
  for (int suit = 0; suit < 4; ++suit) {
    const Cards same = cards & cardsOfSuit(suit);
    consider(strongestOf(same, 5));
    // Within one suit, a complete straight is a straight flush.
    considerStraights(same);
  }
  for (int figure = 0; figure <= kTwo; ++figure) {
    const Cards same = cards & cardsOf(figure);
    if (same.size() < 3) continue;
    // With all four cards of the figure, a fifth completes the set. With only three this makes
    // four cards, which `consider` drops.
    consider(same | strongestOf(cards - same, 1));
    for (int other = 0; other <= kTwo; ++other) {
      const Cards pair = strongestOf(cards & cardsOf(other), 2);
      if (other != figure) consider(strongestOf(same, 3) | pair);
    }
  }
  return best;
}

}  // namespace localserver
