#pragma once

#include <QStringList>

namespace der2::gameTable {

// Remembers what the player has said, for the arrow keys.
class MessageComposer {
 public:
  // False, and nothing is kept, for what was said last; blanks don't count.
  bool compose(const QString& text);
  // One line back or on, empty after the newest one.
  QString prevOutgoing();
  QString nextOutgoing();
  void clearOutgoingHistory();

 private:
  QStringList history_;
  qsizetype at_ = 0;
};

}  // namespace der2::gameTable
