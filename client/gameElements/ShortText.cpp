/*
 * Shortens a text by binary search over its length, with `show` testing each try.
 */
#include "client/gameElements/ShortText.h"

#include <QTextBoundaryFinder>

#include "platform/Text.h"

namespace der2::gameElements {

QString beginning(const QString& text, qsizetype length) {
  QTextBoundaryFinder signs(QTextBoundaryFinder::Grapheme, text);
  signs.setPosition(length);
  // A length inside a sign moves back to its start: a letter with a separate accent, cut at 1,
  // gives nothing.
  return text.left(signs.isAtBoundary() ? length : signs.toPreviousBoundary());
}

void showShortened(const QString& text, const std::function<bool(const QString& markup)>& show) {
  if (show(platform::escapeHtml(text))) return;
  const auto showFirst = [&](qsizetype length) {
    return show(platform::escapeHtml(beginning(text, length).trimmed()) + "...");
  };
  qsizetype fitting = 0;
  qsizetype tooMany = text.size();
  while (tooMany - fitting > 1) {
    const qsizetype middle = (fitting + tooMany) / 2;
    (showFirst(middle) ? fitting : tooMany) = middle;
  }
  // The last try may not have fitted, so the best length is shown again.
  showFirst(fitting);
}

}  // namespace der2::gameElements
