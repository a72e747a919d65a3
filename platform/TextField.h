#pragma once

#include <memory>

#include "platform/DisplayObject.h"
#include "platform/StyleSheet.h"
#include "platform/TextFormat.h"

namespace platform {

class Pixels;
class TextField;

// Draws the text of fields as a picture instead of plain letters.
class TextLook : public Object {
 public:
  struct Picture {
    Ref<Pixels> pixels;
    QPoint at;  // in the field
  };
  // Called when the field is first drawn after a change, and only if it has text. If it throws, the
  // field shows plain letters.
  virtual Picture draw(const TextField& field) const = 0;
  // The field's lines as the picture shows them, in the field's coordinates.
  virtual QList<TextLine> lines(const TextField& field) const = 0;
};

// A text in a box. All measures are up to date right after a change.
class TextField : public DisplayObject {
 public:
  TextField();
  ~TextField() override;

  // The text without tags, with "\r" between lines.
  QString text() const;
  void setText(const QString& text);
  void appendText(const QString& text);
  // Reads back exactly as written until the text is changed otherwise.
  QString htmlText() const;
  void setHtmlText(const QString& html);

  // Applies to text that is set from now on.
  const TextFormat& defaultFormat() const;
  void setDefaultFormat(const TextFormat& format);
  // Formats the present text: all of it, the character at `from`, or those in [`from`, `to`).
  void applyFormat(const TextFormat& format, int from = -1, int to = -1);
  const Ref<StyleSheet>& styleSheet() const;
  void setStyleSheet(const Ref<StyleSheet>& sheet);

  // Whether to use the fonts registered in `fonts`, or else the system's.
  bool embeddedFonts() const;
  void setEmbeddedFonts(bool embedded);
  bool multiline() const;
  void setMultiline(bool multiline);
  bool wordWrap() const;
  void setWordWrap(bool wrap);
  // "none", or what stays in place while the box follows the text: "left", "right" or "center".
  void setAutoSize(const QString& side);
  void setBackground(bool background, std::uint32_t colour = 0xffffff);

  double textWidth() const;
  double textHeight() const;
  int lineCount() const;
  TextBody body() const;
  // All lines as shown, in the field's coordinates, even those outside the box.
  QList<TextLine> lines() const;
  // The first visible line, from 1 to `maxScrollV`. Every change sends "scroll".
  int scrollV() const;
  void setScrollV(int line);
  int maxScrollV() const;

  const Ref<TextLook>& look() const;
  void setLook(const Ref<TextLook>& look);
  // Drops the pictures that looks have made of fields that nobody sees.
  static void makeRoom();

  // Typing. "change" and "textInput" come from it only.
  bool input() const;
  void setInput(bool input);
  int caret() const;
  void setSelection(int from, int to);
  int selectionFrom() const;
  int selectionTo() const;
  void setMaxChars(int count);
  void setPassword(bool password);

  // These set the size of the box and never scale the text.
  void setWidth(double width) override;
  void setHeight(double height) override;

 protected:
  QRectF contentBounds() const override;
  QRectF paintedBounds() const override;
  bool prepare(bool hasTime) const override;
  void paint(QPainter& painter) const override;
  DisplayObject* hit(const QPointF& point) override;

 private:
  friend class Stage;
  // Handles a key when the field has the focus.
  void type(int keyCode, const QString& text);
  // The address of the link at the point; empty if there is none.
  QString linkAt(const QPointF& point) const;
  void followLink(const QPointF& point);
  void replace(int from, int to, const QString& added);

  void relayout();
  void fitBox();
  void boxChanged();
  // The picture made by the look; null without a look or a text, or if the look has failed.
  const TextLook::Picture* face() const;

  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace platform
