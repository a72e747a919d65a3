#include "platform/StyledText.h"

#include <QHash>

#include "platform/Numbers.h"

namespace platform {

QString TextParagraph::text() const {
  QString all;
  for (const TextSpan& span : spans) all += span.text;
  return all;
}

namespace {

std::optional<std::uint32_t> parseColour(const QString& text) {
  bool isNumber = false;
  const uint colour = text.trimmed().remove(u'#').toUInt(&isNumber, 16);
  return isNumber ? std::optional<std::uint32_t>(colour & 0xffffff) : std::nullopt;
}

// Reads markup from left to right and keeps what the open tags say.
class HtmlReader {
 public:
  HtmlReader(const QString& html, const TextFormat& base) : html_(html), base_(base) {
    open_.append({QString(), TextSpan{{}, base_, {}, {}, {}}});
  }

  QList<TextParagraph> read() {
    paragraphs_.append(TextParagraph());
    while (at_ < html_.size()) {
      const QChar character = html_[at_];
      if (character == u'<')
        readTag();
      else if (character == u'&')
        readEntity();
      else if (character == u'\n' || character == u'\r')
        readBreak();
      else
        put(html_.mid(at_++, 1));
    }
    return paragraphs_;
  }

 private:
  struct Open {
    QString tag;
    TextSpan look;
  };

  void put(const QString& text) {
    if (std::exchange(ended_, false)) newParagraph();
    QList<TextSpan>& spans = paragraphs_.last().spans;
    // The same tags are open as for the span before: it goes on.
    if (spans.isEmpty() || std::exchange(changed_, false)) {
      spans.append(open_.last().look);
      spans.last().text.clear();
    }
    spans.last().text += text;
  }

  void newParagraph() {
    const std::optional<QString> align = paragraphs_.last().align;
    paragraphs_.append(TextParagraph{{}, align});
    changed_ = true;
  }

  void readBreak() {
    // "\r\n" is one break.
    if (html_[at_] == u'\r' && at_ + 1 < html_.size() && html_[at_ + 1] == u'\n') ++at_;
    ++at_;
    newParagraph();
  }

  void readTag() {
    const qsizetype end = html_.indexOf(u'>', at_);
    if (end < 0) {
      at_ = html_.size();
      return;
    }
    QString body = html_.mid(at_ + 1, end - at_ - 1).trimmed();
    at_ = end + 1;
    const bool closes = body.startsWith(u'/');
    if (closes) body.remove(0, 1);
    if (body.endsWith(u'/')) body.chop(1);
    qsizetype length = 0;
    while (length < body.size() && body[length].isLetterOrNumber()) ++length;
    const QString tag = body.left(length).toLower();
    if (closes)
      closeTag(tag);
    else
      openTag(tag, attributes(body.mid(length)));
  }

  static QHash<QString, QString> attributes(const QString& text) {
    QHash<QString, QString> found;
    qsizetype at = 0;
    while (at < text.size()) {
      while (at < text.size() && !text[at].isLetter()) ++at;
      const qsizetype name = at;
      while (at < text.size() && (text[at].isLetterOrNumber() || text[at] == u'-')) ++at;
      const QString key = text.mid(name, at - name).toLower();
      while (at < text.size() && text[at].isSpace()) ++at;
      if (at >= text.size() || text[at] != u'=') continue;
      ++at;
      while (at < text.size() && text[at].isSpace()) ++at;
      if (at >= text.size()) break;
      const QChar quote = text[at];
      const bool quoted = quote == u'"' || quote == u'\'';
      const qsizetype from = quoted ? at + 1 : at;
      qsizetype to = from;
      while (to < text.size() && (quoted ? text[to] != quote : !text[to].isSpace())) ++to;
      if (!found.contains(key)) found.insert(key, text.mid(from, to - from));
      at = to + 1;
    }
    return found;
  }

  void openTag(const QString& tag, const QHash<QString, QString>& given) {
    if (tag == "br") {
      if (std::exchange(ended_, false)) newParagraph();
      return newParagraph();
    }
    if (tag == "p") {
      const bool fresh = paragraphs_.last().spans.isEmpty() && !ended_;
      if (!fresh) newParagraph();
      ended_ = false;
      if (given.contains("align")) paragraphs_.last().align = given["align"].toLower();
    }
    Open next{tag, open_.last().look};
    TextSpan& look = next.look;
    if (given.contains("class")) look.classes += given["class"].split(u' ', Qt::SkipEmptyParts);
    if (tag == "b") look.given.bold = true;
    if (tag == "a") look.link = given.value("href");
    if (tag == "font") {
      if (given.contains("face")) look.given.font = given["face"];
      if (const auto colour = parseColour(given.value("color", "-"))) look.given.colour = colour;
      const double size = parseLeadingNumber(given.value("size"));
      if (size > 0) look.given.size = size;
    }
    open_.append(next);
    changed_ = true;
  }

  void closeTag(const QString& tag) {
    for (qsizetype i = open_.size(); i-- > 1;) {
      if (open_[i].tag != tag) continue;
      open_.resize(i);
      changed_ = true;
      break;
    }
    if (tag == "p") ended_ = true;
  }

  void readEntity() {
    static const QHash<QString, QString> names{
        {"amp", "&"},   {"lt", "<"},     {"gt", ">"},
        {"quot", "\""}, {"apos", "'"},   {"nbsp", QString(QChar(0xa0))},
        {"copy", "©"},  {"hellip", "…"}, {"euro", "€"}};
    qsizetype end = at_ + 1;
    while (end < html_.size() && (html_[end].isLetterOrNumber() || html_[end] == u'#')) ++end;
    const QString name = html_.mid(at_ + 1, end - at_ - 1);
    if (end >= html_.size()) {
      // The rest is still to come: a typewriter has reached the middle of the entity.
      at_ = name.isEmpty() ? at_ : end;
      if (name.isEmpty()) put(html_.mid(at_++, 1));
      return;
    }
    if (html_[end] == u';') {
      bool isNumber = false;
      const bool hex = name.startsWith("#x") || name.startsWith("#X");
      const uint code =
          name.startsWith(u'#') ? name.mid(hex ? 2 : 1).toUInt(&isNumber, hex ? 16 : 10) : 0;
      if (isNumber && code > 0 && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff)) {
        at_ = end + 1;
        const char32_t point = code;
        return put(QString::fromUcs4(&point, 1));
      }
      if (names.contains(name)) {
        at_ = end + 1;
        return put(names[name]);
      }
    }
    put(html_.mid(at_++, 1));
  }

  const QString& html_;
  const TextFormat& base_;
  qsizetype at_ = 0;
  QList<Open> open_;
  QList<TextParagraph> paragraphs_;
  bool changed_ = true;
  // A paragraph was closed; the next text begins a new one, the end of the text does not.
  bool ended_ = false;
};

}  // namespace

QList<TextParagraph> parseHtml(const QString& html, const TextFormat& base) {
  return HtmlReader(html, base).read();
}

QList<TextParagraph> parsePlain(const QString& text, const TextFormat& base) {
  QString lines = text;
  lines.replace("\r\n", "\n").replace(u'\r', u'\n');
  QList<TextParagraph> paragraphs;
  for (const QString& line : lines.split(u'\n')) {
    TextParagraph paragraph;
    if (!line.isEmpty()) paragraph.spans.append(TextSpan{line, base, {}, {}, {}});
    paragraphs.append(paragraph);
  }
  return paragraphs;
}

}  // namespace platform
