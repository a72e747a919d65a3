#pragma once

#include "platform/Container.h"
#include "platform/Frames.h"
#include "platform/InputEvents.h"
#include "platform/TextField.h"

class QImage;

namespace platform {

// The root of the display tree. Its size is the screen's, not the content's. All input arrives
// here, be it from the window, tests or tools.
class Stage : public Container {
 public:
  Stage(int width, int height);
  ~Stage() override;

  double width() const override { return width_; }
  double height() const override { return height_; }
  // Sends "resize".
  void resize(int width, int height);

  int frameRate() const { return frames::kRate; }

  // Keys go to the focused object or to the stage. An object that leaves the stage loses the focus.
  DisplayObject* focus() const { return focus_.get(); }
  void setFocus(DisplayObject* object);
  // The soft keyboard.
  void showKeyboard(bool shown);

  QPointF pointer() const { return pointer_; }
  // Whether the system's cursor shows. For callers that draw their own.
  void showPointer(bool shown) { pointerShown_ = shown; }
  bool pointerShown() const { return pointerShown_; }
  // Whether the pointer is over something with a `handCursor`, or over a link.
  bool isOverButton() const;
  DisplayObject* objectUnder(const QPointF& point);

  // Raw input of the mouse, which is finger 0, or of fingers. The newest finger is the pointer: one
  // that still rests on the screen does not block the next.
  void pointerDown(const QPointF& point, int finger = 0);
  void pointerMove(const QPointF& point, int finger = 0);
  void pointerUp(const QPointF& point, int finger = 0);
  // The mouse has left the window. Sends "mouseLeave".
  void pointerLeave();
  // Sends "rightClick".
  void rightClick(const QPointF& point);
  // The system has cancelled all touches: nothing is tapped.
  void pointerCancel();
  // Ignores taps for a moment: the screen has changed, and they mean what was there before.
  void holdTaps();
  // Whether a tap at the point would reach the object now. While taps are held, only urgent
  // objects get them, and never the second tap of a double tap.
  bool hearsTaps(const DisplayObject& object, const QPointF& point) const;
  void wheel(const QPointF& point, double delta);
  // Returns whether the key's default action may still happen.
  bool keyDown(int keyCode, const QString& text = {});
  void activate();
  void deactivate();

  // Paints what has changed since the last call; `picture` gets the size of the stage. Returns
  // whether anything was painted, and where.
  bool render(QImage& picture, std::vector<QRect>* painted = nullptr);
  // For windows: objects whose pictures are still being read appear some frames later, and cannot
  // be tapped until then, while everything else goes on moving. By default, every frame is
  // complete.
  void setWaitsForPictures(bool waits) { waitsForPictures_ = waits; }
  // To be called when one screen of the game replaces another. The old one stays visible until all
  // of the new one can be painted. Holds taps.
  void changeScreen();
  // Whether the object is visible but waits for its pictures.
  bool isAwaited(const DisplayObject& object) const;
  // Whether the next `render` has anything to paint.
  bool isChanged() const { return changed_ || changedBelow_ || !vacated_.isEmpty(); }
  // Makes the next `render` paint everything.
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
  Weak<DisplayObject> focus_;
  QPointF pointer_;
  bool pointerShown_ = true;
  bool waitsForPictures_ = false;
  // The objects that wait for pictures, and for how many frames there have been any.
  QList<Weak<DisplayObject>> late_;
  int framesLate_ = 0;
  bool changesScreen_ = false;
  // The fingers on the screen, the newest last. While `buttonDown_`, the newest is the pointer.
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
  // Areas to repaint where something has left the tree.
  QList<QRect> vacated_;
};

}  // namespace platform
