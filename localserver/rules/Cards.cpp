/*
 * Translates between card ids and sets of cards through one table of 52 ids, in which an id's
 * index is the card itself.
 */
#include "localserver/rules/Cards.h"

namespace localserver {

namespace {

// Figures run in the outer loop and suits in the inner one, as `figureOf` and `suitOf` expect:
// "h10" is 7 * 4 + 2 = 30.
const QStringList& idsByPower() {
  static const QStringList ids = [] {
    QStringList all;
    for (const char* figure : {"3", "4", "5", "6", "7", "8", "9", "10", "j", "q", "k", "a", "2"}) {
      for (const char* suit : {"c", "d", "h", "s"}) all.append(QString(suit) + figure);
    }
    return all;
  }();
  return ids;
}

}  // namespace

std::optional<Cards> Cards::fromIds(const QStringList& ids) {
  Cards cards;
  for (const QString& id : ids) {
    const auto place = static_cast<Card>(idsByPower().indexOf(id));
    // `indexOf` gives -1 for an unknown id, which must be caught before it serves as a shift.
    if (place < 0 || cards.contains({place})) return std::nullopt;
    cards = cards | Cards{place};
  }
  return cards;
}

QStringList Cards::ids() const {
  QStringList ids;
  for (const Card card : *this) ids.append(cardId(card));
  return ids;
}

QString cardId(Card card) { return idsByPower().at(card); }

}  // namespace localserver
