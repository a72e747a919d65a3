/*
 * Shows a text whole if `show` accepts it, otherwise the longest beginning that a binary search
 * finds to fit, with dots after it.
 */
#include "client/gameTable/view/ShortText.h"

#include "devlibs/devlib/text/StringUtils.h"

namespace der2::gameTable {

void showShortened(const QString& text, const std::function<bool(const QString& markup)>& show) {
  using devlib::text::StringUtils;
  if (show(StringUtils::stripHtml(text))) return;
  const auto showFirst = [&](qsizetype count) {
    // No sign is cut in half.
    if (count > 0 && text[count - 1].isHighSurrogate()) --count;
    return show(StringUtils::stripHtml(text.left(count).trimmed()) + "...");
  };
  // `tooMany` has been refused, `fitting` accepted or still 0. The last try may have been a
  // refused one, hence the final call.
  qsizetype fitting = 0;
  qsizetype tooMany = text.size();
  while (tooMany - fitting > 1) {
    const qsizetype middle = (fitting + tooMany) / 2;
    (showFirst(middle) ? fitting : tooMany) = middle;
  }
  showFirst(fitting);
}

}  // namespace der2::gameTable
