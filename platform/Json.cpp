/*
 * Turns JSON text into a tree of `Value`s and back. For reading, the library's parser calls a
 * builder, which keeps a stack of the containers still open and puts each value into the innermost
 * one. A text that fails is repaired and parsed once more before an `Error` is thrown. Writing
 * walks the tree recursively and appends to a single string. Both directions limit the nesting, as
 * both would otherwise be open to endless or very deep input.
 */
#include "platform/Json.h"

#include <QFile>
#include <QRegularExpression>
#include <cmath>
#include <nlohmann/json.hpp>

#include "platform/Error.h"
#include "platform/Numbers.h"

namespace platform::json {

namespace {

// More than any message of ours needs. Deeper nesting could overflow the stack.
constexpr qsizetype kDeepest = 200;
const char* const kTooDeep = "JSON is nested too deeply";

// Builds our values while the text is read, so that keys keep their order.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Value result;
  QString error;

  // False when a handler has returned false or the text is malformed; `error` then tells why, and
  // `result` may be half filled.
  bool read(const QByteArray& utf8) {
    return nlohmann::json::sax_parse(utf8.begin(), utf8.end(), this);
  }

  bool null() override { return put(nullptr); }
  bool boolean(bool flag) override { return put(flag); }
  bool number_integer(number_integer_t number) override { return put(number); }
  bool number_unsigned(number_unsigned_t number) override { return put(number); }
  // The library's own result lacks the fraction if the system's decimal point has two bytes. The
  // literal contains the first of them.
  bool number_float(number_float_t, const string_t& literal) override {
    QByteArray number = QByteArray::fromStdString(literal);
    const std::size_t point = literal.find_first_not_of("+-0123456789Ee");
    if (point != string_t::npos) number[static_cast<qsizetype>(point)] = '.';
    return put(number.toDouble());
  }
  bool string(string_t& text) override { return put(QString::fromStdString(text)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(std::size_t) override { return open(Value::object()); }
  bool key(string_t& text) override {
    key_ = QString::fromStdString(text);
    return true;
  }
  bool end_object() override { return close(); }
  bool start_array(std::size_t) override { return open(Value::list()); }
  bool end_array() override { return close(); }
  bool parse_error(std::size_t, const std::string&,
                   const nlohmann::detail::exception& problem) override {
    // Cuts off the prefix "[json.exception.parse_error.101]".
    error = "No JSON: " + QString::fromUtf8(problem.what()).section(u']', 1).trimmed();
    return false;
  }

 private:
  // A value outside all containers is the whole result; in an object it goes under the key read
  // last.
  bool put(const Value& value) {
    if (open_.isEmpty())
      result = value;
    else if (open_.last().second.isList())
      open_.last().second.append(value);
    else
      open_.last().second.set(key_, value);
    return true;
  }
  bool open(const Value& value) {
    // 200 containers may be open at once; the 201st stops the parser.
    if (open_.size() >= kDeepest) {
      error = kTooDeep;
      return false;
    }
    // The container goes into its parent while still empty, and its content is added later through
    // the copy on the stack. This relies on copies of a container sharing their content.
    put(value);
    open_.append({key_, value});
    return true;
  }
  bool close() {
    open_.removeLast();
    return true;
  }

  QList<std::pair<QString, Value>> open_;
  // Needs no restoring when a nested object closes, because the parser reports a key before each
  // member's value.
  QString key_;
};

// Servers may cut texts in the middle of a character. The half that is left, in UTF-8 or as half of
// an escaped surrogate pair, becomes U+FFFD.
QByteArray withWholeSigns(const QByteArray& utf8) {
  // The alternatives are tried in order: a complete pair is skipped, a lone half is captured, and
  // any other escape is skipped. The last one matters for an escaped backslash followed by
  // "ud83d", which is plain text and no surrogate.
  static const QRegularExpression escape(
      R"(\\(?:u[Dd][89ABab]\w\w\\u[Dd][C-Fc-f]\w\w|(u[Dd][89A-Fa-f]\w\w)|.))");
  // This conversion already replaces broken UTF-8 by U+FFFD; the loop below deals with the
  // escapes.
  const QString text = QString::fromUtf8(utf8);
  QString whole;
  qsizetype done = 0;
  for (auto found = escape.globalMatch(text); found.hasNext();) {
    const QRegularExpressionMatch match = found.next();
    if (!match.hasCaptured(1)) continue;
    // The capture starts after the backslash, which is therefore copied and goes on to introduce
    // "uFFFD".
    whole += QStringView(text).mid(done, match.capturedStart(1) - done);
    whole += u"uFFFD";
    done = match.capturedEnd(1);
  }
  whole += QStringView(text).mid(done);
  return whole.toUtf8();
}

void writeText(QString& out, const QString& text) {
  out += u'"';
  for (const QChar character : text) {
    switch (character.unicode()) {
      case u'"':
        out += "\\\"";
        break;
      case u'\\':
        out += "\\\\";
        break;
      case u'\n':
        out += "\\n";
        break;
      case u'\r':
        out += "\\r";
        break;
      case u'\t':
        out += "\\t";
        break;
      default:
        if (character.unicode() < 0x20) {
          out += "\\u" + QString::number(character.unicode(), 16).rightJustified(4, u'0');
        } else {
          out += character;
        }
    }
  }
  out += u'"';
}

void write(QString& out, const Value& value, int depth) {
  // A value that contains itself would never end.
  if (depth > kDeepest) throw Error(kTooDeep);
  // Stays empty until something has been written, so no comma appears in front even if the first
  // members of an object are skipped.
  const char* between = "";
  switch (value.kind()) {
    case Value::Kind::Flag:
      out += value.toText();
      break;
    case Value::Kind::Number:
      // JSON has no notation for NaN and the infinities.
      out += std::isfinite(value.toNumber()) ? value.toText() : "null";
      break;
    case Value::Kind::Text:
      writeText(out, value.toText());
      break;
    case Value::Kind::List:
      out += u'[';
      // Unlike absent members of an object, no item is skipped, so the later ones keep their
      // index.
      for (const Value& item : value.items()) {
        out += between;
        write(out, item, depth + 1);
        between = ",";
      }
      out += u']';
      break;
    case Value::Kind::Object:
      out += u'{';
      for (const QString& key : value.keys()) {
        const Value& member = value[key];
        if (member.isAbsent()) continue;
        out += between;
        writeText(out, key);
        out += u':';
        write(out, member, depth + 1);
        between = ",";
      }
      out += u'}';
      break;
    default:
      out += "null";
  }
}

}  // namespace

Value parse(const QByteArray& utf8) {
  Builder builder;
  if (builder.read(utf8)) return builder.result;
  // Only a text that has failed is repaired, so valid ones are read unchanged. The new builder
  // starts empty, and a position in its error counts within the repaired text.
  Builder lenient;
  if (lenient.read(withWholeSigns(utf8))) return lenient.result;
  throw Error(lenient.error);
}

Value parse(const QString& text) { return parse(text.toUtf8()); }

Value read(const QString& path) {
  QFile file(path);
  // An empty file does open, and then throws as malformed instead of reading as absent.
  if (!file.open(QIODevice::ReadOnly)) return {};
  try {
    return parse(file.readAll());
  } catch (const Error& error) {
    throw Error(path + ": " + error.message());
  }
}

QString write(const Value& value) {
  QString out;
  write(out, value, 0);
  return out;
}

}  // namespace platform::json
