/*
 * Turns card codes into shared card objects and sorts hands. A code is checked against the lists
 * of suits and figures, and a valid one gets a single object that later lookups return. Both
 * comparisons rest on the order by power, a list that has to be filled before sorting by it has
 * any effect.
 */
#include "client/gameTable/Card.h"

#include "platform/Clock.h"
#include "platform/Error.h"
#include "platform/PerRun.h"
#include "platform/Text.h"

namespace der2::gameTable {

using platform::PerRun;

namespace {

const QStringList kSuits{Card::SPADES, Card::HEARTS, Card::DIAMONDS, Card::CLUBS};
const QStringList kFigures{"2", "a", "k", "q", "j", "10", "9", "8", "7", "6", "5", "4", "3"};

int sign(qsizetype difference) { return (difference > 0) - (difference < 0); }

}  // namespace

Card::Card(const QString& suit, const QString& figure) : suit_(suit), figure_(figure) {
  if (!kSuits.contains(suit)) throw platform::Error("Invalid suit: " + suit);
  if (!kFigures.contains(figure)) throw platform::Error("Invalid figure: " + figure);
}

Ref<Card> Card::fromCode(const QString& code) {
  static PerRun<QHash<QString, Ref<Card>>> cards;
  if (const Ref<Card> known = cards->value(code)) return known;
  // "h10" splits into "h" and "10". For a bad code the constructor throws before the insert, so
  // only valid cards are stored.
  const Ref<Card> card = make<Card>(code.left(1), code.mid(1));
  cards->insert(code, card);
  return card;
}

Cards cardsFromCodes(const Value& ids) {
  Cards cards;
  for (const Value& id : ids.items()) {
    try {
      cards += Card::fromCode(id.toText());
    } catch (const platform::Error& error) {
      platform::trace(error.message());
    }
  }
  return cards;
}

QStringList idsOf(const Cards& cards) {
  QStringList ids;
  for (const Ref<Card>& card : cards) ids += card->id();
  return ids;
}

QStringList& Der2Rules::CARDS_IDS_BY_POWER() {
  static PerRun<QStringList> ids;
  return *ids;
}

int Der2Rules::compareCards(const Card& a, const Card& b) {
  // An id that is not in the list has index -1 and sorts before the listed ones. Two such ids
  // compare as equal.
  return sign(CARDS_IDS_BY_POWER().indexOf(a.id()) - CARDS_IDS_BY_POWER().indexOf(b.id()));
}

int Der2Rules::compareSuits(const Card& a, const Card& b) {
  if (a.suit() == b.suit()) return compareCards(a, b);
  return sign(kSuits.indexOf(a.suit()) - kSuits.indexOf(b.suit()));
}

void Der2Rules::sort(Cards& cards, Compare compare) {
  platform::sortBy<Ref<Card>>(
      cards, [compare](const Ref<Card>& a, const Ref<Card>& b) { return compare(*a, *b); });
}

}  // namespace der2::gameTable
