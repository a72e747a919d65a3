#pragma once

#include <QStringList>

#include "platform/Value.h"

// Checks what a room offers against the rules that players are told. It shares no code with the
// server, so that both don't make the same mistake.
class Referee {
 public:
  // Sets the order of strength, from "definitions".
  void setOrder(const platform::Value& ids);

  // What is wrong with the offers for a hand and the cards on the table, if anything. The first
  // play of a game must contain the `opening` card.
  QString check(const platform::Value& offers, const QStringList& hand, const QStringList& table,
                const QString& opening) const;

 private:
  // The strength of a set among those of its size; below 0 if the cards form none.
  int strengthOf(const QList<int>& cards, QString* kind) const;
  QList<int> placesOf(const QStringList& ids) const;
  // All sets of a hand that beat the table, as "kind:id,id,...".
  QStringList legalSets(const QStringList& hand, const QStringList& table) const;

  QStringList order_;
};
