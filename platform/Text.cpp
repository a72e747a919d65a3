/*
 * Converts text between plain, hashed, Base64, percent-encoded, form and HTML notations, and
 * supplies random numbers. The form functions are built on the percent-encoding ones, and plain
 * text is read out of parsed HTML. Both random functions share the generator behind `random`, so a
 * seed governs the numbers drawn after it.
 */
#include "platform/Text.h"

#include <QCryptographicHash>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QUrl>
#include <algorithm>

#include "platform/PerRun.h"
#include "platform/StyledText.h"

namespace platform {

namespace {

struct Random {
  QRandomGenerator generator = QRandomGenerator::securelySeeded();
};

Random& random() {
  static PerRun<Random> random;
  return *random;
}

}  // namespace

QString md5(const QString& text) {
  return QString::fromLatin1(
      QCryptographicHash::hash(text.toUtf8(), QCryptographicHash::Md5).toHex());
}

QString base64(const QString& text) { return QString::fromLatin1(text.toUtf8().toBase64()); }

QString encodeUriComponent(const QString& text) {
  return QString::fromLatin1(QUrl::toPercentEncoding(text, "!*'()"));
}

QString decodeUriComponent(const QString& text) { return QUrl::fromPercentEncoding(text.toUtf8()); }

QString formText(const Value& variables) {
  QStringList pairs;
  for (const QString& key : variables.keys()) {
    if (variables[key].isAbsent()) continue;
    pairs += encodeUriComponent(key) + u'=' + encodeUriComponent(variables[key].toText());
  }
  return pairs.join(u'&');
}

Value parseForm(const QString& text) {
  const Value variables = Value::object();
  for (const QString& pair : text.split(u'&', Qt::SkipEmptyParts)) {
    // Plus signs must become spaces before decoding: "a+b%2B" then gives "a b+", with the encoded
    // plus kept.
    const auto plain = [](QString part) { return decodeUriComponent(part.replace(u'+', u' ')); };
    // Only the first "=" separates: "a=1=2" sets "a" to "1=2", and a pair without "=" gets an
    // empty value.
    variables.set(plain(pair.section(u'=', 0, 0)), plain(pair.section(u'=', 1)));
  }
  return variables;
}

QString escapeHtml(const QString& text) { return text.toHtmlEscaped(); }

QString isolated(QString part) {
  static const QRegularExpression turns(QStringLiteral("[\\x{202A}-\\x{202E}\\x{2066}-\\x{2069}]"));
  // Old marks go first, as an unpaired one could end the isolate added below too early.
  part.remove(turns);
  const auto runsLeft = [](QChar letter) {
    return letter.direction() == QChar::DirR || letter.direction() == QChar::DirAL;
  };
  return std::any_of(part.begin(), part.end(), runsLeft) ? u'\u2068' + part + u'\u2069' : part;
}

QString plainText(const QString& html) {
  QStringList lines;
  for (const TextParagraph& paragraph : parseHtml(html, {})) lines += paragraph.text();
  return lines.join(u'\n');
}

double randomReal() { return random().generator.generateDouble(); }

void seedRandom(quint32 seed) { random().generator.seed(seed); }

}  // namespace platform
