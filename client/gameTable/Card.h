#pragma once

#include <QStringList>

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::gameTable {

// A playing card. `fromCode` returns one object per card, so cards are compared by pointer.
class Card : public platform::Object {
 public:
  inline static const QString SPADES = QStringLiteral("s");
  inline static const QString HEARTS = QStringLiteral("h");
  inline static const QString DIAMONDS = QStringLiteral("d");
  inline static const QString CLUBS = QStringLiteral("c");

  // Throws for an unknown suit or figure.
  Card(const QString& suit, const QString& figure);
  // "s2" is the two of spades, "h10" the ten of hearts.
  static Ref<Card> fromCode(const QString& code);

  const QString& suit() const { return suit_; }
  const QString& figure() const { return figure_; }
  QString id() const { return suit_ + figure_; }

 private:
  QString suit_;
  QString figure_;
};

using Cards = QList<Ref<Card>>;

// Leaves out ids that name no card.
Cards cardsFromCodes(const Value& ids);
QStringList idsOf(const Cards& cards);

// The two ways to sort a hand. The server sends the order by power when the player joins a table.
struct Der2Rules {
  static QStringList& CARDS_IDS_BY_POWER();
  using Compare = int (*)(const Card&, const Card&);
  static int compareCards(const Card& a, const Card& b);
  static int compareSuits(const Card& a, const Card& b);
  static constexpr int kOrders = 2;
  static Compare order(int index) { return index % kOrders == 0 ? compareCards : compareSuits; }
  static void sort(Cards& cards, Compare compare);
};

}  // namespace der2::gameTable
