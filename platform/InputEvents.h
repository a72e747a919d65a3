#pragma once

#include "platform/DisplayObject.h"
#include "platform/Event.h"

namespace platform {

// "mouseDown", "mouseMove", "mouseUp", "click", "doubleClick", "rightClick", "mouseWheel",
// "mouseLeave", "pointerOver" and "pointerOut". All but the last two bubble.
class PointerEvent : public Event {
 public:
  PointerEvent(const QString& type, const QPointF& stagePoint, bool buttonDown, double delta = 0,
               bool bubbles = true);
  Ref<Event> clone() const override;

  double stageX() const { return point_.x(); }
  double stageY() const { return point_.y(); }
  bool buttonDown() const { return buttonDown_; }
  // Of the wheel: above 0 means away from the user.
  double delta() const { return delta_; }

 private:
  QPointF point_;
  bool buttonDown_;
  double delta_;
};

namespace keys {
inline constexpr int kBackspace = 8;
inline constexpr int kEnter = 13;
inline constexpr int kSpace = 32;
inline constexpr int kLeft = 37;
inline constexpr int kUp = 38;
inline constexpr int kRight = 39;
inline constexpr int kDown = 40;
inline constexpr int kDelete = 46;
inline constexpr int kQ = 81;
inline constexpr int kBack = 0x01000016;
// The code of a key that types text. It is 0 for punctuation, whose characters have the same
// numbers as the arrow keys and "delete".
inline int codeOf(QChar typed) {
  return typed.isLetterOrNumber() || typed.isSpace() ? typed.toUpper().unicode() : 0;
}
}  // namespace keys

// "keyDown".
class KeyEvent : public Event {
 public:
  KeyEvent(int keyCode, int character);
  Ref<Event> clone() const override;

  int keyCode() const { return keyCode_; }
  int character() const { return character_; }

 private:
  int keyCode_;
  int character_;
};

}  // namespace platform
