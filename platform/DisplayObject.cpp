#include "platform/DisplayObject.h"

#include <QPainter>
#include <QTransform>
#include <cmath>

#include "platform/Container.h"
#include "platform/Frames.h"
#include "platform/PerRun.h"
#include "platform/Renderer.h"
#include "platform/Stage.h"

namespace platform {

namespace {

const QString kEnterFrame = QStringLiteral("enterFrame");

// The properties that tweens set by name, through the virtual setters.
struct Property {
  const char16_t* name;
  double (*get)(const DisplayObject&);
  void (*set)(DisplayObject&, double);
};
using D = DisplayObject;
const Property kProperties[] = {
    {u"x", [](const D& o) { return o.x(); }, [](D& o, double v) { o.setX(v); }},
    {u"y", [](const D& o) { return o.y(); }, [](D& o, double v) { o.setY(v); }},
    {u"alpha", [](const D& o) { return o.alpha(); }, [](D& o, double v) { o.setAlpha(v); }},
    {u"scaleX", [](const D& o) { return o.scaleX(); }, [](D& o, double v) { o.setScaleX(v); }},
    {u"scaleY", [](const D& o) { return o.scaleY(); }, [](D& o, double v) { o.setScaleY(v); }},
    {u"rotation", [](const D& o) { return o.rotation(); },
     [](D& o, double v) { o.setRotation(v); }},
    {u"width", [](const D& o) { return o.width(); }, [](D& o, double v) { o.setWidth(v); }},
    {u"height", [](const D& o) { return o.height(); }, [](D& o, double v) { o.setHeight(v); }},
    {u"visible", [](const D& o) { return o.visible() ? 1.0 : 0.0; },
     [](D& o, double v) { o.setVisible(v != 0); }}};

const Property* propertyNamed(QStringView name) {
  for (const Property& property : kProperties) {
    if (name == QStringView(property.name)) return &property;
  }
  return nullptr;
}

}  // namespace

DisplayObject::DisplayObject() = default;

DisplayObject::~DisplayObject() {
  if (!mask_) return;
  mask_->maskOf_ = nullptr;
  mask_->invalidateAround();
}

void DisplayObject::setX(double x) {
  if (x_ == x || !std::isfinite(x)) return;
  x_ = x;
  invalidatePlace();
}

void DisplayObject::setY(double y) {
  if (y_ == y || !std::isfinite(y)) return;
  y_ = y;
  invalidatePlace();
}

void DisplayObject::moveTo(double x, double y) {
  setX(x);
  setY(y);
}

void DisplayObject::moveBy(double x, double y) { moveTo(this->x() + x, this->y() + y); }

void DisplayObject::setScaleX(double scale) {
  if (scaleX_ == scale || !std::isfinite(scale)) return;
  scaleX_ = scale;
  invalidatePlace();
}

void DisplayObject::setScaleY(double scale) {
  if (scaleY_ == scale || !std::isfinite(scale)) return;
  scaleY_ = scale;
  invalidatePlace();
}

void DisplayObject::setScale(double scale) {
  setScaleX(scale);
  setScaleY(scale);
}

void DisplayObject::setRotation(double degrees) {
  if (!std::isfinite(degrees)) return;
  const double turned = std::remainder(degrees, 360.0);
  if (rotation_ == turned) return;
  rotation_ = turned;
  invalidatePlace();
}

void DisplayObject::setAlpha(double alpha) {
  const double held = std::clamp(std::isnan(alpha) ? 0 : alpha, 0.0, 1.0);
  if (alpha_ == held) return;
  alpha_ = held;
  invalidateAround();
}

void DisplayObject::setVisible(bool visible) {
  if (visible_ == visible) return;
  visible_ = visible;
  invalidateAround();
}

void DisplayObject::setBlendMode(const QString& mode) {
  blendMode_ = mode;
  invalidateAround();
}

void DisplayObject::setFilters(const QList<Filter>& filters) {
  if (filters_ == filters) return;
  filters_ = filters;
  invalidatePicture();
}

// A mask must neither contain the object nor be masked by it: they would keep each other alive.
bool DisplayObject::canMask(const DisplayObject& object) const {
  for (const DisplayObject* at = this; at; at = at->mask_.get()) {
    if (at == &object || (at->asContainer() && at->asContainer()->hasChild(&object))) return false;
  }
  return true;
}

void DisplayObject::setMask(const Ref<DisplayObject>& mask) {
  if (mask_ == mask || (mask && !mask->canMask(*this))) return;
  if (const Ref<DisplayObject> before = std::exchange(mask_, nullptr)) {
    before->maskOf_ = nullptr;
    before->invalidateAround();
  }
  if (mask) {
    // A mask shows only one object at a time.
    if (const Ref<DisplayObject> other = mask->maskOf_.hold()) other->setMask(nullptr);
    mask_ = mask;
    mask->maskOf_ = this;
    mask->invalidateAround();
  }
  invalidatePicture();
}

QTransform DisplayObject::placement() const {
  QTransform place = QTransform::fromTranslate(x_, y_);
  if (rotation_ != 0) place.rotate(rotation_);
  if (scaleX_ != 1 || scaleY_ != 1) place.scale(scaleX_, scaleY_);
  return place;
}

QTransform DisplayObject::placementOnStage() const {
  QTransform place = placement();
  for (const DisplayObject* at = parent_; at; at = at->parent_) place *= at->placement();
  return place;
}

const QRectF& DisplayObject::keptBounds() const {
  if (!boundsKept_) {
    bounds_ = contentBounds();
    boundsKept_ = true;
  }
  return bounds_;
}

QRectF DisplayObject::boundsInParent() const { return placement().mapRect(keptBounds()); }

double DisplayObject::width() const { return boundsInParent().width(); }
double DisplayObject::height() const { return boundsInParent().height(); }

void DisplayObject::setWidth(double width) {
  const double content = keptBounds().width();
  if (content == 0 || !std::isfinite(width)) return;
  const double now = boundsInParent().width();
  // Scales in proportion, which is exact unless the object is rotated. If the object has no width
  // so far, the width of its content counts.
  setScaleX(now == 0 || scaleX_ == 0 ? width / content : scaleX_ * width / now);
}

void DisplayObject::setHeight(double height) {
  const double content = keptBounds().height();
  if (content == 0 || !std::isfinite(height)) return;
  const double now = boundsInParent().height();
  setScaleY(now == 0 || scaleY_ == 0 ? height / content : scaleY_ * height / now);
}

QRectF DisplayObject::getBounds(const DisplayObject* space) const {
  if (!space || space == this) return keptBounds();
  return (placementOnStage() * space->placementOnStage().inverted()).mapRect(keptBounds());
}

QString DisplayObject::name() const {
  if (name_.isNull()) {
    static PerRun<int> count;
    name_ = "instance" + QString::number(++*count);
  }
  return name_;
}

Stage* DisplayObject::stage() const {
  const DisplayObject* top = this;
  while (top->parent_) top = top->parent_;
  return top->asStage();
}

bool DisplayObject::isShown() const {
  const DisplayObject* top = this;
  while (top->visible_ && top->parent_) top = top->parent_;
  return top->visible_ && top->asStage();
}

QPointF DisplayObject::toStage(const QPointF& point) const { return placementOnStage().map(point); }

QPointF DisplayObject::fromStage(const QPointF& point) const {
  return placementOnStage().inverted().map(point);
}

double DisplayObject::mouseX() const {
  const Stage* top = stage();
  return top ? fromStage(top->pointer()).x() : 0;
}

double DisplayObject::mouseY() const {
  const Stage* top = stage();
  return top ? fromStage(top->pointer()).y() : 0;
}

bool DisplayObject::hasNumber(QStringView name) const { return propertyNamed(name) != nullptr; }

double DisplayObject::number(QStringView name) const {
  const Property* property = propertyNamed(name);
  return property ? property->get(*this) : Object::number(name);
}

void DisplayObject::setNumber(QStringView name, double value) {
  const Property* property = propertyNamed(name);
  if (!property) return Object::setNumber(name, value);
  property->set(*this, value);
}

DisplayObject* DisplayObject::hit(const QPointF& point) {
  return keptBounds().contains(point) ? this : nullptr;
}

DisplayObject* DisplayObject::hitThroughMask(const QPointF& point) {
  if (mask_ && !mask_->getBounds(this).contains(point)) return nullptr;
  return hit(point);
}

void DisplayObject::invalidatePicture() {
  layer_.reset();
  invalidateAround();
}

void DisplayObject::invalidateMasked() {
  // An object that was put below its own mask would come back here without end.
  if (markingMasked_) return;
  markingMasked_ = true;
  invalidatePicture();
  markingMasked_ = false;
}

void DisplayObject::invalidateAround() {
  changed_ = true;
  if (mask_) layer_.reset();
  if (maskOf_) maskOf_->invalidateMasked();
  for (DisplayObject* at = parent_; at; at = at->parent_) {
    at->changedBelow_ = true;
    at->layer_.reset();
    if (at->maskOf_) at->maskOf_->invalidateMasked();
  }
}

void DisplayObject::invalidatePlace() {
  invalidateAround();
  for (DisplayObject* at = parent_; at && at->boundsKept_; at = at->parent_) {
    at->boundsKept_ = false;
  }
}

void DisplayObject::invalidateBounds() {
  invalidatePicture();
  for (DisplayObject* at = this; at && at->boundsKept_; at = at->parent_) at->boundsKept_ = false;
}

EventDispatcher* DisplayObject::eventParent() const { return parent_; }

void DisplayObject::listensChanged(const QString& type, bool listens) {
  if (type != kEnterFrame) return;
  if (listens)
    frames::add(*this);
  else
    frames::remove(*this);
}

void DisplayObject::enterFrame() { dispatchHere(make<Event>(kEnterFrame)); }

void DisplayObject::tellEntered() {
  const bool parentKnows = parent_ && (parent_->toldOnStage_ || parent_->asStage());
  if (toldOnStage_ || !parentKnows || !stage()) return;
  toldOnStage_ = true;
  const Ref<DisplayObject> self(this);
  dispatchHere(make<Event>("addedToStage"));
  if (!asContainer()) return;
  const std::vector<Ref<DisplayObject>> children = asContainer()->children_;
  for (const Ref<DisplayObject>& child : children) {
    if (child->parent_ == this) child->tellEntered();
  }
}

void DisplayObject::tellLeaving() {
  if (!toldOnStage_) return;
  toldOnStage_ = false;
  const Ref<DisplayObject> self(this);
  if (Stage* top = stage()) top->forget(*this);
  dispatchHere(make<Event>("removedFromStage"));
  if (!asContainer()) return;
  const std::vector<Ref<DisplayObject>> children = asContainer()->children_;
  for (const Ref<DisplayObject>& child : children) {
    // A handler may have put this object back on the stage: then nothing below it leaves.
    if (child->parent_ == this && !toldOnStage_) child->tellLeaving();
  }
}

}  // namespace platform
