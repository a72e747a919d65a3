#pragma once

#include <QTextLayout>
#include <memory>
#include <span>
#include <vector>

#include "platform/StyleSheet.h"
#include "platform/StyledText.h"

namespace platform {

// Paragraphs laid out as lines of glyphs. Positions count characters as the field's `text` does,
// one for each line break.
class TextLayout {
 public:
  struct Rules {
    Ref<StyleSheet> styles;
    // The format of empty paragraphs.
    TextFormat standard;
    bool embedded = false;
    bool password = false;
    std::optional<double> wrapWidth;
  };
  // The box that the lines are seen through, and the line at its top.
  struct View {
    QSizeF box;
    int top = 0;
  };

  TextLayout(const QList<TextParagraph>& paragraphs, const Rules& rules);

  double width() const { return width_; }
  double height() const;
  int lineCount() const { return static_cast<int>(lines_.size()); }
  TextBody body() const;
  // The top line when the text is scrolled to its end.
  int lastTop(double boxHeight) const;
  // The box and all visible lines, which may be wider.
  QRectF covered(const View& view) const;
  // All lines, even those that the box hides.
  QList<TextLine> lines(const View& view) const;

  void draw(QPainter& painter, const View& view) const;
  QRectF caret(int position, const View& view) const;
  // The address of the link at a point, or an empty text.
  QString linkAt(const QPointF& point, const View& view) const;

 private:
  struct Line {
    QTextLine glyphs;
    const QTextLayout* paragraph;
    int start;  // position of the first character
    double top;
    double height;
    double leading;  // extra room below
    double width;
    QString align;
  };

  TextFormat look(const TextSpan& span) const;
  QString alignOf(const TextParagraph& paragraph) const;
  // Fills the layout with the paragraph. Returns its leading.
  double shape(const TextParagraph& paragraph, QTextLayout& layout) const;
  // The width to break a paragraph at.
  double wrapWidth(QTextLayout& layout, const QString& align) const;
  // Adds the lines of a paragraph; `line` holds what they share.
  void breakLines(QTextLayout& layout, Line line);
  void drawLetters(QPainter& painter, const View& view) const;
  void drawFaded(QPainter& painter, const View& view) const;
  QPointF placeOf(const Line& line, const View& view) const;
  std::span<const Line> shown(const View& view) const;

  const Rules rules_;
  std::vector<std::unique_ptr<QTextLayout>> paragraphs_;
  std::vector<Line> lines_;
  double width_ = 0;
};

}  // namespace platform
