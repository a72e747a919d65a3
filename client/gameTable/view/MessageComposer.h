#pragma once

#include <QStringList>

namespace der2::gameTable {

// The history of what the player has said, for the arrow keys.
class MessageComposer {
 public:
  // Stores a message. Returns false if it repeats the last one, apart from blanks.
  bool compose(const QString& text);
  // Step back and forward through the history. After the newest message comes an empty text.
  QString prevOutgoing();
  QString nextOutgoing();
  void clearOutgoingHistory();

 private:
  QStringList history_;
  qsizetype at_ = 0;
};

}  // namespace der2::gameTable
