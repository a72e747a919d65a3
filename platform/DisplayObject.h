#pragma once

#include <QList>
#include <QPointF>
#include <QRectF>
#include <QString>
#include <memory>

#include "platform/EventDispatcher.h"
#include "platform/Filter.h"

class QPainter;
class QTransform;

namespace platform {

class Container;
class Stage;

// A node of the display tree: it is drawn and takes pointer events. It also works outside the tree.
// `width`, `height` and bounds cover drawings and children, even hidden ones, but neither outlines
// nor filters. They are cached until something below changes.
class DisplayObject : public EventDispatcher {
 public:
  // Position in the parent's coordinates, in pixels; fractions are allowed.
  virtual double x() const { return x_; }
  virtual double y() const { return y_; }
  virtual void setX(double x);
  virtual void setY(double y);
  void moveTo(double x, double y);
  void moveBy(double x, double y);
  virtual double scaleX() const { return scaleX_; }
  virtual double scaleY() const { return scaleY_; }
  virtual void setScaleX(double scale);
  virtual void setScaleY(double scale);
  void setScale(double scale);
  // Degrees, clockwise about the object's own origin; reads back between -180 and 180.
  virtual double rotation() const { return rotation_; }
  virtual void setRotation(double degrees);
  double alpha() const { return alpha_; }
  virtual void setAlpha(double alpha);
  virtual bool visible() const { return visible_; }
  virtual void setVisible(bool visible);

  // The size of the bounds in the parent's coordinates. Setting it changes the scale; on an object
  // of size 0 it does nothing.
  virtual double width() const;
  virtual double height() const;
  virtual void setWidth(double width);
  virtual void setHeight(double height);
  // The bounds in the coordinates of `space`, by default in the object's own.
  virtual QRectF getBounds(const DisplayObject* space = nullptr) const;

  QString name() const;
  void setName(const QString& name) { name_ = name; }
  // Scrollers find their items by this id. The kit's elements return their registered one.
  virtual QString id() const { return id_; }
  virtual void setId(const QString& id) { id_ = id; }

  // The words that a picture shows, for tools and tests: it has no text field to ask.
  const QString& caption() const { return caption_; }
  void setCaption(const QString& text) { caption_ = text; }

  Container* parent() const { return parent_; }
  Stage* stage() const;
  bool isOnStage() const { return stage() != nullptr; }
  // Whether it is on the stage, and neither it nor any of its parents is hidden.
  bool isShown() const;

  QPointF toStage(const QPointF& point) const;
  QPointF fromStage(const QPointF& point) const;
  // The pointer's position in this object's coordinates.
  double mouseX() const;
  double mouseY() const;

  // The mask itself is not drawn; its alpha decides what shows. An object can mask only one other.
  DisplayObject* mask() const { return mask_.get(); }
  virtual void setMask(const Ref<DisplayObject>& mask);
  const QList<Filter>& filters() const { return filters_; }
  void setFilters(const QList<Filter>& filters);

  // Whether the object's own area takes the pointer or lets it fall through.
  bool takesPointer() const { return takesPointer_; }
  void setTakesPointer(bool takes) { takesPointer_ = takes; }
  bool takesDoubleClick() const { return takesDoubleClick_; }
  void setTakesDoubleClick(bool takes) { takesDoubleClick_ = takes; }
  // Marks a button: the mouse shows a hand over it, it looks pressed under a finger, and taps right
  // beside it count.
  void setHandCursor(bool hand) { handCursor_ = hand; }
  bool handCursor() const { return handCursor_; }
  // Takes taps even during `Stage::holdTaps`. For controls that the player must use in time.
  void setUrgent(bool urgent) { urgent_ = urgent; }
  bool urgent() const { return urgent_; }
  // For screens and dialogs: on a stage that waits for pictures, they appear only as a whole.
  void setAppearsWhole(bool whole) { appearsWhole_ = whole; }
  // "normal", or "layer", which fades the object and its children as one picture.
  void setBlendMode(const QString& mode);

  // "x", "y", "width", "height", "scaleX", "scaleY", "rotation", "alpha" and "visible", through the
  // virtual setters. Subclasses with more numbers add theirs.
  bool hasNumber(QStringView name) const override;
  double number(QStringView name) const override;
  void setNumber(QStringView name, double value) override;

 protected:
  DisplayObject();
  ~DisplayObject() override;

  // The extent of the object's own content in its own coordinates.
  virtual QRectF contentBounds() const = 0;
  // The area that is painted, including outlines and the filters of children.
  virtual QRectF paintedBounds() const { return contentBounds(); }
  // Prepares what takes long to paint. Returns whether it is ready. Work that only this thread can
  // do is done only if `hasTime`.
  virtual bool prepare(bool /*hasTime*/) const { return true; }
  // Draws the object's own content and children in its own coordinates.
  virtual void paint(QPainter& painter) const = 0;
  // The topmost object at the point (in own coordinates) that takes the pointer, or null.
  virtual DisplayObject* hit(const QPointF& point);

  // Like `hit`, but null outside the mask.
  DisplayObject* hitThroughMask(const QPointF& point);
  // Whether pointer events can go to this object itself; those of bitmaps and shapes go to their
  // container.
  virtual bool isTarget() const { return true; }
  virtual Stage* asStage() const { return nullptr; }
  virtual const Container* asContainer() const { return nullptr; }
  // Runs once a frame while somebody listens to "enterFrame".
  void enterFrame();

  // The look of the object has changed.
  void invalidatePicture();
  // The look and the extent of the object have changed.
  void invalidateBounds();

  EventDispatcher* eventParent() const override;
  void listensChanged(const QString& type, bool listens) override;

 private:
  friend class Container;
  friend class Stage;
  friend class Graphics;
  friend class Pixels;
  friend class Renderer;
  friend class Runtime;
  struct Layer;

  // Maps the object's coordinates to its parent's.
  QTransform placement() const;
  QTransform placementOnStage() const;
  const QRectF& keptBounds() const;
  QRectF boundsInParent() const;
  // How the object appears in its parent has changed, for example its alpha. Its own cached picture
  // is still valid, unless the object has a mask.
  void invalidateAround();
  // Like `invalidateAround`, but the bounds of the object's parents have changed, too.
  void invalidatePlace();
  // The object's mask has changed.
  void invalidateMasked();
  bool canMask(const DisplayObject& object) const;
  void tellEntered();
  void tellLeaving();

  // Painting reads these for every child, so they lie close together. `drawn_` is the area on the
  // stage that was covered in the last frame.
  bool changed_ = true;
  bool changedBelow_ = true;
  bool visible_ = true;
  bool appearsWhole_ = false;
  mutable bool boundsKept_ = false;
  QRect drawn_;
  double alpha_ = 1;
  Container* parent_ = nullptr;
  Weak<DisplayObject> maskOf_;
  double x_ = 0;
  double y_ = 0;
  double scaleX_ = 1;
  double scaleY_ = 1;
  double rotation_ = 0;
  mutable QRectF bounds_;
  Ref<DisplayObject> mask_;
  QList<Filter> filters_;
  QString blendMode_;
  std::unique_ptr<Layer> layer_;

  mutable QString name_;
  QString id_;
  QString caption_;
  bool takesPointer_ = true;
  bool takesDoubleClick_ = false;
  bool handCursor_ = false;
  bool urgent_ = false;
  bool toldOnStage_ = false;
  bool markingMasked_ = false;
};

}  // namespace platform
