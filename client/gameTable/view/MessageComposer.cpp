/*
 * Keeps the messages and a position at_ between 0 and history_.size(), where the size stands for
 * the empty line after the newest message.
 */
#include "client/gameTable/view/MessageComposer.h"

#include <algorithm>

namespace der2::gameTable {

bool MessageComposer::compose(const QString& text) {
  const auto withoutBlanks = [](QString line) { return line.remove(u' '); };
  if (!history_.isEmpty() && withoutBlanks(history_.last()) == withoutBlanks(text)) return false;
  history_ += text;
  at_ = history_.size();
  return true;
}

QString MessageComposer::prevOutgoing() {
  // With three messages, at_ goes from 3 to 2, 1 and 0 and then stays at the oldest.
  at_ = std::max<qsizetype>(0, at_ - 1);
  return history_.value(at_);
}

QString MessageComposer::nextOutgoing() {
  at_ = std::min(history_.size(), at_ + 1);
  // Past the end, value() gives an empty text.
  return history_.value(at_);
}

void MessageComposer::clearOutgoingHistory() {
  history_.clear();
  at_ = 0;
}

}  // namespace der2::gameTable
