/*
 * Turns markup or plain text into paragraphs of spans, each span being a run of text with one
 * look. The markup reader walks the text once with a stack of looks: an opening tag pushes a
 * changed copy of the top, a closing tag drops back to an outer one, and text takes the top.
 * Breaks between paragraphs are not stored, but count as one position each when a format is later
 * laid over a range.
 */
#include "platform/StyledText.h"

#include <QHash>
#include <QRegularExpression>

#include "platform/Numbers.h"

namespace platform {

QString TextParagraph::text() const {
  QString all;
  for (const TextSpan& span : spans) all += span.text;
  return all;
}

void overlay(TextFormat& format, const TextFormat& over) {
  const auto set = [](auto& value, const auto& newer) {
    if (newer) value = newer;
  };
  set(format.font, over.font);
  set(format.size, over.size);
  set(format.colour, over.colour);
  set(format.bold, over.bold);
  set(format.align, over.align);
  set(format.leading, over.leading);
}

namespace {

// Cuts the span around a position in two, so that the second part begins there.
void cutAt(QList<TextSpan>& spans, qsizetype at) {
  // `at` shrinks to the offset within span `i`. With "abc" and "def", 4 becomes 1 in the second
  // span, which splits into "d" and "ef". A position at a span's edge, before the first or past
  // the last cuts nothing.
  for (qsizetype i = 0; i < spans.size() && at > 0; at -= spans[i++].text.size()) {
    if (at >= spans[i].text.size()) continue;
    TextSpan rest = spans[i];
    rest.text.remove(0, at);
    spans[i].text.truncate(at);
    spans.insert(i + 1, rest);
  }
}

}  // namespace

// The range includes `from` but not `to`. With paragraphs "ab" and "cd", 1 to 4 covers "b", the
// break and "c", since the second paragraph starts at 3.
void applyFormat(QList<TextParagraph>& paragraphs, const TextFormat& format, int from, int to) {
  qsizetype at = 0;
  for (TextParagraph& paragraph : paragraphs) {
    cutAt(paragraph.spans, from - at);
    cutAt(paragraph.spans, to - at);
    // Alignment belongs to whole paragraphs, so touching one is enough, even if only the break at
    // its end is in the range.
    if (format.align && at < to && at + paragraph.text().size() >= from) {
      paragraph.align = format.align;
    }
    for (TextSpan& span : paragraph.spans) {
      // After the cuts, no span straddles an end of the range, so its first position decides for
      // all of it.
      if (at >= from && at < to) overlay(span.given, format);
      at += span.text.size();
    }
    ++at;  // the break
  }
}

namespace {

// More than any text of the game needs; texts from outside may have any size.
constexpr qsizetype kMostOpenTags = 100;
constexpr qsizetype kLongestText = 100'000;

std::optional<std::uint32_t> parseColour(const QString& text) {
  bool isNumber = false;
  const uint colour = text.trimmed().remove(u'#').toUInt(&isNumber, 16);
  return isNumber ? std::optional<std::uint32_t>(colour & 0xffffff) : std::nullopt;
}

const QHash<QString, char32_t>& entityNames() {
  static const QHash<QString, char32_t> names = [] {
    QHash<QString, char32_t> made{{"amp", '&'},       {"lt", '<'},       {"gt", '>'},
                                  {"quot", '"'},      {"apos", '\''},    {"euro", 0x20ac},
                                  {"hellip", 0x2026}, {"ndash", 0x2013}, {"mdash", 0x2014},
                                  {"lsquo", 0x2018},  {"rsquo", 0x2019}, {"ldquo", 0x201c},
                                  {"rdquo", 0x201d},  {"bull", 0x2022},  {"trade", 0x2122}};
    // The characters from 160 to 255 in their order.
    const QString latin =
        "nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg "
        "plusmn sup2 sup3 acute micro para middot cedil sup1 ordm raquo frac14 frac12 frac34 "
        "iquest Agrave Aacute Acirc Atilde Auml Aring AElig Ccedil Egrave Eacute Ecirc Euml Igrave "
        "Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc Otilde Ouml times Oslash Ugrave Uacute "
        "Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml aring aelig ccedil egrave "
        "eacute ecirc euml igrave iacute icirc iuml eth ntilde ograve oacute ocirc otilde ouml "
        "divide oslash ugrave uacute ucirc uuml yacute thorn yuml";
    // The codes come from the order alone, so a name left out or moved would shift others: "copy"
    // is the tenth, thus 160 + 9 = 169.
    char32_t code = 160;
    for (const QString& name : latin.split(u' ')) made.insert(name, code++);
    return made;
  }();
  return names;
}

// The character of "amp", "#38" or "#x26", or 0 if there is none.
char32_t entity(const QString& name) {
  if (!name.startsWith(u'#')) return entityNames().value(name);
  const bool hex = name.startsWith("#x") || name.startsWith("#X");
  const uint code = name.mid(hex ? 2 : 1).toUInt(nullptr, hex ? 16 : 10);
  return code <= 0x10ffff && !QChar::isSurrogate(code) ? code : 0;
}

// Whether the text after an "&" may begin an entity; in "AT&T" and "Q&A" it does not.
bool beginsEntity(const QString& text) {
  const QList<QString> names = entityNames().keys();
  // Without the test for a lower-case letter, a final "&T" would be held back as the start of
  // "THORN".
  return text.startsWith(u'#') ||
         (!text.isEmpty() && text[0].isLower() &&
          std::any_of(names.begin(), names.end(),
                      [&](const QString& name) { return name.startsWith(text); }));
}

// Reads markup from left to right and keeps track of the open tags.
class HtmlReader {
 public:
  HtmlReader(const QString& html, const TextFormat& base) : html_(html), base_(base) {
    // The bottom entry stands for no tag and is never closed, so `open_` always has a last look.
    open_.append({QString(), TextSpan{{}, base_, {}, {}, {}}});
  }

  // Each branch moves `at_` on by at least one character, so the loop ends. Even empty text gives
  // one paragraph.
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
        readText();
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
    // The last span goes on unless a tag was opened or closed meanwhile.
    if (spans.isEmpty() || std::exchange(changed_, false)) {
      spans.append(open_.last().look);
      spans.last().text.clear();
    }
    spans.last().text += text;
  }

  void newParagraph() {
    // Copied before the list grows, since growing may move the paragraphs. An alignment thus lasts
    // until a `p` sets another.
    const std::optional<QString> align = paragraphs_.last().align;
    paragraphs_.append(TextParagraph{{}, align});
    changed_ = true;
  }

  void readBreak() {
    // "\r\n" is one break.
    if (html_[at_] == u'\r' && at_ + 1 < html_.size() && html_[at_ + 1] == u'\n') ++at_;
    ++at_;
    // If a `p` has just closed, `ended_` stays set, so text that follows begins yet another
    // paragraph and an empty one lies between, just as with `br`.
    newParagraph();
  }

  // Reads plain text up to the next possible markup. The first character is taken as it is.
  void readText() {
    // The step over the first character matters when `readTag` or `readEntity` gives up: `at_` is
    // still on the "<" or "&" and would otherwise stay there for ever.
    const qsizetype from = at_++;
    while (at_ < html_.size() && !QStringView(u"<&\r\n").contains(html_[at_])) ++at_;
    put(html_.mid(from, at_ - from));
  }

  void readTag() {
    const QChar next = at_ + 1 < html_.size() ? html_[at_ + 1] : QChar(u'/');
    if (!next.isLetter() && !QStringView(u"/!?").contains(next)) return readText();  // "3 < 4"
    const qsizetype end = html_.indexOf(u'>', at_);
    // An unfinished tag hides the rest of the text, even a lone "<" at the very end.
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
    // A match begins only at the start of a word. Otherwise, a long word would be scanned again
    // from each of its letters.
    static const QRegularExpression attribute(
        QStringLiteral(R"((?<![a-z0-9-])([a-z][a-z0-9-]*)\s*=\s*(?:"([^"]*)|'([^']*)|(\S+)))"),
        QRegularExpression::CaseInsensitiveOption);
    QHash<QString, QString> found;
    for (const QRegularExpressionMatch& match : attribute.globalMatch(text)) {
      const QString name = match.captured(1).toLower();
      // The first of two equal names wins. Only one of the three value groups can match, so
      // joining them yields that one.
      if (!found.contains(name))
        found.insert(name, match.captured(2) + match.captured(3) + match.captured(4));
    }
    return found;
  }

  void openTag(const QString& tag, const QHash<QString, QString>& given) {
    if (tag == "br") {
      if (std::exchange(ended_, false)) newParagraph();
      return newParagraph();
    }
    if (tag == "p") {
      // An empty paragraph is used rather than followed by another, so a `p` at the very start or
      // right after a `br` adds none.
      const bool fresh = paragraphs_.last().spans.isEmpty() && !ended_;
      if (!fresh) newParagraph();
      ended_ = false;
      if (given.contains("align")) paragraphs_.last().align = given["align"].toLower();
    }
    if (open_.size() > kMostOpenTags) return;
    Open next{tag, open_.last().look};
    TextSpan& look = next.look;
    if (given.contains("class")) look.classes += given["class"].split(u' ', Qt::SkipEmptyParts);
    if (tag == "b") look.given.bold = true;
    if (tag == "a") look.link = given.value("href");
    if (tag == "font") {
      if (given.contains("face")) look.given.font = given["face"];
      // The default "-" is no number, so a missing colour, like an unreadable one, leaves the
      // inherited one.
      if (const auto colour = parseColour(given.value("color", "-"))) look.given.colour = colour;
      const double size = parseLeadingNumber(given.value("size"));
      if (size > 0) look.given.size = size;
    }
    open_.append(next);
    changed_ = true;
  }

  void closeTag(const QString& tag) {
    // Tags opened inside the one that closes go with it: if `font` was opened within `b`, closing
    // `b` ends both. A tag that is not open changes no look.
    for (qsizetype i = open_.size(); i-- > 1;) {
      if (open_[i].tag != tag) continue;
      open_.resize(i);
      changed_ = true;
      break;
    }
    if (tag == "p") ended_ = true;
  }

  void readEntity() {
    qsizetype end = at_ + 1;
    while (end < html_.size() && (html_[end].isLetterOrNumber() || html_[end] == u'#')) ++end;
    const QString name = html_.mid(at_ + 1, end - at_ - 1);
    if (end == html_.size() && beginsEntity(name)) {
      // The rest is still to come, as when a text appears letter by letter.
      at_ = end;
      return;
    }
    const char32_t character = end < html_.size() && html_[end] == u';' ? entity(name) : 0;
    if (!character) return readText();
    at_ = end + 1;
    put(QString::fromUcs4(&character, 1));
  }

  const QString html_;
  // Only a reference: the caller's format must live until `read` returns. `html_` is a copy, as
  // `parseHtml` passes a temporary.
  const TextFormat& base_;
  qsizetype at_ = 0;
  QList<Open> open_;
  QList<TextParagraph> paragraphs_;
  bool changed_ = true;
  // Whether a paragraph was closed. The next one begins only when more text follows.
  bool ended_ = false;
};

}  // namespace

QList<TextParagraph> parseHtml(const QString& html, const TextFormat& base) {
  return HtmlReader(html.left(kLongestText), base).read();
}

QList<TextParagraph> parsePlain(const QString& text, const TextFormat& base) {
  QString lines = text.left(kLongestText);
  // The pair goes first, or "\r\n" would count as two breaks. An empty line becomes a paragraph
  // without spans, so "a\n\nb" gives three paragraphs.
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
