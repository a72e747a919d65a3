/*
 * Helpers for plain text and simple HTML. makeClickableLinks gathers links through extractLinks,
 * which runs extractLinksUsingPatterns once for each kind of beginning, and then replaces them in
 * the text. The table of Polish letters serves both swapPolishCharacters and isUpperCase, and
 * setFirstLettersSize asks the latter about each character.
 */
#include "devlibs/devlib/text/StringUtils.h"

#include <algorithm>

namespace devlib::text {

namespace {
// Letters at the same position in both strings belong together. The capitals must fill the second
// half, because isUpperCase tells them by their position.
const QString kPolish = QStringLiteral("ęóąśłżźćńĘÓĄŚŁŻŹĆŃ");
const QString kPlain = QStringLiteral("eoaslzzcnEOASLZZCN");
}  // namespace

bool isWhitespace(char16_t c) {
  // Covers tab to carriage return (9 to 13) and Unicode spaces, including the zero-width space
  // 0x200B.
  return c == 32 || (c >= 9 && c <= 13) || c == 0x85 || c == 0xA0 || c == 0x1680 || c == 0x180E ||
         (c >= 0x2000 && c <= 0x200B) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F ||
         c == 0x3000;
}

QString trim(const QString& str) {
  qsizetype from = 0;
  qsizetype to = str.size();
  while (from < to && isWhitespace(str[from].unicode())) ++from;
  while (to > from && isWhitespace(str[to - 1].unicode())) --to;
  // For text made up of white space alone, `from` reaches `to` and the result is empty.
  return str.mid(from, to - from);
}

QStringList StringUtils::extractLinksUsingPatterns(const QString& input, const QString& startString,
                                                   const QString& endString) {
  QStringList links;
  qsizetype from = input.indexOf(startString);
  while (from >= 0) {
    const qsizetype end = input.indexOf(endString, from);
    // A link without an end mark runs to the end of the input. The end mark itself is not part of
    // the link.
    const qsizetype to = end < 0 ? input.size() : end;
    links += input.mid(from, to - from);
    // Going on at least one character further ensures that the loop ends, even when the link found
    // is empty.
    from = input.indexOf(startString, std::max(to, from + 1));
  }
  return links;
}

QStringList StringUtils::extractLinks(const QString& input) {
  return extractLinksUsingPatterns(input, "http://", " ") +
         extractLinksUsingPatterns(input, "www.", " ");
}

QString StringUtils::makeClickableLinks(const QString& input, const QString& linkCSSClassName) {
  if (input.isEmpty()) return {};
  // The added space ends a link at the very end of the text, so that the replacement below, which
  // looks for a link and a space, finds it too.
  QString output = input + u' ';
  const QStringList links = extractLinks(output);
  for (auto link = links.crbegin(); link != links.crend(); ++link) {
    QString target = link->startsWith("http://") ? *link : "http://" + *link;
    // A quote inside the link would end the href attribute early.
    target.replace(u'"', "%22");
    QString anchor = "<a href=\"" + target + "\" target=\"_blank\">" + *link + "</a>";
    if (!linkCSSClassName.isEmpty()) {
      anchor = "<span class=\"" + linkCSSClassName + "\">" + anchor + "</span>";
    }
    // Replaces all occurrences at once. Inside the anchor the link is followed by a quote or a
    // tag, not a space, so a link listed twice is not wrapped twice.
    output.replace(*link + u' ', anchor + u' ');
  }
  return output;
}

QString StringUtils::stripHtml(const QString& input) {
  QString output = input;
  return output.replace(u'<', "&#60;").replace(u'>', "&#62;");
}

QString StringUtils::makeValidFilename(const QString& input) {
  // Lower case comes first, so Polish capitals end up as small plain letters: "Żółta Łódź" becomes
  // "zolta_lodz".
  return swapPolishCharacters(input.toLower().replace(u' ', u'_'));
}

QString StringUtils::swapPolishCharacters(const QString& input) {
  QString output = input;
  for (QChar& character : output) {
    const qsizetype at = kPolish.indexOf(character);
    if (at >= 0) character = kPlain[at];
  }
  return output;
}

QString StringUtils::breakLines(const QString& input, int charsPerLine) {
  QString output;
  qsizetype count = 0;
  for (const QString& word : input.split(u' ')) {
    count += word.size();
    // The break goes before the word that takes the count over the limit, and words are not split.
    // Spaces are not counted: "aa bb cc" with a limit of 4 breaks before "cc".
    if (count > charsPerLine) {
      count = 0;
      output += u'\n';
    }
    output += word + u' ';
  }
  return output;
}

QString StringUtils::setFirstLettersSize(const QString& input, int upperCaseFontSize) {
  if (upperCaseFontSize <= 0) return input;
  QString output;
  bool open = false;
  for (const QChar character : input) {
    const bool capital = isUpperCase(character);
    // One tag spans a whole run of capitals: for "ABc" it opens before "A" and closes before "c".
    if (capital && !open) output += QString("<font size=\"%1\">").arg(upperCaseFontSize);
    if (!capital && open) output += "</font>";
    open = capital;
    output += character;
  }
  return output;
}

bool StringUtils::isLowerCase(const QString& character) {
  return !character.isEmpty() && character[0] >= u'a' && character[0] <= u'z';
}

bool StringUtils::isUpperCase(const QString& character) {
  if (character.isEmpty()) return false;
  const QChar first = character[0];
  // A character missing from the table has index -1, which is below the half, and so is no
  // capital.
  return (first >= u'A' && first <= u'Z') || kPolish.indexOf(first) >= kPolish.size() / 2;
}

}  // namespace devlib::text
