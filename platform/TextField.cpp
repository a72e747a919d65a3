#include "platform/TextField.h"

#include <QPainter>
#include <QTextLayout>
#include <cmath>

#include "platform/FontFaces.h"
#include "platform/InputEvents.h"
#include "platform/Runtime.h"
#include "platform/Stage.h"
#include "platform/StyledText.h"
#include "platform/Text.h"

namespace platform {

namespace {

constexpr double kStandardSize = 12;
constexpr double kStandardSide = 100;
const QString kLeft = QStringLiteral("left");
const QString kNone = QStringLiteral("none");

template <class T>
void overlay(std::optional<T>& value, const std::optional<T>& over) {
  if (over) value = over;
}

void overlay(TextFormat& format, const TextFormat& over) {
  overlay(format.font, over.font);
  overlay(format.size, over.size);
  overlay(format.colour, over.colour);
  overlay(format.bold, over.bold);
  overlay(format.align, over.align);
  overlay(format.leading, over.leading);
}

struct Line {
  std::size_t paragraph;
  int index;  // of the paragraph's layout
  double y;
  double height;
  double width;
};

// What a field's lines look like: made at the first question after a change.
struct Lines {
  std::vector<std::unique_ptr<QTextLayout>> layouts;
  std::vector<Line> lines;
  double width = 0;
  double height = 0;
};

}  // namespace

struct TextField::Layout {
  QList<TextParagraph> paragraphs{TextParagraph()};
  // As it was written, while nothing else has changed the text.
  std::optional<QString> html;
  TextFormat defaultFormat;
  Ref<StyleSheet> styleSheet;
  bool embedded = false;
  bool multiline = false;
  bool wordWrap = false;
  bool selectable = true;
  bool input = false;
  bool password = false;
  QString autoSize = kNone;
  QString antiAlias, gridFit;
  double thickness = 0;
  double sharpness = 0;
  bool hasBorder = false;
  std::uint32_t borderColour = 0;
  bool hasBackground = false;
  std::uint32_t backgroundColour = 0xffffff;
  double width = kStandardSide;
  double height = kStandardSide;
  int scrollV = 1;
  int from = 0;
  int to = 0;
  int maxChars = 0;
  QString restrict;
  std::unique_ptr<Lines> lines;

  // The class decides a text's font; size comes from the default format when that has one; a colour
  // from the innermost class that sets one.
  TextFormat resolve(const TextSpan& span) const {
    TextFormat look = span.base;
    const bool ownSize = look.size.value_or(0) > 0;
    for (const QString& name : span.classes) {
      if (!styleSheet) break;
      TextFormat style = styleSheet->style(name);
      if (ownSize) style.size.reset();
      overlay(look, style);
    }
    overlay(look, span.given);
    return look;
  }

  QString alignOf(const TextParagraph& paragraph) const {
    if (paragraph.align) return *paragraph.align;
    if (paragraph.spans.isEmpty()) return defaultFormat.align.value_or(kLeft);
    return resolve(paragraph.spans.first()).align.value_or(kLeft);
  }

  std::unique_ptr<QTextLayout> layOut(const TextParagraph& paragraph, double& leading) const {
    QString text;
    QList<QTextLayout::FormatRange> formats;
    QFont first;
    leading = 0;
    for (const TextSpan& span : paragraph.spans) {
      const TextFormat look = resolve(span);
      const double size = look.size.value_or(0) > 0 ? *look.size : kStandardSize;
      const std::optional<QFont> font =
          fonts::face(look.font.value_or(QString()), size, embedded, look.bold.value_or(false));
      leading = std::max(leading, look.leading.value_or(0));
      if (look.leading && *look.leading < 0) leading = *look.leading;
      if (!font) continue;
      if (text.isEmpty()) first = *font;
      QTextCharFormat format;
      format.setFont(*font);
      format.setForeground(QColor::fromRgb(look.colour.value_or(0)));
      const QString shown = password ? QString(span.text.size(), u'•') : span.text;
      formats.append({static_cast<int>(text.size()), static_cast<int>(shown.size()), format});
      text += shown;
    }
    if (text.isEmpty()) {
      const double size = defaultFormat.size.value_or(0) > 0 ? *defaultFormat.size : kStandardSize;
      const auto font = fonts::face(defaultFormat.font.value_or(QString()), size, embedded, false);
      if (font) first = *font;
      leading = defaultFormat.leading.value_or(0);
    }
    auto layout = std::make_unique<QTextLayout>(text, first);
    layout->setFormats(formats);
    QTextOption option;
    option.setWrapMode(wordWrap ? QTextOption::WrapAtWordBoundaryOrAnywhere : QTextOption::NoWrap);
    layout->setTextOption(option);
    return layout;
  }

  Lines& laidOut() {
    if (lines) return *lines;
    lines = std::make_unique<Lines>();
    for (const TextParagraph& paragraph : paragraphs) {
      double leading = 0;
      std::unique_ptr<QTextLayout> layout = layOut(paragraph, leading);
      layout->beginLayout();
      for (QTextLine line = layout->createLine(); line.isValid(); line = layout->createLine()) {
        line.setLineWidth(wordWrap ? std::max(width, 1.0) : 1e6);
        lines->lines.push_back({lines->layouts.size(), line.lineNumber(), lines->height,
                                line.height() + leading, line.naturalTextWidth()});
        lines->height += line.height() + leading;
        lines->width = std::max(lines->width, line.naturalTextWidth());
      }
      layout->endLayout();
      lines->layouts.push_back(std::move(layout));
    }
    return *lines;
  }

  // Where a line begins, by its paragraph's alignment.
  double leftOf(const Line& line) const {
    const QString align = alignOf(paragraphs[static_cast<qsizetype>(line.paragraph)]);
    const double room = std::max(width - line.width, 0.0);
    return align == "center" ? room / 2 : align == "right" ? room : 0;
  }

  QString text() const {
    QStringList texts;
    for (const TextParagraph& paragraph : paragraphs) texts += paragraph.text();
    return texts.join(u'\r');
  }
};

TextField::TextField() : layout_(std::make_unique<Layout>()) {}
TextField::~TextField() = default;

// Everything that changes what the lines look like comes here.
void TextField::relayout() {
  Layout& field = *layout_;
  field.lines.reset();
  if (field.autoSize != kNone) {
    const Lines& lines = field.laidOut();
    const double before = field.width;
    if (!field.wordWrap) field.width = std::ceil(lines.width);
    field.height = std::ceil(lines.height);
    const double grown = field.width - before;
    if (field.autoSize == "right") DisplayObject::setX(DisplayObject::x() - grown);
    if (field.autoSize == "center") DisplayObject::setX(DisplayObject::x() - grown / 2);
  }
  invalidateBounds();
  setScrollV(field.scrollV);
}

QString TextField::text() const { return layout_->text(); }

void TextField::setText(const QString& text) {
  layout_->html.reset();
  layout_->paragraphs = parsePlain(text, layout_->defaultFormat);
  relayout();
}

void TextField::appendText(const QString& text) {
  QList<TextParagraph> more = parsePlain(text, layout_->defaultFormat);
  layout_->html.reset();
  layout_->paragraphs.last().spans += more.takeFirst().spans;
  layout_->paragraphs += more;
  relayout();
}

QString TextField::htmlText() const {
  if (layout_->html) return *layout_->html;
  return escapeHtml(text()).replace(u'\r', "<br>");
}

void TextField::setHtmlText(const QString& html) {
  layout_->html = html;
  layout_->paragraphs = parseHtml(html, layout_->defaultFormat);
  relayout();
}

const TextFormat& TextField::defaultFormat() const { return layout_->defaultFormat; }

void TextField::setDefaultFormat(const TextFormat& format) {
  overlay(layout_->defaultFormat, format);
  if (text().isEmpty()) relayout();
}

void TextField::applyFormat(const TextFormat& format, int from, int to) {
  const int end = to < 0 ? (from < 0 ? static_cast<int>(text().size()) : from + 1) : to;
  const int begin = std::max(from, 0);
  int at = 0;
  for (TextParagraph& paragraph : layout_->paragraphs) {
    QList<TextSpan> spans;
    for (const TextSpan& span : paragraph.spans) {
      const int length = static_cast<int>(span.text.size());
      const int first = std::clamp(begin - at, 0, length);
      const int last = std::clamp(end - at, first, length);
      const std::pair<int, int> pieces[] = {{0, first}, {first, last}, {last, length}};
      for (std::size_t i = 0; i < 3; ++i) {
        if (pieces[i].first == pieces[i].second) continue;
        TextSpan piece = span;
        piece.text = span.text.mid(pieces[i].first, pieces[i].second - pieces[i].first);
        if (i == 1) overlay(piece.given, format);
        spans += piece;
      }
      at += length;
    }
    if (format.align) paragraph.align = format.align;
    paragraph.spans = spans;
    ++at;  // the break
  }
  relayout();
}

const Ref<StyleSheet>& TextField::styleSheet() const { return layout_->styleSheet; }

void TextField::setStyleSheet(const Ref<StyleSheet>& sheet) {
  if (layout_->styleSheet == sheet) return;
  if (layout_->styleSheet) {
    layout_->styleSheet->removeEventListener("change", callback(this, &TextField::relayout));
  }
  layout_->styleSheet = sheet;
  if (sheet) sheet->addEventListener("change", callback(this, &TextField::relayout));
  relayout();
}

bool TextField::embeddedFonts() const { return layout_->embedded; }
void TextField::setEmbeddedFonts(bool embedded) {
  if (std::exchange(layout_->embedded, embedded) != embedded) relayout();
}
bool TextField::multiline() const { return layout_->multiline; }
void TextField::setMultiline(bool multiline) { layout_->multiline = multiline; }
bool TextField::wordWrap() const { return layout_->wordWrap; }
void TextField::setWordWrap(bool wrap) {
  if (std::exchange(layout_->wordWrap, wrap) != wrap) relayout();
}
QString TextField::autoSize() const { return layout_->autoSize; }
void TextField::setAutoSize(const QString& side) {
  layout_->autoSize = side.isEmpty() ? kNone : side;
  relayout();
}
bool TextField::selectable() const { return layout_->selectable; }
void TextField::setSelectable(bool selectable) { layout_->selectable = selectable; }
QString TextField::antiAlias() const { return layout_->antiAlias; }
void TextField::setAntiAlias(const QString& word) { layout_->antiAlias = word; }
QString TextField::gridFit() const { return layout_->gridFit; }
void TextField::setGridFit(const QString& word) { layout_->gridFit = word; }
double TextField::thickness() const { return layout_->thickness; }
void TextField::setThickness(double thickness) { layout_->thickness = thickness; }
double TextField::sharpness() const { return layout_->sharpness; }
void TextField::setSharpness(double sharpness) { layout_->sharpness = sharpness; }
bool TextField::border() const { return layout_->hasBorder; }
void TextField::setBorder(bool border, std::uint32_t colour) {
  layout_->hasBorder = border;
  layout_->borderColour = colour;
  invalidatePicture();
}
bool TextField::background() const { return layout_->hasBackground; }
void TextField::setBackground(bool background, std::uint32_t colour) {
  layout_->hasBackground = background;
  layout_->backgroundColour = colour;
  invalidatePicture();
}

double TextField::textWidth() const { return layout_->laidOut().width; }
double TextField::textHeight() const { return layout_->laidOut().height; }
int TextField::lineCount() const { return static_cast<int>(layout_->laidOut().lines.size()); }
int TextField::scrollV() const { return layout_->scrollV; }

void TextField::setScrollV(int line) {
  const int held = std::clamp(line, 1, maxScrollV());
  if (std::exchange(layout_->scrollV, held) == held) return;
  invalidatePicture();
  dispatchEvent("scroll");
}

int TextField::maxScrollV() const {
  const std::vector<Line>& lines = layout_->laidOut().lines;
  double room = layout_->height + 0.5;
  std::size_t first = lines.size();
  while (first > 0 && lines[first - 1].height <= room) room -= lines[--first].height;
  return std::clamp(static_cast<int>(first) + 1, 1,
                    std::max<int>(static_cast<int>(lines.size()), 1));
}

double TextField::width() const { return layout_->width * scaleX(); }
double TextField::height() const { return layout_->height * scaleY(); }
void TextField::setWidth(double width) {
  if (std::isnan(width) || layout_->width == width) return;
  layout_->width = std::max(width, 0.0);
  if (layout_->wordWrap)
    relayout();
  else
    invalidateBounds();
}
void TextField::setHeight(double height) {
  if (std::isnan(height) || layout_->height == height) return;
  layout_->height = std::max(height, 0.0);
  invalidateBounds();
  setScrollV(layout_->scrollV);
}

QRectF TextField::contentBounds() const { return {0, 0, layout_->width, layout_->height}; }

QRectF TextField::paintedBounds() const {
  const Lines& lines = layout_->laidOut();
  double left = 0;
  double right = layout_->width;
  for (const Line& line : lines.lines) {
    left = std::min(left, layout_->leftOf(line));
    right = std::max(right, layout_->leftOf(line) + line.width);
  }
  // Slanted and accented letters reach a little past their lines.
  return QRectF(left - 4, -4, right - left + 8, std::max(layout_->height, lines.height) + 8);
}

void TextField::paint(QPainter& painter) const {
  Layout& field = *layout_;
  const QRectF box = contentBounds();
  if (field.hasBackground) painter.fillRect(box, QColor::fromRgb(field.backgroundColour));
  if (field.hasBorder) {
    painter.setPen(QColor::fromRgb(field.borderColour));
    painter.drawRect(box.adjusted(0, 0, -1, -1));
  }
  Lines& lines = field.laidOut();
  const std::size_t first = static_cast<std::size_t>(field.scrollV - 1);
  painter.setRenderHint(QPainter::TextAntialiasing);
  for (std::size_t i = first; i < lines.lines.size(); ++i) {
    const Line& line = lines.lines[i];
    const double top = line.y - lines.lines[first].y;
    // A line that is mostly outside belongs to the next page.
    if (i > first && top + line.height / 2 > field.height) break;
    const QTextLine shown = lines.layouts[line.paragraph]->lineAt(line.index);
    shown.draw(&painter, QPointF(field.leftOf(line) - shown.x(), top - shown.y()));
  }
  if (field.input && stage() && stage()->focus() == this) paintCaret(painter);
}

void TextField::paintCaret(QPainter& painter) const {
  int at = layout_->to;
  const Lines& lines = layout_->laidOut();
  for (const Line& line : lines.lines) {
    const QTextLine shown = lines.layouts[line.paragraph]->lineAt(line.index);
    const bool last = line.index + 1 == lines.layouts[line.paragraph]->lineCount();
    if (at > shown.textLength()) {
      at -= shown.textLength() + (last ? 1 : 0);
      continue;
    }
    const double x = layout_->leftOf(line) + shown.cursorToX(shown.textStart() + at);
    painter.fillRect(QRectF(x, line.y, 1.5, line.height),
                     QColor::fromRgb(layout_->defaultFormat.colour.value_or(0)));
    return;
  }
}

DisplayObject* TextField::hit(const QPointF& point) {
  return takesPointer() && contentBounds().contains(point) ? this : nullptr;
}

void TextField::followLink(const QPointF& point) {
  const Lines& lines = layout_->laidOut();
  for (const Line& line : lines.lines) {
    const double top = line.y - lines.lines[static_cast<std::size_t>(layout_->scrollV - 1)].y;
    const double left = layout_->leftOf(line);
    if (point.y() < top || point.y() >= top + line.height) continue;
    if (point.x() < left || point.x() > left + line.width) return;
    const QTextLine shown = lines.layouts[line.paragraph]->lineAt(line.index);
    int at = shown.xToCursor(point.x() - left, QTextLine::CursorOnCharacter);
    for (const TextSpan& span : layout_->paragraphs[static_cast<qsizetype>(line.paragraph)].spans) {
      if (at < span.text.size()) {
        if (!span.link.isEmpty()) Runtime::current().services().native->openAddress(span.link);
        return;
      }
      at -= static_cast<int>(span.text.size());
    }
    return;
  }
}

// Typing.

bool TextField::input() const { return layout_->input; }
void TextField::setInput(bool input) { layout_->input = input; }
int TextField::caret() const { return layout_->to; }
int TextField::selectionFrom() const { return std::min(layout_->from, layout_->to); }
int TextField::selectionTo() const { return std::max(layout_->from, layout_->to); }
void TextField::setSelection(int from, int to) {
  const int length = static_cast<int>(text().size());
  layout_->from = std::clamp(from, 0, length);
  layout_->to = std::clamp(to, 0, length);
  invalidatePicture();
}
int TextField::maxChars() const { return layout_->maxChars; }
void TextField::setMaxChars(int count) { layout_->maxChars = std::max(count, 0); }
bool TextField::password() const { return layout_->password; }
void TextField::setPassword(bool password) {
  layout_->password = password;
  relayout();
}
QString TextField::restrict() const { return layout_->restrict; }
void TextField::setRestrict(const QString& characters) { layout_->restrict = characters; }

namespace {

// "a-z0-9" names characters and ranges; an empty text allows all.
bool isAllowed(QChar character, const QString& restrict) {
  if (restrict.isEmpty()) return true;
  for (qsizetype i = 0; i < restrict.size(); ++i) {
    const bool range = i + 2 < restrict.size()&& restrict[i + 1] == u'-';
    const QChar last = range ? restrict[i + 2] : restrict[i];
    if (character >= restrict[i] && character <= last) return true;
    if (range) i += 2;
  }
  return false;
}

}  // namespace

void TextField::type(int keyCode, const QString& typed) {
  constexpr int kBackspace = 8;
  constexpr int kDelete = 46;
  constexpr int kLeftArrow = 37;
  int from = selectionFrom();
  int to = selectionTo();
  if (keyCode == kLeftArrow || keyCode == keys::kRight) {
    const int next = layout_->to + (keyCode == kLeftArrow ? -1 : 1);
    return setSelection(next, next);
  }
  QString added;
  if (keyCode == keys::kEnter) {
    if (layout_->multiline) added = "\r";
  } else if (keyCode == kBackspace && from == to) {
    from = std::max(from - 1, 0);
  } else if (keyCode == kDelete && from == to) {
    to = std::min(to + 1, static_cast<int>(text().size()));
  } else if (keyCode != kBackspace && keyCode != kDelete) {
    for (const QChar character : typed) {
      if (character.isPrint() && isAllowed(character, layout_->restrict)) added += character;
    }
  }
  QString all = text();
  if (layout_->maxChars > 0) {
    added.truncate(std::max<qsizetype>(layout_->maxChars - (all.size() - (to - from)), 0));
  }
  if (added.isEmpty() && from == to) return;
  if (!added.isEmpty() && !dispatchEvent(make<Event>("textInput", true, true))) return;
  all.replace(from, to - from, added);
  setText(all);
  const int caret = from + static_cast<int>(added.size());
  setSelection(caret, caret);
  dispatchEvent(make<Event>("change", true));
}

}  // namespace platform
