/*
 * Breaks paragraphs into lines once, in the constructor, and then measures, paints and searches
 * them. Each paragraph gets its own `QTextLayout`, filled by `shape` and broken by `breakLines`,
 * and the lines of all paragraphs go into one list from top to bottom. Box and scroll position are
 * not stored but come with each call as a `View`, whose top must be the index of an existing line.
 * Painting, links and caret all place lines through `placeOf`, so they agree with each other.
 */
#include "platform/TextLayout.h"

#include <QFontMetricsF>
#include <QImage>
#include <QPainter>
#include <cmath>

#include "platform/FontFaces.h"

namespace platform {

namespace {

constexpr double kStandardSize = 12;
// Stands in for the width when lines are not wrapped, and caps any width that is given.
constexpr double kEndless = 1e6;
constexpr double kLean = 8;
// Each step halves the range still in question, so five leave 1/32 of it: 64 pixels shrink to 2.
constexpr int kHalvings = 5;

struct Breaks {
  int lines = 0;
  double widest = 0;
  double all = 0;  // the lines' widths together
};

// The lines at a width, broken between words only.
Breaks breaksAt(QTextLayout& layout, double width) {
  QTextOption option = layout.textOption();
  // A word wider than the line is not split in this mode but sticks out, which callers notice by
  // `widest` being above `width`. The mode and these trial lines stay in the layout until
  // `breakLines` replaces them.
  option.setWrapMode(QTextOption::WordWrap);
  layout.setTextOption(option);
  Breaks breaks;
  layout.beginLayout();
  for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
    line.setLineWidth(width);
    ++breaks.lines;
    breaks.widest = std::max(breaks.widest, line.naturalTextWidth());
    breaks.all += line.naturalTextWidth();
  }
  layout.endLayout();
  return breaks;
}

std::optional<QFont> fontOf(const TextFormat& look, bool embedded) {
  // An unset, zero or negative size falls back to the standard one.
  const double size = look.size.value_or(0) > 0 ? *look.size : kStandardSize;
  return fonts::face(look.font.value_or(QString()), size, embedded, look.bold.value_or(false));
}

}  // namespace

TextLayout::TextLayout(const QList<TextParagraph>& paragraphs, const Rules& rules) : rules_(rules) {
  int start = 0;
  for (const TextParagraph& paragraph : paragraphs) {
    // Allocated one by one, because lines keep pointers to their layout and the list may move its
    // elements as it grows.
    paragraphs_.push_back(std::make_unique<QTextLayout>());
    QTextLayout& layout = *paragraphs_.back();
    const double leading = shape(paragraph, layout);
    breakLines(layout, {{}, &layout, start, 0, 0, leading, 0, alignOf(paragraph)});
    // The extra one is the line break between paragraphs: "ab" and "c" start at 0 and 3.
    start += static_cast<int>(layout.text().size()) + 1;
  }
}

// Style classes override the format that the text was set in, except for its size, if it has one.
// Inner classes override outer ones, and `given` overrides all.
TextFormat TextLayout::look(const TextSpan& span) const {
  TextFormat look = span.base;
  const bool ownSize = look.size.value_or(0) > 0;
  for (const QString& name : span.classes) {
    if (!rules_.styles) break;
    TextFormat style = rules_.styles->style(name);
    // With a base size of 14, a class that asks for 20 leaves it at 14; a size in `given` still
    // wins.
    if (ownSize) style.size.reset();
    overlay(look, style);
  }
  overlay(look, span.given);
  return look;
}

QString TextLayout::alignOf(const TextParagraph& paragraph) const {
  if (paragraph.align) return *paragraph.align;
  // Only the first span decides; alignment in later spans has no effect.
  const TextFormat first =
      paragraph.spans.isEmpty() ? rules_.standard : look(paragraph.spans.first());
  return first.align.value_or(QString());
}

double TextLayout::shape(const TextParagraph& paragraph, QTextLayout& layout) const {
  QString text;
  QList<QTextLayout::FormatRange> formats;
  std::optional<double> leading;
  for (const TextSpan& span : paragraph.spans) {
    const TextFormat look = this->look(span);
    const std::optional<QFont> font = fontOf(look, rules_.embedded);
    if (!font) continue;
    if (text.isEmpty()) layout.setFont(*font);
    // The largest leading counts for the whole paragraph. Starting from the first value found and
    // not from 0 lets a lone -3 stay -3.
    if (look.leading) leading = std::max(leading.value_or(*look.leading), *look.leading);
    QTextCharFormat format;
    format.setFont(*font);
    format.setForeground(QColor::fromRgb(look.colour.value_or(0)));
    if (!span.link.isEmpty()) format.setAnchorHref(span.link);
    // The range starts at the length so far, so it must be added before the span's text.
    formats.append({static_cast<int>(text.size()), static_cast<int>(span.text.size()), format});
    // One dot for each UTF-16 unit keeps caret positions the same as in the real text.
    text += rules_.password ? QString(span.text.size(), u'•') : span.text;
  }
  // An empty paragraph still makes a line, which takes its height and leading from the standard
  // format.
  if (text.isEmpty()) {
    leading = rules_.standard.leading;
    if (const auto font = fontOf(rules_.standard, rules_.embedded)) layout.setFont(*font);
  }
  layout.setText(text);
  layout.setFormats(formats);
  return leading.value_or(0);
}

// Centred lines are about equally long, so that no word stands alone below a full line.
double TextLayout::wrapWidth(QTextLayout& layout, const QString& align) const {
  const double given = std::clamp(rules_.wrapWidth.value_or(kEndless), 1.0, kEndless);
  if (!rules_.wrapWidth || align != "center") return given;
  const Breaks breaks = breaksAt(layout, given);
  // A single line has nothing to even out, and a word wider than the box has to be split, which
  // the trials cannot do.
  if (breaks.lines < 2 || breaks.widest > given) return given;
  // Lines cannot all be narrower than their average. Widths of 300 and 100 in a box of 320 start
  // the search at 200, with 260 as the first trial; `enough` only moves to widths that need no
  // more lines and split no word.
  double tooNarrow = breaks.all / breaks.lines;
  double enough = given;
  for (int i = 0; i < kHalvings; ++i) {
    const double width = (tooNarrow + enough) / 2;
    const Breaks narrower = breaksAt(layout, width);
    (narrower.lines > breaks.lines || narrower.widest > width ? tooNarrow : enough) = width;
  }
  return enough;
}

void TextLayout::breakLines(QTextLayout& layout, Line line) {
  // Comes before the options are set, as its trials change the wrap mode and the lines of the same
  // layout.
  const double width = wrapWidth(layout, line.align);
  QTextOption option;
  // Qt puts each line at the left, even in right-to-left text; `placeOf` does the aligning, so a
  // new box width alone needs no new lines.
  option.setAlignment(Qt::AlignLeft | Qt::AlignAbsolute);
  option.setWrapMode(rules_.wrapWidth ? QTextOption::WrapAtWordBoundaryOrAnywhere
                                      : QTextOption::NoWrap);
  layout.setTextOption(option);
  const int start = line.start;
  layout.beginLayout();
  for (QTextLine glyphs = layout.createLine(); glyphs.isValid(); glyphs = layout.createLine()) {
    glyphs.setLineWidth(width);
    line.glyphs = glyphs;
    line.start = start + glyphs.textStart();
    // `height` is the bottom of the last line so far. After a line at 0 that is 15 high with a
    // leading of 2, the next one starts at 17; a negative leading makes them overlap.
    line.top = lines_.empty() ? 0 : height() + lines_.back().leading;
    // Whole heights keep the distances between lines even.
    line.height = std::ceil(glyphs.height());
    line.width = glyphs.naturalTextWidth();
    width_ = std::max(width_, line.width);
    lines_.push_back(line);
  }
  layout.endLayout();
}

double TextLayout::height() const {
  return lines_.empty() ? 0 : lines_.back().top + lines_.back().height;
}

TextBody TextLayout::body() const {
  if (lines_.empty()) return {};
  const Line& first = lines_.front();
  const Line& last = lines_.back();
  const double capitals = QFontMetricsF(first.paragraph->font()).capHeight();
  return {first.top + first.glyphs.ascent() - capitals, last.top + last.glyphs.ascent()};
}

int TextLayout::lastTop(double boxHeight) const {
  // Finds the first line from which the rest fits, with half a pixel to spare. Five lines of 15 in
  // a box of 45 give index 2, as 75 - 30 is 45.
  const auto fits = [&](const Line& line) { return height() - line.top <= boxHeight + 0.5; };
  const auto first = std::find_if(lines_.begin(), lines_.end(), fits);
  // A box that is lower than a line still shows one.
  return std::max(std::min<int>(static_cast<int>(first - lines_.begin()), lineCount() - 1), 0);
}

QPointF TextLayout::placeOf(const Line& line, const View& view) const {
  // Negative for a line wider than the box; a centred one then sticks out equally on both sides.
  const double room = view.box.width() - line.width;
  const double left = line.align == "center" ? room / 2 : line.align == "right" ? room : 0;
  // The top line of the view lands at 0, and lines scrolled past get negative positions.
  return {left, line.top - lines_[static_cast<std::size_t>(view.top)].top};
}

std::span<const TextLayout::Line> TextLayout::shown(const View& view) const {
  const std::span<const Line> from = std::span(lines_).subspan(static_cast<std::size_t>(view.top));
  // A line that is mostly outside is left out; the first one always shows.
  const auto end = std::find_if(from.begin() + 1, from.end(), [&](const Line& line) {
    // A line at 40 with a height of 16 has its middle at 48: a box of 45 leaves it out, one of 50
    // shows it.
    return placeOf(line, view).y() + line.height / 2 > view.box.height();
  });
  return from.first(static_cast<std::size_t>(end - from.begin()));
}

QRectF TextLayout::covered(const View& view) const {
  QRectF area(QPointF(), view.box);
  for (const Line& line : shown(view)) {
    area |= QRectF(placeOf(line, view), QSizeF(line.width, line.height));
  }
  return area;
}

QList<TextLine> TextLayout::lines(const View& view) const {
  QList<TextLine> lines;
  for (const Line& line : lines_) {
    // The list is contiguous, so the next line is one element further; checking for the very last
    // line first avoids reading past the end.
    const bool isLast = &line == &lines_.back() || (&line + 1)->paragraph != line.paragraph;
    QRectF letters;
    for (QGlyphRun& run : line.glyphs.glyphRuns()) {
      // Otherwise the box is as high as the line, not as its letters.
      run.setBoundingRect({});
      letters |= run.boundingRect();
    }
    // Glyph runs are measured in the coordinates of their layout, so the line's own position is
    // taken off before its place in the field is added.
    lines += {line.paragraph->text().mid(line.glyphs.textStart(), line.glyphs.textLength()) +
                  (isLast ? "\r" : ""),
              letters.translated(placeOf(line, view) - line.glyphs.position())};
  }
  return lines;
}

void TextLayout::draw(QPainter& painter, const View& view) const {
  if (painter.opacity() < 1)
    drawFaded(painter, view);
  else
    drawLetters(painter, view);
}

// Paints faded text as one picture: Qt would hand each letter to its threads and wait for them.
void TextLayout::drawFaded(QPainter& painter, const View& view) const {
  const QTransform place = painter.transform();
  // Letters may lean out of their line.
  const QRectF letters = covered(view).adjusted(-kLean, -kLean, kLean, kLean);
  // Limited to the device and the clip, in device pixels, so that the picture is no larger than
  // what can be seen.
  QRectF seen =
      place.mapRect(letters) & QRectF(0, 0, painter.device()->width(), painter.device()->height());
  if (painter.hasClipping()) seen &= place.mapRect(painter.clipBoundingRect());
  const QRect area = seen.toAlignedRect();
  if (area.isEmpty()) return;
  QImage picture(area.size(), QImage::Format_ARGB32_Premultiplied);
  picture.fill(Qt::transparent);
  QPainter pen(&picture);
  // Shifts the corner of the area to the picture's origin. The pen paints at full opacity; the
  // painter's fading then applies once to the finished picture, so overlapping letters do not
  // darken.
  pen.setTransform(place * QTransform::fromTranslate(-area.x(), -area.y()));
  drawLetters(pen, view);
  pen.end();
  // The area is already in device pixels, so the transform must be off while the picture is drawn,
  // and is put back afterwards.
  painter.resetTransform();
  painter.drawImage(area.topLeft(), picture);
  painter.setTransform(place);
}

void TextLayout::drawLetters(QPainter& painter, const View& view) const {
  painter.setRenderHint(QPainter::TextAntialiasing);
  for (const Line& line : shown(view)) {
    // Qt adds the line's own position when drawing, so it is subtracted here.
    line.glyphs.draw(&painter, placeOf(line, view) - line.glyphs.position());
  }
}

QRectF TextLayout::caret(int position, const View& view) const {
  // The line before the first one that starts later holds the position. With starts 0, 6 and 12,
  // position 6 is at the beginning of the second line.
  const auto after = std::find_if(lines_.begin(), lines_.end(),
                                  [&](const Line& line) { return line.start > position; });
  if (after == lines_.begin()) return {};
  const Line& line = *(after - 1);
  const QPointF place = placeOf(line, view);
  const double x = line.glyphs.cursorToX(line.glyphs.textStart() + position - line.start);
  return {place.x() + x, place.y(), 1.5, line.height};
}

QString TextLayout::linkAt(const QPointF& point, const View& view) const {
  for (const Line& line : shown(view)) {
    if (!QRectF(placeOf(line, view), QSizeF(line.width, line.height)).contains(point)) continue;
    // Picks the character under the point, not the nearest gap between two, so the right half of a
    // link's last letter still belongs to it.
    const int at =
        line.glyphs.xToCursor(point.x() - placeOf(line, view).x(), QTextLine::CursorOnCharacter);
    for (const QTextLayout::FormatRange& range : line.paragraph->formats()) {
      if (at >= range.start && at < range.start + range.length) return range.format.anchorHref();
    }
  }
  return {};
}

}  // namespace platform
