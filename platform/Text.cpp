#include "platform/Text.h"

#include <QCryptographicHash>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QUrl>

#include "platform/PerRun.h"
#include "platform/StyledText.h"

namespace platform {

namespace {

bool isPlain(QChar character, QStringView others) {
  const ushort code = character.unicode();
  return (code >= 'a' && code <= 'z') || (code >= 'A' && code <= 'Z') ||
         (code >= '0' && code <= '9') || others.contains(character);
}

QString hex(int number, int digits) {
  return QString::number(number, 16).toUpper().rightJustified(digits, u'0');
}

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

QString fromBase64(const QString& text) {
  return QString::fromUtf8(QByteArray::fromBase64(text.toLatin1()));
}

QString escape(const QString& text) {
  QString out;
  for (const QChar character : text) {
    const ushort code = character.unicode();
    if (isPlain(character, u"@*_+-./"))
      out += character;
    else if (code < 256)
      out += u'%' + hex(code, 2);
    else
      out += "%u" + hex(code, 4);
  }
  return out;
}

QString unescape(const QString& text) {
  static const QRegularExpression code("%u([0-9a-fA-F]{4})|%([0-9a-fA-F]{2})");
  QString out;
  qsizetype from = 0;
  QRegularExpressionMatchIterator codes = code.globalMatch(text);
  while (codes.hasNext()) {
    const QRegularExpressionMatch found = codes.next();
    out += QStringView(text).mid(from, found.capturedStart() - from);
    out += QChar((found.capturedView(1).isEmpty() ? found.capturedView(2) : found.capturedView(1))
                     .toUShort(nullptr, 16));
    from = found.capturedEnd();
  }
  return out += QStringView(text).mid(from);
}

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
    const auto plain = [](QString part) { return decodeUriComponent(part.replace(u'+', u' ')); };
    variables.set(plain(pair.section(u'=', 0, 0)), plain(pair.section(u'=', 1)));
  }
  return variables;
}

QString escapeHtml(const QString& text) { return text.toHtmlEscaped(); }

QString plainText(const QString& html) {
  QStringList lines;
  for (const TextParagraph& paragraph : parseHtml(html, {})) lines += paragraph.text();
  return lines.join(u'\r');
}

double randomReal() { return random().generator.generateDouble(); }

void seedRandom(quint32 seed) { random().generator.seed(seed); }

}  // namespace platform
