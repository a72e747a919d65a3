/*
 * Holds stateless helpers that clamp numbers, convert maps and lists to text and back, drop
 * duplicates and describe objects. The text formats use bare commas and colons without escaping,
 * so keys and values that contain them do not survive a round trip.
 */
#include "kit/utils/PrimitivesTools.h"

#include <QRegularExpression>

#include "platform/Numbers.h"

namespace kit::utils {

using platform::Value;

double PrimitivesTools::constrain(double value, double min, double max) {
  // The lower limit is tested first and wins if the limits cross: 5 between 10 and 3 gives 10. A
  // value that is NaN passes through.
  if (!std::isnan(min) && value < min) return min;
  return !std::isnan(max) && value > max ? max : value;
}

int PrimitivesTools::dictionarySize(const Value& map) { return static_cast<int>(map.size()); }

void PrimitivesTools::clearDictionary(const Value& map,
                                      const std::function<void(const Value&)>& release) {
  for (const QString& key : map.keys()) {
    try {
      if (release && map[key].toFlag()) release(map[key]);
    } catch (...) {
      // The entry is removed anyway.
    }
    // Stands outside the try block so that an entry goes even when its release throws.
    map.remove(key);
  }
}

QString PrimitivesTools::stringifyDictionary(const Value& map) {
  QStringList pairs;
  for (const QString& key : map.keys()) {
    if (!key.isEmpty()) pairs += key + u':' + map[key].toText();
  }
  return pairs.join(u',');
}

Value PrimitivesTools::dictionaryFromString(const QString& text) {
  const Value map = Value::object();
  for (const QString& piece : text.split(u',')) {
    const QStringList parts = piece.split(u':');
    // The text "a:1,b" gives a the text 1 and b an empty value. Anything after a second colon is
    // dropped. Empty text yields one entry with an empty key, which stringifyDictionary leaves
    // out.
    map.set(parts[0], parts.size() > 1 ? Value(parts[1]) : Value());
  }
  return map;
}

QString PrimitivesTools::csvFromVector(const QList<int>& numbers) {
  QStringList texts;
  for (const int number : numbers) texts += QString::number(number);
  return texts.join(u',');
}

QList<int> PrimitivesTools::csvToVect(const QString& text) {
  QList<int> numbers;
  // Splitting empty text would yield one empty piece and so a list with one number.
  if (text.isEmpty()) return numbers;
  for (const QString& piece : text.split(u',')) {
    numbers += platform::toInt(platform::parseNumber(piece));
  }
  return numbers;
}

Value PrimitivesTools::RemoveArrayDuplicants(const Value& list) {
  const Value kept = Value::list();
  for (const Value& item : list.items()) {
    const QList<Value> known = kept.items();
    // Compares loosely, so values of different types can count as equal; the first of them is
    // kept, in the original order.
    const auto same = [&](const Value& other) { return platform::sameLoosely(item, other); };
    if (std::none_of(known.begin(), known.end(), same)) kept.append(item);
  }
  return kept;
}

QStringList PrimitivesTools::RemoveArrayDuplicantsAndEmptyStrings(const Value& list) {
  QStringList kept;
  for (const Value& item : list.items()) {
    const QString text = item.toText(QString());
    // Compares as text, so the number 1 and the text "1" count as duplicates.
    if (!text.isEmpty() && !kept.contains(text)) kept += text;
  }
  return kept;
}

QString PrimitivesTools::removeWhiteSpaces(const QString& text) {
  static const QRegularExpression blanks("\\s");
  return QString(text).remove(blanks);
}

QString PrimitivesTools::uintToHex(std::uint32_t number) {
  if (number > 0xffffff) return "uint.MAX_VALUE";
  return "0x" + QString::number(number, 16).rightJustified(7, u'0');
}

bool PrimitivesTools::isMouseInside(const platform::DisplayObject& object) {
  // Scales the mouse position to match the width and height. The test assumes that the content
  // starts at the object's origin, and it includes the edges.
  const double x = object.mouseX() * object.scaleX();
  const double y = object.mouseY() * object.scaleY();
  return x >= 0 && x <= object.width() && y >= 0 && y <= object.height();
}

void PrimitivesTools::printoutObjectFields(const Value& object,
                                           const std::function<void(const QString&)>& printout) {
  for (const QString& key : object.keys()) {
    // Nested fields are printed before the key that holds them. An object must not contain itself,
    // as nothing else ends the recursion.
    printoutObjectFields(object[key], printout);
    if (printout) printout("Key:'" + key + "' val:'" + object[key].toText() + "'");
  }
}

QString PrimitivesTools::stringifyObject(const Value& object, int maxValLength,
                                         const QString& paramDelim) {
  if (!object.toFlag()) return "null";
  QStringList pairs;
  for (const QString& key : object.keys()) {
    if (key.isEmpty() || key == " ") continue;
    const QString text = object[key].toText();
    // The dots come on top of the limit, so a shortened value has maxValLength + 3 characters.
    pairs += key + u':' + (text.size() > maxValLength ? text.left(maxValLength) + "..." : text);
  }
  return pairs.join(paramDelim);
}

}  // namespace kit::utils
