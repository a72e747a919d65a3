#pragma once

#include <QList>
#include <QStringList>

#include "platform/TextFormat.h"

namespace platform {

// A stretch of text with one look. What `font` tags say beats the style classes, which beat, by
// rules that differ from property to property, the field's default format of the time of writing.
struct TextSpan {
  QString text;
  TextFormat base;
  TextFormat given;
  QStringList classes;  // outermost first
  QString link;
};

// A line as it was written; the layout may break it into several.
struct TextParagraph {
  QList<TextSpan> spans;
  std::optional<QString> align;

  QString text() const;
};

// Sets what is set in `over`.
void overlay(TextFormat& format, const TextFormat& over);
// Gives the text from one position to another (counted with one for each break) a look that beats
// its tags.
void applyFormat(QList<TextParagraph>& paragraphs, const TextFormat& format, int from, int to);

// Never fails: unknown tags are ignored, and cut-off ones too.
QList<TextParagraph> parseHtml(const QString& html, const TextFormat& base);
QList<TextParagraph> parsePlain(const QString& text, const TextFormat& base);

}  // namespace platform
