#pragma once

#include <QStringList>

#include "platform/Value.h"

// Checks what a room offers against the rules as they are told to players, on its own and not with
// the server's code: both can't be wrong alike.
class Referee {
 public:
  // The order of power, from "definitions".
  void setOrder(const platform::Value& ids);

  // What is wrong with the offers for a hand and the cards on the table; empty: nothing. The first
  // play of a game must hold the `opening` card.
  QString check(const platform::Value& offers, const QStringList& hand, const QStringList& table,
                const QString& opening) const;

 private:
  // How strong a set is among those of its size; below 0 for cards that don't go together.
  int strengthOf(const QList<int>& cards, QString* kind) const;
  QList<int> placesOf(const QStringList& ids) const;
  // All sets of a hand that beat the table, as "kind:id,id,...".
  QStringList legalSets(const QStringList& hand, const QStringList& table) const;

  QStringList order_;
};
