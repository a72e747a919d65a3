/*
 * Implements a value that holds one of several kinds in a variant, whose index is the kind, so the
 * enum and the variant must keep the same order. Lists and objects sit behind shared pointers: the
 * changing methods can be const because they alter the shared data, not the pointer, and `copy`
 * makes separate data. Methods called on the wrong kind do nothing or give an absent, empty or
 * default result. The integer conversions all start from `toNumber`.
 */
#include "platform/Value.h"

#include <QHash>
#include <cmath>

#include "platform/Callback.h"
#include "platform/Numbers.h"

namespace platform {

namespace {

// Lives until the program ends, so that reads which find nothing can still return a reference.
const Value& absent() {
  static const Value value;
  return value;
}

QString quoted(const QString& text) { return u'"' + text + u'"'; }

}  // namespace

struct Value::List {
  QList<Value> items;
};

// Members in their order, with an index by key once there are many.
struct Value::Members {
  // Up to 12 members are compared one by one; with 13 or more, the first search builds the index.
  static constexpr qsizetype kFew = 12;

  qsizetype find(QStringView key) const {
    if (members.size() > kFew) {
      // Empty means that the index was not built yet or was cleared by `remove`.
      if (places.isEmpty()) {
        for (qsizetype i = 0; i < members.size(); ++i) places.insert(members[i].first, i);
      }
      return places.value(key.toString(), -1);
    }
    for (qsizetype i = 0; i < members.size(); ++i) {
      if (members[i].first == key) return i;
    }
    return -1;
  }

  void set(const QString& key, const Value& value) {
    const qsizetype at = find(key);
    if (at >= 0) {
      members[at].second = value;
      return;
    }
    // `find` does not rebuild an index that has entries, so the new key must go in here. Its
    // position is the size before the append. The 13th member finds the index still empty, and the
    // next search enters all 13.
    if (!places.isEmpty()) places.insert(key, members.size());
    members.append({key, value});
  }

  void remove(QStringView key) {
    const qsizetype at = find(key);
    if (at < 0) return;
    members.removeAt(at);
    // The members behind the removed one moved down by one, so their stored positions no longer
    // hold. The next search that needs the index builds it anew.
    places.clear();
  }

  QList<Member> members;
  mutable QHash<QString, qsizetype> places;
};

Value::Value(const platform::Callback& callback)
    : data_(std::make_shared<const platform::Callback>(callback)) {}

Value Value::list(std::initializer_list<Value> items) { return list(QList<Value>(items)); }

Value Value::list(const QList<Value>& items) {
  Value value;
  value.data_ = std::make_shared<List>(List{items});
  return value;
}

Value Value::object(std::initializer_list<Member> members) {
  Value value;
  value.data_ = std::make_shared<Members>();
  // Goes through `set`, so a key given twice keeps its first place and takes the last value.
  for (const Member& member : members) value.set(member.first, member.second);
  return value;
}

// | from           | number                 | text                       | flag              |
// | absent         | not a number           | "undefined"                | false             |
// | null           | 0                      | "null"                     | false             |
// | flag           | 0 or 1                 | "true", "false"            | itself            |
// | number         | itself                 | shortest decimal           | not 0, not NaN    |
// | text           | parsed                 | itself                     | not ""            |
// | list, object   | not a number           | items by ",", "[object]"   | true              |
double Value::toNumber() const {
  switch (kind()) {
    case Kind::Null:
      return 0;
    case Kind::Flag:
      return std::get<bool>(data_) ? 1 : 0;
    case Kind::Number:
      return std::get<double>(data_);
    case Kind::Text:
      return parseNumber(std::get<QString>(data_));
    // Callbacks and references end here too, as not a number.
    default:
      return std::nan("");
  }
}

std::int32_t Value::toInt() const { return platform::toInt(toNumber()); }
std::uint32_t Value::toUint() const { return platform::toUint(toNumber()); }
std::int64_t Value::toInt64() const { return platform::toInt64(toNumber()); }

QString Value::toText() const {
  switch (kind()) {
    case Kind::Absent:
      return QStringLiteral("undefined");
    case Kind::Null:
      return QStringLiteral("null");
    case Kind::Flag:
      return std::get<bool>(data_) ? QStringLiteral("true") : QStringLiteral("false");
    case Kind::Number:
      return platform::toText(std::get<double>(data_));
    case Kind::Text:
      return std::get<QString>(data_);
    case Kind::List: {
      QStringList texts;
      // Absent and null items leave an empty place: [1, null, 2] gives "1,,2". Inner lists are not
      // marked, so [1, [2, 3]] gives "1,2,3".
      for (const Value& item : items()) texts += item.isNone() ? QString() : item.toText();
      return texts.join(u',');
    }
    case Kind::Reference:
      return "[object " + std::get<Ref<platform::Object>>(data_)->shortName() + "]";
    default:
      return QStringLiteral("[object]");
  }
}

bool Value::toFlag() const {
  switch (kind()) {
    case Kind::Absent:
    case Kind::Null:
      return false;
    case Kind::Flag:
      return std::get<bool>(data_);
    case Kind::Number:
      return std::get<double>(data_) != 0 && !std::isnan(std::get<double>(data_));
    case Kind::Text:
      return !std::get<QString>(data_).isEmpty();
    default:
      return true;
  }
}

// Returned by value, which is cheap, so that a loop over a part of a temporary stays valid.
QList<Value> Value::items() const {
  return isList() ? std::get<std::shared_ptr<List>>(data_)->items : QList<Value>();
}

// Other kinds count 0 through the empty list from `items`; a text does not give its length.
qsizetype Value::size() const {
  return isObject() ? std::get<std::shared_ptr<Members>>(data_)->members.size() : items().size();
}

// The reference points into the shared list, so a later change to the list can invalidate it. Copy
// the value to keep it.
const Value& Value::at(qsizetype index) const {
  if (!isList()) return absent();
  const QList<Value>& list = std::get<std::shared_ptr<List>>(data_)->items;
  return index >= 0 && index < list.size() ? list[index] : absent();
}

void Value::append(const Value& item) const {
  if (isList()) std::get<std::shared_ptr<List>>(data_)->items.append(item);
}

void Value::setAt(qsizetype index, const Value& item) const {
  if (!isList() || index < 0) return;
  QList<Value>& list = std::get<std::shared_ptr<List>>(data_)->items;
  // The gap fills with absent values: setting index 4 in a list of 2 makes 5 items, with 2 and 3
  // absent.
  if (index >= list.size()) list.resize(index + 1);
  list[index] = item;
}

void Value::removeAt(qsizetype index) const {
  if (isList() && index >= 0 && index < size()) {
    std::get<std::shared_ptr<List>>(data_)->items.removeAt(index);
  }
}

const Value& Value::operator[](QStringView key) const {
  if (!isObject()) return absent();
  const Members& members = *std::get<std::shared_ptr<Members>>(data_);
  const qsizetype at = members.find(key);
  // As with `at`, the reference holds only until the members change.
  return at < 0 ? absent() : members.members[at].second;
}

const Value& Value::operator[](const char* key) const { return (*this)[QString::fromUtf8(key)]; }

bool Value::has(QStringView key) const {
  return isObject() && std::get<std::shared_ptr<Members>>(data_)->find(key) >= 0;
}

void Value::set(const QString& key, const Value& value) const {
  if (isObject()) std::get<std::shared_ptr<Members>>(data_)->set(key, value);
}

void Value::remove(QStringView key) const {
  if (isObject()) std::get<std::shared_ptr<Members>>(data_)->remove(key);
}

// The keys are a separate list, so the object may change while a caller loops over them.
QList<QString> Value::keys() const {
  QList<QString> keys;
  if (!isObject()) return keys;
  for (const Member& member : std::get<std::shared_ptr<Members>>(data_)->members) {
    keys += member.first;
  }
  return keys;
}

Callback Value::toCallback() const {
  const auto* callback = std::get_if<std::shared_ptr<const platform::Callback>>(&data_);
  return callback ? **callback : platform::Callback();
}

// Recurses through lists and objects, so a list that is held in two places inside the value
// becomes two separate lists. Callbacks, like references, are not duplicated.
Value Value::copy() const {
  if (isList()) {
    Value result = list();
    for (const Value& item : items()) result.append(item.copy());
    return result;
  }
  if (isObject()) {
    Value result = object();
    for (const QString& key : keys()) result.set(key, (*this)[key].copy());
    return result;
  }
  return *this;
}

// Unlike `toText`, this quotes texts and shows what is nested, as in {a: "x", b: [1, null]}. Keys
// stay unquoted, so the result is for reading and not for parsing as JSON.
QString Value::dump() const {
  QStringList parts;
  if (isText()) return quoted(toText());
  if (isList()) {
    for (const Value& item : items()) parts += item.dump();
    return u'[' + parts.join(", ") + u']';
  }
  if (isObject()) {
    for (const QString& key : keys()) parts += key + ": " + (*this)[key].dump();
    return u'{' + parts.join(", ") + u'}';
  }
  return toText();
}

bool operator==(const Value& a, const Value& b) {
  // Each value made from a callback allocates its own shared pointer, so comparing the variants
  // would tell equal callbacks apart. They are compared by content instead.
  if (a.kind() == Value::Kind::Callback && b.kind() == Value::Kind::Callback) {
    return a.toCallback() == b.toCallback();
  }
  // Shared pointers compare by address, so two lists with the same items differ. Not a number
  // differs even from itself.
  return a.data_ == b.data_;
}

bool sameLoosely(const Value& a, const Value& b) {
  if (a.kind() == b.kind()) return a == b;
  // Absent and null equal each other but no other kind, so null is not equal to 0 although it
  // converts to 0.
  if (a.isNone() || b.isNone()) return a.isNone() && b.isNone();
  // Relies on the order of the enum: the kinds after Text compare as text, so the list [7] equals
  // the number 7. Flags, numbers and texts compare as numbers, so true equals 1.
  if (a.kind() > Value::Kind::Text || b.kind() > Value::Kind::Text) return a.toText() == b.toText();
  return a.toNumber() == b.toNumber();
}

}  // namespace platform
