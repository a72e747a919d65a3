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

// Something that is drawn, has a place in the tree and takes the pointer. Works fully off the tree.
// `width`, `height` and bounds are the extent of drawings and children (hidden ones too), never of
// outlines and filters; they are kept until something below changes.
class DisplayObject : public EventDispatcher {
 public:
  // Place along the parent's axes. Positions are reals in real screen pixels.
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

  // The size of the bounds along the parent's axes, own scale and rotation included. Writing one
  // changes the scale; on an object of size 0 it changes nothing.
  virtual double width() const;
  virtual double height() const;
  virtual void setWidth(double width);
  virtual void setHeight(double height);
  // The bounds along the axes of `space`, or along the object's own without one.
  virtual QRectF getBounds(const DisplayObject* space = nullptr) const;

  QString name() const;
  void setName(const QString& name) { name_ = name; }
  // A text by which a scroller finds its items. The kit's elements give their registered id here.
  virtual QString id() const { return id_; }
  virtual void setId(const QString& id) { id_ = id; }

  // The words that a picture shows, for tools and screen readers: it has no text field to ask.
  const QString& caption() const { return caption_; }
  void setCaption(const QString& text) { caption_ = text; }

  Container* parent() const { return parent_; }
  Stage* stage() const;
  bool isOnStage() const { return stage() != nullptr; }
  // Whether it is on the stage, and neither hidden itself nor within anything that is.
  bool isShown() const;

  QPointF toStage(const QPointF& point) const;
  QPointF fromStage(const QPointF& point) const;
  // The pointer's position in this object's coordinates.
  double mouseX() const;
  double mouseY() const;

  // The mask is not drawn itself; its alpha decides what shows. An object masks one other.
  DisplayObject* mask() const { return mask_.get(); }
  virtual void setMask(const Ref<DisplayObject>& mask);
  const QList<Filter>& filters() const { return filters_; }
  void setFilters(const QList<Filter>& filters);

  // Whether the object's own area takes the pointer or lets it fall through.
  bool takesPointer() const { return takesPointer_; }
  void setTakesPointer(bool takes) { takesPointer_ = takes; }
  bool takesDoubleClick() const { return takesDoubleClick_; }
  void setTakesDoubleClick(bool takes) { takesDoubleClick_ = takes; }
  // Only stored: a phone shows no pointer.
  void setHandCursor(bool hand) { handCursor_ = hand; }
  bool handCursor() const { return handCursor_; }
  // Hears taps even in the moment after the screen has changed: the player's time runs.
  void setUrgent(bool urgent) { urgent_ = urgent; }
  bool urgent() const { return urgent_; }
  // A screen: on a stage that waits for pictures it shows as soon as it can as a whole.
  void setAppearsWhole(bool whole) { appearsWhole_ = whole; }
  // Only stored: pictures with filters are kept anyway.
  void setCacheAsBitmap(bool cache) { cacheAsBitmap_ = cache; }
  bool cacheAsBitmap() const { return cacheAsBitmap_; }
  // "normal", or "layer", which fades the object and its children as one picture.
  void setBlendMode(const QString& mode);
  const QString& blendMode() const { return blendMode_; }

  // "x", "y", "width", "height", "scaleX", "scaleY", "rotation", "alpha" and "visible", through the
  // overrides. Classes with more numbers add theirs.
  bool hasNumber(QStringView name) const override;
  double number(QStringView name) const override;
  void setNumber(QStringView name, double value) override;

 protected:
  DisplayObject();
  ~DisplayObject() override;

  // The extent of the object's own content in its own coordinates.
  virtual QRectF contentBounds() const = 0;
  // What it really draws on, with outlines and the filters of children.
  virtual QRectF paintedBounds() const { return contentBounds(); }
  // Gets what takes long ready for painting, and gives whether it is. What only this thread can do
  // is done if there is time.
  virtual bool prepare(bool /*hasTime*/) const { return true; }
  // Draws the object's own content and children in its own coordinates.
  virtual void paint(QPainter& painter) const = 0;
  // The topmost object below the point (own coordinates) that takes the pointer, or none.
  virtual DisplayObject* hit(const QPointF& point);

  // The same, but nothing outside the mask.
  DisplayObject* hitThroughMask(const QPointF& point);
  // Whether the pointer can find this object itself; pictures and shapes give it to their
  // container.
  virtual bool isTarget() const { return true; }
  virtual Stage* asStage() const { return nullptr; }
  virtual const Container* asContainer() const { return nullptr; }
  // Runs once a frame while somebody listens to "enterFrame".
  void enterFrame();

  // What the object shows has changed / what it covers has changed too.
  void invalidatePicture();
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

  // Its own coordinates seen from the parent's.
  QTransform placement() const;
  QTransform placementOnStage() const;
  const QRectF& keptBounds() const;
  QRectF boundsInParent() const;
  // Where, or whether, it shows has changed: its own kept picture still holds.
  void invalidateAround();
  // The same, and its parent must be measured anew.
  void invalidatePlace();
  // The mask that shows this object has changed.
  void invalidateMasked();
  bool canMask(const DisplayObject& object) const;
  void tellEntered();
  void tellLeaving();

  // First what the painter asks every child for, so that it lies close together.
  // What has changed since the last picture, and where this was drawn on it.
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
  bool cacheAsBitmap_ = false;
  bool toldOnStage_ = false;
  bool markingMasked_ = false;
};

}  // namespace platform
