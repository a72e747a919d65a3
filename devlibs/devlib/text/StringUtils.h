#pragma once

#include <QStringList>

namespace devlib::text {

bool isWhitespace(char16_t c);
// Removes white space at both ends.
QString trim(const QString& str);

class StringUtils {
 public:
  // Turns links that begin with "http://" or "www." into anchors. The result ends with a space.
  static QString makeClickableLinks(const QString& input, const QString& linkCSSClassName = {});
  static QStringList extractLinks(const QString& input);
  static QStringList extractLinksUsingPatterns(const QString& input, const QString& startString,
                                               const QString& endString);
  // Escapes "<" and ">", so that markup shows as plain text.
  static QString stripHtml(const QString& input);
  static QString makeValidFilename(const QString& input);
  static QString swapPolishCharacters(const QString& input);
  static QString breakLines(const QString& input, int charsPerLine);
  static QString setFirstLettersSize(const QString& input, int upperCaseFontSize = 0);
  static bool isLowerCase(const QString& character);
  static bool isUpperCase(const QString& character);
};

}  // namespace devlib::text
