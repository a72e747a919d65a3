#pragma once

#include <memory>

#include "platform/DisplayObject.h"
#include "platform/StyleSheet.h"
#include "platform/TextFormat.h"

namespace platform {

class Pixels;
class TextField;

// Shows texts by a picture in place of their plain letters.
class TextLook : public Object {
 public:
  struct Picture {
    Ref<Pixels> pixels;
    QPoint at;  // in the field
  };
  // Asked when the field is next drawn after a change, and only while it has a text. If it throws,
  // the plain letters show.
  virtual Picture draw(const TextField& field) const = 0;
  // Its lines as the picture shows them, in the field's coordinates.
  virtual QList<TextLine> lines(const TextField& field) const = 0;
};

// A text in a box. All measures are right at once after a write.
class TextField : public DisplayObject {
 public:
  TextField();
  ~TextField() override;

  // Reading gives the text without tags, with character 13 between lines.
  QString text() const;
  void setText(const QString& text);
  void appendText(const QString& text);
  // With a style sheet set it reads back exactly as written.
  QString htmlText() const;
  void setHtmlText(const QString& html);

  // Holds for text that is written from now on.
  const TextFormat& defaultFormat() const;
  void setDefaultFormat(const TextFormat& format);
  // Changes the text that is there, or a part of it.
  void applyFormat(const TextFormat& format, int from = -1, int to = -1);
  const Ref<StyleSheet>& styleSheet() const;
  void setStyleSheet(const Ref<StyleSheet>& sheet);

  // Only registered families draw; see `fonts`. Without it, the system's own.
  bool embeddedFonts() const;
  void setEmbeddedFonts(bool embedded);
  bool multiline() const;
  void setMultiline(bool multiline);
  bool wordWrap() const;
  void setWordWrap(bool wrap);
  // "none", or the edge or middle that stays while the box follows the text: "left", "right",
  // "center".
  QString autoSize() const;
  void setAutoSize(const QString& side);
  bool selectable() const;
  void setSelectable(bool selectable);
  // Only stored.
  QString antiAlias() const;
  void setAntiAlias(const QString& word);
  QString gridFit() const;
  void setGridFit(const QString& word);
  double thickness() const;
  void setThickness(double thickness);
  double sharpness() const;
  void setSharpness(double sharpness);
  bool border() const;
  void setBorder(bool border, std::uint32_t colour = 0);
  bool background() const;
  void setBackground(bool background, std::uint32_t colour = 0xffffff);

  double textWidth() const;
  double textHeight() const;
  int lineCount() const;
  TextBody body() const;
  // All lines as they are shown, in the field's coordinates; those outside the box may be hidden.
  QList<TextLine> lines() const;
  // The first visible line, from 1 to `maxScrollV`. "scroll" follows every change.
  int scrollV() const;
  void setScrollV(int line);
  int maxScrollV() const;

  const Ref<TextLook>& look() const;
  void setLook(const Ref<TextLook>& look);
  // Lets go what looks have made of texts that nobody sees.
  static void makeRoom();

  // Typing. "change" and "textInput" come from it only.
  bool input() const;
  void setInput(bool input);
  int caret() const;
  void setSelection(int from, int to);
  int selectionFrom() const;
  int selectionTo() const;
  int maxChars() const;
  void setMaxChars(int count);
  bool password() const;
  void setPassword(bool password);
  // Which characters may be typed, such as "0-9"; empty allows all.
  QString restrict() const;
  void setRestrict(const QString& characters);

  // The field's size is its box: writing it never scales the text.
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
  // A key that the focused field gets / a tap that may hit a link.
  void type(int keyCode, const QString& text);
  void followLink(const QPointF& point);
  void replace(int from, int to, const QString& added);

  void relayout();
  void fitBox();
  void boxChanged();
  // What its look has made of the text; none without a look or a text, or when that has failed.
  const TextLook::Picture* face() const;

  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace platform
