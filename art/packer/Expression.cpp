/*
 * Fills the {expressions} in a text with their values. filled() cuts out each one and gives it to
 * a Parser, which computes while it reads. The parser's methods call each other from the loosest
 * binding to the tightest: choice, comparison, sum, product, power, atom. They share the position
 * at_, and each leaves it just behind what it has read. number() runs filled() and wants a single
 * number as the result.
 */
#include "Expression.h"

#include <cmath>
#include <optional>
#include <stdexcept>

namespace art {

namespace {

constexpr double kDegree = 3.14159265358979323846 / 180;

// The same number between 0 and 1 for the same seed, on every machine.
double noise(double seed) {
  // The seed is rounded to a 64th, so 0.001 gives the same number as 0. Unsigned arithmetic wraps
  // on overflow, and the last division by 2^32 keeps the result below 1.
  quint32 x = static_cast<quint32>(static_cast<qint64>(std::llround(seed * 64))) * 2654435761U + 1;
  x = (x ^ x >> 15) * 2246822519U;
  x = (x ^ x >> 13) * 3266489917U;
  return (x ^ x >> 16) / 4294967296.0;
}

// Holds only a view of the text and a reference to the scope, so both must outlive it.
class Parser {
 public:
  Parser(QStringView text, const Scope& scope) : text_(text), scope_(scope) {}

  // A single name returns its text unchanged, everything else a number.
  QString result() {
    const QString name = this->name();
    if (!name.isEmpty() && peek() != '(') {
      const QString value = valueOf(name);
      if (peek() == QChar()) return value;
    }
    // The text is more than a name, so reading starts again, now for a number.
    at_ = 0;
    const double value = choice();
    if (peek() != QChar()) fail("is not understood");
    // Rounding errors near zero count as zero: sin(180) comes out near 1e-16 and is written as 0.
    return QString::number(std::abs(value) < 1e-9 ? 0 : value, 'g', 8);
  }

 private:
  [[noreturn]] void fail(const QString& what) const {
    throw std::runtime_error(("{" + text_.toString() + "} " + what).toStdString());
  }

  QChar peek() {
    while (at_ < text_.size() && text_[at_].isSpace()) ++at_;
    return at_ < text_.size() ? text_[at_] : QChar();
  }
  bool take(QStringView sign) {
    peek();
    if (!text_.mid(at_).startsWith(sign)) return false;
    at_ += sign.size();
    return true;
  }
  QString name() {
    if (!peek().isLetter()) return {};
    const qsizetype from = at_;
    while (at_ < text_.size() && text_[at_].isLetterOrNumber()) ++at_;
    return text_.mid(from, at_ - from).toString();
  }
  QString valueOf(const QString& name) {
    if (!scope_.contains(name)) fail("uses the unknown name " + name);
    const QString value = scope_[name];
    if (!take(u"[")) return value;
    const QStringList items = value.split(' ', Qt::SkipEmptyParts);
    const int index = static_cast<int>(std::floor(choice()));
    if (!take(u"]")) fail("lacks a ]");
    if (items.isEmpty()) fail("takes an item from an empty list");
    // The index wraps at both ends: in a list of 3 items, 4 gives item 1 and -1 gives item 2,
    // counted from 0.
    return items[((index % items.size()) + items.size()) % items.size()];
  }

  double choice() {
    const double test = comparison();
    if (!take(u"?")) return test;
    // Both branches are read and computed whatever the test says, since at_ has to get past them.
    // An error in the unused one therefore throws too.
    const double yes = choice();
    if (!take(u":")) fail("lacks a :");
    const double no = choice();
    return test != 0 ? yes : no;
  }
  // A text can only be compared with a literal: {suit == 'heart'}.
  std::optional<double> textComparison() {
    const qsizetype from = at_;
    const QString word = name();
    if (!word.isEmpty() && peek() != '(') {
      const QString value = valueOf(word);
      const bool same = take(u"==");
      if ((same || take(u"!=")) && take(u"'")) {
        const qsizetype end = text_.indexOf('\'', at_);
        if (end < 0) fail("lacks a '");
        const bool equal = text_.mid(at_, end - at_) == value;
        at_ = end + 1;
        return equal == same;
      }
    }
    // This is no comparison with a literal, as in {n == 3}, so comparison() reads the same piece
    // again as numbers.
    at_ = from;
    return std::nullopt;
  }
  double comparison() {
    if (const auto result = textComparison()) return *result;
    const double left = sum();
    // The signs with two characters come first, or < would match the start of <= and leave the =
    // behind.
    if (take(u"<=")) return left <= sum();
    if (take(u">=")) return left >= sum();
    if (take(u"==")) return left == sum();
    if (take(u"!=")) return left != sum();
    if (take(u"<")) return left < sum();
    if (take(u">")) return left > sum();
    return left;
  }
  double sum() {
    double value = product();
    while (true) {
      if (take(u"+"))
        value += product();
      else if (take(u"-"))
        value -= product();
      else
        return value;
    }
  }
  double product() {
    double value = power();
    while (true) {
      if (take(u"*"))
        value *= power();
      else if (take(u"/"))
        value /= power();
      else if (take(u"%"))
        value = std::fmod(value, power());
      else
        return value;
    }
  }
  double power() {
    const double value = atom();
    // Calls itself for the exponent, so powers group from the right: 2^3^2 is 2^9, or 512.
    return take(u"^") ? std::pow(value, power()) : value;
  }
  double atom() {
    // The minus covers the whole power, so -2^2 is -4.
    if (take(u"-")) return -power();
    if (take(u"(")) return closed(choice());
    if (const QString word = name(); !word.isEmpty()) {
      if (take(u"(")) return function(word);
      bool ok = false;
      const double value = valueOf(word).toDouble(&ok);
      if (!ok) fail("needs a number in " + word);
      return value;
    }
    const qsizetype from = at_;
    while (at_ < text_.size() && (text_[at_].isDigit() || text_[at_] == '.')) ++at_;
    if (from == at_) fail("is not understood");
    return text_.mid(from, at_ - from).toDouble();
  }
  double closed(double value) {
    if (!take(u")")) fail("lacks a )");
    return value;
  }
  // The ( is already taken. The number of arguments decides which names are known, so min(1) is an
  // unknown function. Angles are in degrees: sin(30) is 0.5.
  double function(const QString& word) {
    const double a = choice();
    if (take(u",")) {
      const double b = closed(choice());
      if (word == "min") return std::min(a, b);
      if (word == "max") return std::max(a, b);
      fail("uses the unknown function " + word);
    }
    closed(0);
    if (word == "sin") return std::sin(a * kDegree);
    if (word == "cos") return std::cos(a * kDegree);
    if (word == "sqrt") return std::sqrt(a);
    if (word == "abs") return std::abs(a);
    if (word == "floor") return std::floor(a);
    if (word == "round") return std::round(a);
    if (word == "noise") return noise(a);
    fail("uses the unknown function " + word);
  }

  QStringView text_;
  const Scope& scope_;
  qsizetype at_ = 0;
};

}  // namespace

QString filled(const QString& text, const Scope& scope) {
  QString result;
  qsizetype at = 0;
  while (true) {
    const qsizetype open = text.indexOf('{', at);
    if (open < 0) return result + text.mid(at);
    const qsizetype close = text.indexOf('}', open);
    if (close < 0) throw std::runtime_error("A { is never closed in " + text.toStdString());
    result += text.mid(at, open - at);
    // Inserted text is not searched for braces again, because `at` moves on in the source text
    // only.
    result += Parser(QStringView(text).mid(open + 1, close - open - 1), scope).result();
    at = close + 1;
  }
}

double number(const QString& text, const Scope& scope) {
  // The pieces are joined before they are read as a number: 1{n} with n = 5 is 15.
  const QString value = filled(text, scope);
  bool ok = false;
  const double result = value.toDouble(&ok);
  if (!ok) throw std::runtime_error("Not a number: " + value.toStdString());
  return result;
}

}  // namespace art
