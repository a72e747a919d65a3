/*
 * Turns a value into text by recursion. serialize picks the notation by the kind of the value; for
 * lists and objects it calls itself on each member, through object() in the second case, and joins
 * the results with commas.
 */
#include "devlibs/devlib/text/LiteralNotationSerializer.h"

#include <cmath>

namespace devlib::text {

using platform::Value;

namespace {

QString escaped(const QString& text) {
  // The two strings belong together by position: a newline is at index 4 of `special` and becomes
  // a backslash and the "n" at index 4 of `letters`. A change to one needs the same change in the
  // other.
  static const QString special = QStringLiteral("\"\\\b\f\n\r\t");
  static const QString letters = QStringLiteral("\"\\bfnrt");
  QString output;
  for (const QChar character : text) {
    const qsizetype at = special.indexOf(character);
    if (at >= 0) {
      output += QString(u'\\') + letters[at];
    } else if (character.unicode() < 0x20) {
      // Other control characters become four hexadecimal digits, so code 0x1F ends in "001f".
      output += "\\u" + QString::number(character.unicode(), 16).rightJustified(4, u'0');
    } else {
      output += character;
    }
  }
  return output;
}

QString object(const Value& value) {
  QStringList parts;
  for (const QString& key : value.keys()) {
    const Value& member = value[key];
    // A callback is left out together with its key. In a list it becomes "null" instead, which
    // keeps the positions of the other items.
    if (member.kind() == Value::Kind::Callback) continue;
    parts += escaped(key) + u':' + LiteralNotationSerializer::serialize(member);
  }
  return u'{' + parts.join(u',') + u'}';
}

}  // namespace

QString LiteralNotationSerializer::serialize(const Value& value) {
  switch (value.kind()) {
    case Value::Kind::Text:
      return u'"' + escaped(value.toText()) + u'"';
    case Value::Kind::Number:
      // NaN and the infinities cannot be written as number literals.
      return std::isfinite(value.toNumber()) ? value.toText() : "null";
    case Value::Kind::Flag:
      return value.toText();
    case Value::Kind::Object:
      return object(value);
    case Value::Kind::List: {
      QStringList parts;
      for (const Value& item : value.items()) parts += serialize(item);
      return u'[' + parts.join(u',') + u']';
    }
    default:
      return "null";
  }
}

}  // namespace devlib::text
