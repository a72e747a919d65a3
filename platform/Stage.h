#pragma once

#include "platform/Container.h"
#include "platform/Frames.h"
#include "platform/InputEvents.h"
#include "platform/TextField.h"

class QImage;

namespace platform {

// The outermost parent. Its size is the window's, not the content's. Input arrives here, from the
// window, from tests and from tools alike.
class Stage : public Container {
 public:
  Stage(int width, int height);
  ~Stage() override;

  double width() const override { return width_; }
  double height() const override { return height_; }
  // Sends "resize".
  void resize(int width, int height);

  int frameRate() const { return frames::kRate; }
  // Only stored: the runtime never scales or moves the content.
  void setScaleMode(const QString& mode) { scaleMode_ = mode; }
  void setAlign(const QString& align) { align_ = align; }
  // A phone has neither a context menu nor a focus rectangle; both are only stored.
  void setShowsContextMenu(bool shows) { showsContextMenu_ = shows; }
  void setShowsFocusRectangle(bool shows) { showsFocusRectangle_ = shows; }

  // Keys go to the focused field, or to the stage. A field that leaves the stage loses the focus.
  DisplayObject* focus() const { return focus_.get(); }
  void setFocus(DisplayObject* object);
  // The soft keyboard.
  void showKeyboard(bool shown);
  bool keyboardShown() const { return keyboardShown_; }

  QPointF pointer() const { return pointer_; }
  // The system's own arrow, for whoever shows another one.
  void showPointer(bool shown) { pointerShown_ = shown; }
  bool pointerShown() const { return pointerShown_; }
  DisplayObject* objectUnder(const QPointF& point);

  // Raw input, of a mouse or of fingers. The newest finger is the pointer: one that rests on the
  // screen, or is still to be lifted, holds up no other.
  void pointerDown(const QPointF& point, int finger = 0);
  void pointerMove(const QPointF& point, int finger = 0);
  void pointerUp(const QPointF& point, int finger = 0);
  // The system has taken the fingers back, and they have meant nothing.
  void pointerCancel();
  // Something else has come to the screen: whoever taps in the next moment means what was there.
  void holdTaps();
  // Whether the object would hear a finger that comes down on it there now. Urgent ones do while
  // taps are held, but not the second tap of a double tap, which means what the first one did.
  bool hearsTaps(const DisplayObject& object, const QPointF& point) const;
  void wheel(const QPointF& point, double delta);
  // Gives whether the system may still act on the key.
  bool keyDown(int keyCode, const QString& text = {});
  void keyUp(int keyCode);
  void activate();
  void deactivate();

  // Draws what changed since the last call into the picture, which keeps the size of the stage.
  // Gives whether anything was painted, and where.
  bool render(QImage& picture, std::vector<QRect>* painted = nullptr);
  // For whoever shows every frame to a player: what needs pictures that are still being read comes
  // some frames later, and all else goes on moving. Until then no finger presses it. Otherwise
  // every picture is complete.
  void setWaitsForPictures(bool waits) { waitsForPictures_ = waits; }
  // Another screen takes the place of this one, whose picture stays until all of the other has
  // come. Taps are held.
  void changeScreen();
  // Whether the object is visible but has not come yet.
  bool isAwaited(const DisplayObject& object) const;
  // Whether the next call has anything to draw.
  bool isChanged() const { return changed_ || changedBelow_ || !vacated_.isEmpty(); }
  // The next call draws everything.
  void repaint() { vacated_ += QRect(0, 0, width_, height_); }

 protected:
  Stage* asStage() const override { return const_cast<Stage*>(this); }

 private:
  friend class DisplayObject;
  friend class Container;
  friend class Renderer;

  // What lies under the pointer, from the stage inwards.
  using Way = QList<Weak<DisplayObject>>;

  struct Finger {
    int id;
    // Where, when and on what it came down.
    QPointF at;
    double since;
    Weak<DisplayObject> target;
  };

  void send(DisplayObject& target, const QString& type, double delta = 0);
  bool isPointer(int finger) const;
  bool strays(const QPointF& from, const QPointF& to, double limit) const;
  void letGo();
  void click(DisplayObject& target);
  void hover(DisplayObject* under);
  void drag(Container* object, const std::optional<QRectF>& bounds);
  void moveDragged();
  void forget(const DisplayObject& leaving);
  bool isLate(const DisplayObject& object) const;

  int width_;
  int height_;
  QString scaleMode_;
  QString align_;
  bool showsContextMenu_ = true;
  bool showsFocusRectangle_ = true;
  Weak<DisplayObject> focus_;
  QPointF pointer_;
  bool pointerShown_ = true;
  bool waitsForPictures_ = false;
  // What is to come, and for how many frames something has been.
  QList<Weak<DisplayObject>> late_;
  int framesLate_ = 0;
  bool changesScreen_ = false;
  bool keyboardShown_ = false;
  // On the screen, the newest last: while the button is down, that one is the pointer.
  QList<Finger> fingers_;
  bool buttonDown_ = false;
  double tapsHeldUntil_ = 0;
  Weak<DisplayObject> clicked_;
  double clickedAt_ = 0;
  QPointF clickedWhere_;
  Way hovered_;
  Weak<Container> dragged_;
  QPointF grip_;
  std::optional<QRectF> dragBounds_;
  // Where something was that is gone from the tree.
  QList<QRect> vacated_;
};

}  // namespace platform
