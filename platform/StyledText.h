#pragma once

#include <QList>
#include <QStringList>

#include "platform/TextFormat.h"

namespace platform {

// A piece of text with one look: `base` is the field's default format when the text was set,
// `given` comes from tags and overrides the style classes. See `TextLayout::look`.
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

// Copies what is set in `over`.
void overlay(TextFormat& format, const TextFormat& over);
// Formats the text between two positions, overriding its tags. Each line break counts as one
// character.
void applyFormat(QList<TextParagraph>& paragraphs, const TextFormat& format, int from, int to);

// Never fails: unknown and incomplete tags are ignored.
QList<TextParagraph> parseHtml(const QString& html, const TextFormat& base);
QList<TextParagraph> parsePlain(const QString& text, const TextFormat& base);

}  // namespace platform
