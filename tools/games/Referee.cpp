/*
 * Lists by brute force the sets a hand may legally play, and compares that list as text with what
 * the room offers. setOrder must run first, because a card is known here only by its place in that
 * order: place 13 is figure 3 in suit 1. Both lists are sorted, and so are the ids in each name,
 * so the order of the offers doesn't matter, but a duplicate, a wrong kind or a missing set does.
 */
#include "tools/games/Referee.h"

#include <bit>
#include <map>

using platform::Value;

namespace {

// The figure and the suit of a card, by its place in the order of strength.
int figure(int card) { return card / 4; }
int suit(int card) { return card % 4; }

QString nameOf(const QString& kind, QStringList ids) {
  ids.sort();
  return kind + ':' + ids.join(',');
}

}  // namespace

void Referee::setOrder(const Value& ids) {
  order_.clear();
  for (const Value& id : ids.items()) order_.append(id.toText());
}

// Needs at least one card, and not four. The kind may be written even if the result is -1, so it
// counts only with a strength of 0 or more.
int Referee::strengthOf(const QList<int>& cards, QString* kind) const {
  std::map<int, int> counts;
  std::map<int, int> suits;
  for (const int card : cards) {
    ++counts[figure(card)];
    ++suits[suit(card)];
  }
  const int highest = *std::max_element(cards.begin(), cards.end());
  const auto most = std::max_element(counts.begin(), counts.end(),
                                     [](auto& a, auto& b) { return a.second < b.second; });
  if (cards.size() < 4) {
    static const QStringList names{"single", "pair", "three"};
    *kind = names[cards.size() - 1];
    return counts.size() == 1 ? highest : -1;
  }
  const auto rank = [&](const char* name, int place, int decider) {
    *kind = name;
    // Places in a deck of 52 stay below 100, so the kinds can't overlap: a straight reaches at
    // most 147, a flush starts above 200.
    return 100 * place + decider;
  };
  const bool flush = suits.size() == 1;
  const int aceHigh = 11;
  // Five different figures whose ends differ by 4 must be consecutive. 7 to 11 passes; 8 to 12
  // doesn't, as 12 lies above the ace.
  const bool straight = counts.size() == 5 && counts.rbegin()->first <= aceHigh &&
                        counts.rbegin()->first - counts.begin()->first == 4;
  if (flush && straight) return rank("straightFlush", 5, highest);
  // The fifth card doesn't count: four of figure 5 give 423 with any other card.
  if (most->second == 4) return rank("four", 4, 4 * most->first + 3);
  if (counts.size() == 2) {
    int decider = 0;
    for (const int card : cards) {
      if (figure(card) == most->first) decider = std::max(decider, card);
    }
    return rank("fullHouse", 3, decider);
  }
  if (flush) return rank("flush", 2, highest);
  return straight ? rank("straight", 1, highest) : -1;
}

QList<int> Referee::placesOf(const QStringList& ids) const {
  QList<int> cards;
  for (const QString& id : ids) cards.append(static_cast<int>(order_.indexOf(id)));
  return cards;
}

QStringList Referee::legalSets(const QStringList& hand, const QStringList& table) const {
  QString kind;
  const int toBeat = table.isEmpty() ? -1 : strengthOf(placesOf(table), &kind);
  const QList<int> places = placesOf(hand);
  QStringList legal;
  // Bit i stands for hand[i], so 5 (binary 101) chooses the first and third card. The hand must
  // have fewer than 32 cards.
  for (unsigned chosen = 1; chosen < 1U << hand.size(); ++chosen) {
    const int size = std::popcount(chosen);
    if (size == 4 || size > 5 || (!table.isEmpty() && size != table.size())) continue;
    QList<int> cards;
    QStringList ids;
    for (int i = 0; i < hand.size(); ++i) {
      if (!(chosen >> i & 1)) continue;
      cards.append(places[i]);
      ids.append(hand[i]);
    }
    if (strengthOf(cards, &kind) > toBeat) legal.append(nameOf(kind, ids));
  }
  return legal;
}

QString Referee::check(const Value& offers, const QStringList& hand, const QStringList& table,
                       const QString& opening) const {
  QStringList offered;
  for (const QString& kind : offers.keys()) {
    for (const Value& set : offers[kind].items()) {
      offered.append(nameOf(kind, set.toText().split(',')));
    }
  }
  QStringList legal = legalSets(hand, table);
  if (!opening.isEmpty()) {
    legal.removeIf(
        [&](const QString& set) { return !set.section(':', 1).split(',').contains(opening); });
  }
  offered.sort();
  legal.sort();
  if (offered == legal) return {};
  return QString("For %1 on %2 the room offers %3, but legal is %4")
      .arg(hand.join(' '), table.join(' '), offered.join(' '), legal.join(' '));
}
