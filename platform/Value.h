#pragma once

#include <QList>
#include <QString>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <utility>
#include <variant>

#include "platform/Object.h"

namespace platform {

class Callback;

// One type for JSON, storage, notification bodies and options. Lists and objects are shared, not
// copied: all holders see a change. Objects keep the order of their keys. Reading never fails: what
// is missing reads as absent.
class Value {
 public:
  enum class Kind { Absent, Null, Flag, Number, Text, List, Object, Callback, Reference };
  using Member = std::pair<QString, Value>;

  Value() = default;
  Value(std::nullptr_t) : data_(Null{}) {}
  Value(bool flag) : data_(flag) {}
  template <class Number>
  requires(std::is_arithmetic_v<Number> && !std::is_same_v<Number, bool>) Value(Number number)
      : data_(static_cast<double>(number)) {}
  Value(const QString& text) : data_(text) {}
  Value(const char* text) : data_(QString::fromUtf8(text)) {}
  Value(const Callback& callback);
  template <class T>
  requires std::is_base_of_v<platform::Object, T> Value(const Ref<T>& object) {
    if (object)
      data_ = Ref<platform::Object>(object);
    else
      data_ = Null{};
  }
  template <class T>
  requires std::is_base_of_v<platform::Object, T> Value(T* object) : Value(Ref<T>(object)) {}
  template <class T>
  requires(!std::is_base_of_v<platform::Object, T>) Value(const T* pointer)
  = delete;

  static Value list(std::initializer_list<Value> items = {});
  static Value list(const QList<Value>& items);
  static Value object(std::initializer_list<Member> members = {});

  Kind kind() const { return static_cast<Kind>(data_.index()); }
  bool isAbsent() const { return kind() == Kind::Absent; }
  // Absent or null.
  bool isNone() const { return kind() <= Kind::Null; }
  bool isFlag() const { return kind() == Kind::Flag; }
  bool isNumber() const { return kind() == Kind::Number; }
  bool isText() const { return kind() == Kind::Text; }
  bool isList() const { return kind() == Kind::List; }
  bool isObject() const { return kind() == Kind::Object; }

  // Conversions never fail. `Value.cpp` has a table of their rules.
  std::int32_t toInt() const;
  std::uint32_t toUint() const;
  std::int64_t toInt64() const;
  double toNumber() const;
  QString toText() const;
  bool toFlag() const;
  // The text, or `fallback` when absent or null.
  QString toText(const QString& fallback) const { return isNone() ? fallback : toText(); }

  // Lists. Reading past the end gives absent. The list may change during a loop over `items()`.
  qsizetype size() const;
  const Value& at(qsizetype index) const;
  QList<Value> items() const;
  void append(const Value& item) const;
  void setAt(qsizetype index, const Value& item) const;
  void removeAt(qsizetype index) const;

  // Objects. Setting an absent value keeps the key; `remove` drops it.
  const Value& operator[](QStringView key) const;
  const Value& operator[](const char* key) const;
  // Deleted: 0 would be taken for a key. Use `at` for items.
  const Value& operator[](int index) const = delete;
  bool has(QStringView key) const;
  void set(const QString& key, const Value& value) const;
  void remove(QStringView key) const;
  QList<QString> keys() const;

  Callback toCallback() const;
  template <class T>
  Ref<T> as() const {
    const Ref<platform::Object>* object = std::get_if<Ref<platform::Object>>(&data_);
    return object ? Ref<T>(dynamic_cast<T*>(object->get())) : Ref<T>();
  }

  // Deep copy of lists and objects; references stay references.
  Value copy() const;
  // A readable text for log lines.
  QString dump() const;

  // Same kind and content; lists, objects and references by identity.
  friend bool operator==(const Value& a, const Value& b);

 private:
  struct Null {
    bool operator==(const Null&) const = default;
  };
  struct List;
  struct Members;

  std::variant<std::monostate, Null, bool, double, QString, std::shared_ptr<List>,
               std::shared_ptr<Members>, std::shared_ptr<const Callback>, Ref<platform::Object>>
      data_;
};

// Equal after conversion: 7 equals "7". For ids that servers send in either form.
bool sameLoosely(const Value& a, const Value& b);

}  // namespace platform
