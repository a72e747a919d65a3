#include "platform/Renderer.h"

#include <QPainter>
#include <QPainterPath>
#include <algorithm>
#include <chrono>

#include "platform/Container.h"
#include "platform/Drawing.h"
#include "platform/FilterPainter.h"
#include "platform/Shape.h"

namespace platform {

namespace {

// The longest side of a cached picture.
constexpr int kLongestLayer = 4096;
// How long a frame may prepare what is about to appear.
constexpr std::chrono::milliseconds kPreparing(8);
using Deadline = std::chrono::steady_clock::time_point;
constexpr QRect kReach(-0x8000, -0x8000, 0x10000, 0x10000);

constexpr double kPressedScale = 0.95;
constexpr double kLight = 0.88;
constexpr ColourMatrix kDarker{
    {kLight, 0, 0, 0, 0, 0, kLight, 0, 0, 0, 0, 0, kLight, 0, 0, 0, 0, 0, 1, 0}};

bool isMovedOnly(const QTransform& transform) {
  return transform.type() <= QTransform::TxTranslate;
}

// The pixels of a box inside `within`. Clipped first, since far coordinates would overflow.
QRect pixelsOf(const QRectF& box, const QRect& within) {
  return (box & QRectF(within)).toAlignedRect();
}

// Smoothed edges reach one pixel further.
QRect coveredBy(const QRectF& box, const QTransform& place, const QRect& within) {
  if (box.isNull()) return {};
  return pixelsOf(place.mapRect(box).adjusted(-1, -1, 1, 1), within);
}

// `meet` and `extend` run for every child of a big container. The functions of `QRect` that do the
// same are slower, because they are not inline.
bool meet(const QRect& a, const QRect& b) {
  return a.left() <= b.right() && b.left() <= a.right() && a.top() <= b.bottom() &&
         b.top() <= a.bottom();
}

void extend(QRect& box, const QRect& more) {
  if (more.right() < more.left()) return;
  if (box.right() < box.left()) {
    box = more;
    return;
  }
  box.setCoords(std::min(box.left(), more.left()), std::min(box.top(), more.top()),
                std::max(box.right(), more.right()), std::max(box.bottom(), more.bottom()));
}

// Adds a transparent edge, so that smoothing applies to the picture's edges, too. Ten times as fast
// as antialiasing.
QImage framed(const QImage& picture) {
  QImage result(picture.size() + QSize(2, 2), QImage::Format_ARGB32_Premultiplied);
  result.fill(Qt::transparent);
  QPainter painter(&result);
  painter.setCompositionMode(QPainter::CompositionMode_Source);
  painter.drawImage(1, 1, picture);
  return result;
}

bool shows(bool visible, double alpha, bool isMask) { return visible && alpha > 0 && !isMask; }

}  // namespace

// The picture that is being painted. Passes nest: each layer is painted in a pass of its own.
class Renderer::Pass {
 public:
  Pass(QImage& target, const QRect& clip, bool isStage = false, bool smoothing = false)
      : target(target),
        clip(clip),
        isStage(isStage),
        smoothing(smoothing),
        painter(&target),
        outer_(std::exchange(current_, this)) {}
  ~Pass() { current_ = outer_; }
  Pass(const Pass&) = delete;

  static Pass& current() { return *current_; }

  QImage& target;
  // What may be painted now: the area to repaint, clipped by the masks that apply.
  QRect clip;
  // Whether a stage is painted: only then is `drawn_` valid.
  const bool isStage;
  // Whether the caller wants every picture smoothed.
  const bool smoothing;
  QPainter painter;

 private:
  Pass* outer_;
  static Pass* current_;
};

Renderer::Pass* Renderer::Pass::current_ = nullptr;

// What the parents decide about an object.
struct Renderer::View {
  QTransform place;
  // Where the parent shows.
  QRect clip;
  // Whether everything below is repainted in any case.
  bool moved;
  // The list for objects that are not ready; null if nothing may wait.
  QList<Weak<DisplayObject>>* late;
  // Until when objects may be prepared.
  Deadline deadline;
  // Whether the parent was out of sight, so that `drawn_` is outdated for everything below.
  bool appears = false;
};

// The first pass.

Areas Renderer::changes(DisplayObject& root, const QRect& all, QList<QRect>& vacated,
                        QList<Weak<DisplayObject>>* late) {
  Areas changed;
  for (const QRect& area : std::exchange(vacated, {})) changed.add(area & all);
  update(root, {QTransform(), all, false, late, std::chrono::steady_clock::now() + kPreparing},
         changed);
  return changed;
}

void Renderer::update(DisplayObject& object, const View& parent, Areas& changed) {
  if (!parent.moved && !object.changed_ && !object.changedBelow_) return;
  const bool isVisible = shows(object.visible_, object.alpha_, bool(object.maskOf_));
  const QRect before = parent.appears ? QRect() : object.drawn_;
  if (parent.late && isVisible && before.isEmpty() && appearsWhole(object) &&
      !isReady(object, parent)) {
    object.drawn_ = QRect();
    parent.late->append(&object);
    return;
  }
  object.drawn_ = isVisible ? place(object, parent, changed) : QRect();
  // A layer changes as a whole.
  if (!parent.moved && (object.changed_ || needsLayer(object))) {
    changed.add(before);
    changed.add(object.drawn_);
  }
  object.changed_ = object.changedBelow_ = false;
}

// Returns the area that the object covers on the stage.
QRect Renderer::place(DisplayObject& object, const View& parent, Areas& changed) {
  View view = parent;
  view.place = placement(object) * parent.place;
  view.moved = parent.moved || object.changed_;
  view.appears = parent.appears || object.drawn_.isEmpty();
  const auto covered = [&](const QRectF& box) { return coveredBy(box, view.place, view.clip); };
  if (needsLayer(object)) return covered(layerBox(object));
  if (const auto seen = window(object)) view.clip = covered(*seen);
  const Container* container = object.asContainer();
  if (!container) return covered(object.paintedBounds());
  QRect drawn = covered(container->graphics().drawing().paintedBounds());
  for (const Ref<DisplayObject>& child : container->children_) {
    update(*child, view, changed);
    extend(drawn, child->drawn_);
  }
  return drawn;
}

// False for containers whose children may appear one by one.
bool Renderer::appearsWhole(const DisplayObject& object) {
  return object.appearsWhole_ || !object.asContainer() || needsLayer(object);
}

// Whether everything visible in the object can be painted now. Begins to prepare what cannot.
bool Renderer::isReady(const DisplayObject& object, const View& parent) {
  if (!object.visible_ || object.alpha_ == 0) return true;
  View view = parent;
  view.place = placement(object) * parent.place;
  if (const auto seen = window(object)) view.clip = pixelsOf(view.place.mapRect(*seen), view.clip);
  if (coveredBy(object.keptBounds(), view.place, view.clip).isEmpty()) return true;
  const Container* container = object.asContainer();
  if (!container) return object.prepare(std::chrono::steady_clock::now() < view.deadline);
  // Asks all children, so that their pictures are read in parallel.
  const auto count = std::ranges::count_if(
      container->children_, [&](const auto& child) { return !isReady(*child, view); });
  return count == 0;
}

QRectF Renderer::boxInParent(const DisplayObject& child) {
  if (needsLayer(child)) return placement(child).mapRect(QRectF(layerBox(child)));
  const std::optional<QRectF> seen = window(child);
  return child.placement().mapRect(seen ? child.paintedBounds() & *seen : child.paintedBounds());
}

// The second pass, and snapshots.

void Renderer::paintStage(const DisplayObject& root, QImage& picture, const QRect& area) {
  Pass pass(picture, area, true);
  pass.painter.setClipRect(area);
  pass.painter.fillRect(area, Qt::black);
  root.paint(pass.painter);
}

void Renderer::paintSnapshot(const DisplayObject& object, QImage& picture, const QTransform& place,
                             bool smoothing) {
  Pass pass(picture, picture.rect(), false, smoothing);
  pass.painter.setTransform(place);
  paintContent(object, pass.painter);
}

void Renderer::paintSnapshot(const QImage& source, QImage& picture, const QTransform& place,
                             bool smoothing) {
  Pass pass(picture, picture.rect(), false, smoothing);
  pass.painter.setTransform(place);
  paintPicture(pass.painter, QPoint(), source, smoothing);
}

void Renderer::paintChildren(const Container& container, QPainter& painter) {
  const Pass& pass = Pass::current();
  for (const Ref<DisplayObject>& child : container.children_) {
    if (!pass.isStage || meet(child->drawn_, pass.clip)) paintChild(*child, painter);
  }
}

void Renderer::paintChild(const DisplayObject& child, QPainter& painter) {
  if (!shows(child.visible_, child.alpha_, bool(child.maskOf_))) return;
  const QTransform parent = painter.transform();
  const double opacity = painter.opacity();
  painter.setTransform(placement(child) * parent);
  if (child.alpha_ < 1) painter.setOpacity(opacity * child.alpha_);
  paintContent(child, painter);
  if (child.alpha_ < 1) painter.setOpacity(opacity);
  painter.setTransform(parent);
}

void Renderer::paintContent(const DisplayObject& object, QPainter& painter) {
  const QTransform place = painter.transform();
  const std::optional<QRectF> seen = window(object);
  // A rotated clip would be slow and have rough edges.
  if (needsLayer(object) || (seen && place.type() > QTransform::TxScale)) {
    const QTransform scale = layerScale(object, place);
    const DisplayObject::Layer& layer = layerOf(object, scale);
    if (layer.picture.isNull()) return;
    painter.setTransform(scale.inverted() * place);
    paintPicture(painter, layer.origin, layer.picture, true);
    painter.setTransform(place);
    return;
  }
  if (!seen) return object.paint(painter);
  Pass& pass = Pass::current();
  const QRect around = pass.clip;
  pass.clip &= (place.mapRect(*seen) & QRectF(kReach)).toRect();
  if (!pass.clip.isEmpty()) {
    painter.save();
    painter.resetTransform();
    painter.setClipRect(pass.clip);
    painter.setTransform(place);
    object.paint(painter);
    painter.restore();
  }
  pass.clip = around;
}

void Renderer::paintPicture(QPainter& painter, const QPoint& at, const QImage& picture,
                            bool smoothing) {
  const QTransform place = painter.transform();
  if (isMovedOnly(place)) {
    // On whole pixels, the picture needs no smoothing and is painted twenty times as fast.
    painter.resetTransform();
    painter.drawImage(QPointF(at.x() + place.dx(), at.y() + place.dy()).toPoint(), picture);
    painter.setTransform(place);
  } else if (smoothing || Pass::current().smoothing) {
    if (place.type() > QTransform::TxScale)
      paintInStrips(painter, at - QPoint(1, 1), framed(picture));
    else
      paintInStrips(painter, at, picture);
  } else {
    painter.drawImage(at, picture);
  }
}

void Renderer::paintInStrips(QPainter& painter, const QPoint& at, const QImage& picture) {
  Pass& pass = Pass::current();
  const QTransform place = painter.transform();
  const QRect covered =
      pixelsOf(place.mapRect(QRectF(at, picture.size())).adjusted(-1, -1, 1, 1), pass.clip);
  for (int y = covered.top(); y <= covered.bottom(); y += kMostRows) {
    // Each strip is an image of its own in the target's memory. If it were only a clip, Qt would
    // still count all rows and start several threads.
    const int height = std::min(kMostRows, covered.bottom() + 1 - y);
    uchar* first = pass.target.scanLine(y) + covered.left() * (pass.target.depth() / 8);
    QImage strip(first, covered.width(), height, pass.target.bytesPerLine(), pass.target.format());
    QPainter part(&strip);
    part.setRenderHint(QPainter::SmoothPixmapTransform);
    part.setOpacity(painter.opacity());
    part.setTransform(place * QTransform::fromTranslate(-covered.left(), -y));
    part.drawImage(at, picture);
  }
}

// The button under the finger.

Weak<DisplayObject> Renderer::pressed_;

void Renderer::press(DisplayObject* button) {
  const Ref<DisplayObject> before = pressed_.hold();
  pressed_ = button;
  for (DisplayObject* changed : {before.get(), button}) {
    if (changed) changed->invalidatePicture();
  }
}

QTransform Renderer::placement(const DisplayObject& object) {
  if (&object != pressed()) return object.placement();
  const QPointF middle = object.keptBounds().center();
  QTransform smaller = QTransform::fromTranslate(middle.x(), middle.y());
  smaller.scale(kPressedScale, kPressedScale);
  smaller.translate(-middle.x(), -middle.y());
  return smaller * object.placement();
}

// Masks, filters and layers.

QTransform Renderer::maskPlacement(const DisplayObject& object) {
  const DisplayObject& mask = *object.mask_;
  // A mask without a parent counts as the object's sibling.
  if (!mask.parent_ || mask.parent_ == object.parent_) {
    return mask.placement() * object.placement().inverted();
  }
  return mask.placementOnStage() * object.placementOnStage().inverted();
}

// The part of the object that shows, if its mask is one upright rectangle. A clip will do then.
std::optional<QRectF> Renderer::window(const DisplayObject& object) {
  const DisplayObject* mask = object.mask_.get();
  if (!mask || !mask->filters_.isEmpty() || mask->alpha_ < 1 || mask->mask_) return std::nullopt;
  const Graphics* graphics = nullptr;
  if (const Shape* shape = dynamic_cast<const Shape*>(mask)) graphics = &shape->graphics();
  if (const Container* container = mask->asContainer(); container && !container->childCount()) {
    graphics = &container->graphics();
  }
  if (!graphics || !graphics->drawing().isOpaqueRectangle()) return std::nullopt;
  const QTransform place = maskPlacement(object);
  if (place.type() > QTransform::TxScale) return std::nullopt;
  return place.mapRect(graphics->bounds());
}

bool Renderer::needsLayer(const DisplayObject& object) {
  return &object == pressed() || !object.filters_.isEmpty() || (object.mask_ && !window(object)) ||
         (object.alpha_ < 1 && object.blendMode_ == QLatin1String("layer"));
}

// The pixels that the object covers with its filters, in its own coordinates.
QRect Renderer::layerBox(const DisplayObject& object) {
  QRect box = pixelsOf(object.paintedBounds(), kReach);
  if (object.mask_ && object.filters_.isEmpty()) {
    box &= pixelsOf(maskPlacement(object).mapRect(object.mask_->paintedBounds()), kReach);
  }
  for (const Filter& filter : object.filters_) box = box.marginsAdded(filterMargins(filter));
  return QRect(box.topLeft(), box.size().boundedTo({kLongestLayer, kLongestLayer}));
}

// Layers have the resolution at which they are shown, since small drawings may be stretched. But
// filters work in the object's own pixels.
QTransform Renderer::layerScale(const DisplayObject& object, const QTransform& place) {
  if (&object == pressed() || !object.filters_.isEmpty() || place.type() != QTransform::TxScale)
    return {};
  return QTransform::fromScale(std::abs(place.m11()), std::abs(place.m22()));
}

const DisplayObject::Layer& Renderer::layerOf(const DisplayObject& object,
                                              const QTransform& scale) {
  std::unique_ptr<DisplayObject::Layer>& kept = const_cast<DisplayObject&>(object).layer_;
  if (kept && (kept->picture.isNull() || kept->scale == scale)) return *kept;
  QRect box = pixelsOf(scale.mapRect(QRectF(layerBox(object))), kReach);
  box.setSize(box.size().boundedTo({kLongestLayer, kLongestLayer}));
  // Empty while it is painted, in case the mask contains what it masks.
  kept.reset(new DisplayObject::Layer{QImage(), box.topLeft(), scale});
  if (box.isEmpty()) return *kept;

  QImage picture(box.size(), QImage::Format_ARGB32_Premultiplied);
  picture.fill(Qt::transparent);
  const QTransform place = scale * QTransform::fromTranslate(-box.x(), -box.y());
  {
    Pass pass(picture, picture.rect());
    pass.painter.setTransform(place);
    object.paint(pass.painter);
  }
  for (const Filter& filter : object.filters_) applyFilter(picture, filter);
  if (&object == pressed()) applyFilter(picture, kDarker);
  if (object.mask_) cutByMask(picture, object, place);
  kept.reset(new DisplayObject::Layer{picture, box.topLeft(), scale});
  return *kept;
}

void Renderer::cutByMask(QImage& picture, const DisplayObject& object, const QTransform& place) {
  QImage mask(picture.size(), QImage::Format_ARGB32_Premultiplied);
  mask.fill(Qt::transparent);
  {
    Pass pass(mask, mask.rect());
    pass.painter.setTransform(maskPlacement(object) * place);
    pass.painter.setOpacity(object.mask_->alpha_);
    paintContent(*object.mask_, pass.painter);
  }
  QPainter painter(&picture);
  painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
  painter.drawImage(0, 0, mask);
}

}  // namespace platform
