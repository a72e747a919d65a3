/*
 * Finds by binary search how much of a name fits, using the caller's `write` to measure each try.
 */
#include "client/gameElements/Nick.h"

#include "platform/Text.h"

namespace der2::gameElements {

void writeNick(const QString& nick, double maxWidth,
               const std::function<double(const QString& text)>& write) {
  if (write(platform::escapeHtml(nick)) <= maxWidth) return;
  const auto writeFirst = [&](qsizetype count) {
    // Half of a sign shows as a box.
    if (nick[count - 1].isHighSurrogate()) --count;
    return write(platform::escapeHtml(nick.left(count).trimmed()) + u'…');
  };
  qsizetype fits = 1;
  qsizetype tooLong = nick.size();
  while (tooLong - fits > 1) {
    const qsizetype middle = (fits + tooLong) / 2;
    (writeFirst(middle) <= maxWidth ? fits : tooLong) = middle;
  }
  // The last try may have been too long. If 4 of 8 characters fit, the tries are 4, 6, 5, so 4 is
  // written again.
  writeFirst(fits);
}

}  // namespace der2::gameElements
