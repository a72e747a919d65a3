#pragma once

#include <QStringList>

namespace devlib::text {

bool isWhitespace(char16_t c);
// Without white space at both ends.
QString trim(const QString& str);

class StringUtils {
 public:
  // Makes anchors of what begins with "http://" or "www."; the text ends in a blank.
  static QString makeClickableLinks(const QString& input, const QString& linkCSSClassName = {});
  static QStringList extractLinks(const QString& input);
  static QStringList extractLinksUsingPatterns(const QString& input, const QString& startString,
                                               const QString& endString);
  // Markup becomes plain characters.
  static QString stripHtml(const QString& input);
  static QString makeValidFilename(const QString& input);
  static QString swapPolishCharacters(const QString& input);
  static QString breakLines(const QString& input, int charsPerLine);
  static QString setFirstLettersSize(const QString& input, int upperCaseFontSize = 0);
  static bool isLowerCase(const QString& character);
  static bool isUpperCase(const QString& character);
};

}  // namespace devlib::text
