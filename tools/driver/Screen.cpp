/*
 * Walks the display tree from the stage downwards and narrows a window at each level, so that
 * searches and lists contain just the objects that have a visible area left. `visit` does this
 * walk and `seen` works out what remains of one object; `areaOf` gets the same area by going from
 * an object up to the stage. `find` turns a `Name` into an object, and `reach` then looks for a
 * point where a tap gets to it. Nothing is kept between calls: each one reads the tree as it is at
 * that moment.
 */
#include "Screen.h"

#include <QSet>

#include "client/Document.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "platform/Text.h"
#include "platform/TextField.h"

namespace driver {

using platform::Container;
using platform::DisplayObject;
using platform::Ref;

namespace {

// `simplified` turns line breaks and runs of spaces into single spaces, so a text that wraps on
// the screen still equals the words on one line of a step.
QString textOf(const DisplayObject& object) {
  const auto* field = dynamic_cast<const platform::TextField*>(&object);
  return (field ? field->text() : object.caption()).simplified();
}

// The name by which a step finds the object; empty if it only has generated names.
QString idOf(const DisplayObject& object) {
  // The first usable name wins. A generated one is passed over, so an object with a generated id
  // can still go by its own name.
  for (const QString& id : {der2::registeredId(object), object.id(), object.name()}) {
    if (!id.isEmpty() && !id.startsWith("GComp_") && !id.startsWith("instance")) return id;
  }
  return {};
}

// A text of the game in the current language, or its longest part between variables.
QString phrase(const QString& id) {
  const der2::core::Localization* texts = der2::common::IMVCActor::localization();
  if (!texts) return {};
  // The screen shows values in place of the variables, so just the fixed parts can be found there.
  // Of the parts "Hello " and ", welcome back" the second is taken, as it is longer.
  const QStringList parts =
      platform::plainText(texts->getText(id)).split(der2::core::Localization::variable());
  return std::ranges::max_element(parts, {}, &QString::size)->simplified();
}

bool answersTo(const DisplayObject& object, const QString& id) {
  return object.id() == id || object.name() == id;
}

}  // namespace

QString Name::describe() const {
  if (kind == Kind::Point) return QString("%1 %2").arg(point.x()).arg(point.y());
  if (kind == Kind::Phrase) return "the phrase " + words + " (\"" + text() + "\")";
  return kind == Kind::Text ? "the text \"" + words + '"' : "the id " + words;
}

QString Name::text() const { return kind == Kind::Phrase ? phrase(words) : words; }

// The visible part of an object on the stage; `window` is what its parents leave free.
QRectF Screen::seen(const DisplayObject& object, const QRectF& window) const {
  // An empty rectangle means that nothing can be seen; `visit` then leaves out the object with all
  // that is inside it. A mask counts by its bounding box, whatever its shape.
  if (!object.visible() || object.alpha() <= 0) return {};
  const QRectF area = object.getBounds(&stage_) & window;
  return object.mask() ? area & object.mask()->getBounds(&stage_) : area;
}

// Calls the visitor for a parent before its children and for children by their index, hence from
// the back to the front. Each child gets the area that its parent has left, not the full window.
template <class Visitor>
void Screen::visit(const Container& container, const QRectF& window, const Visitor& visitor) const {
  for (int i = 0; i < container.childCount(); ++i) {
    const Ref<DisplayObject> child = container.childAt(i);
    const QRectF area = seen(*child, window);
    if (area.isEmpty()) continue;
    visitor(child, area);
    if (const auto* inner = dynamic_cast<const Container*>(child.get())) {
      visit(*inner, area, visitor);
    }
  }
}

Screen::Found Screen::find(const Name& name) const {
  Found exact;
  Found close;
  int exactly = 0;
  int closely = 0;
  // Even a registered element must turn up in the walk below to be found, so one that is hidden
  // gives no result.
  const Found registered =
      name.kind == Name::Kind::Id ? Found(der2::registeredElement(name.words)) : nullptr;
  const QString words = name.text();
  visit(stage_, stageArea(), [&](const Found& object, QRectF) {
    if (name.kind == Name::Kind::Id) {
      const bool fits = object == registered || answersTo(*object, name.words);
      if (fits && ++exactly == name.number) exact = object;
      return;
    }
    // An exact text adds to both counts. For "Join" #2 among "Join", "Join now" and "Join",
    // `close` is the second and `exact` the third, which is returned. Without the third, the
    // result is "Join now".
    const QString text = textOf(*object);
    if (text.isEmpty() || words.isEmpty()) return;
    if (text.compare(words, Qt::CaseInsensitive) == 0 && ++exactly == name.number) {
      exact = object;
    }
    if (text.contains(words, Qt::CaseInsensitive) && ++closely == name.number) close = object;
  });
  return exact ? exact : close;
}

// Clips by the object first and then by each parent. The order does not change an intersection,
// and one hidden parent makes the result empty.
QRectF Screen::areaOf(const DisplayObject& object) const {
  QRectF area = stageArea();
  for (const DisplayObject* at = &object; at && at != &stage_; at = at->parent()) {
    area = seen(*at, area);
  }
  return area;
}

std::optional<QPointF> Screen::reach(const DisplayObject& object) const {
  // The middle of a text's box may lie beside its button, and that of a ring in its hole.
  static constexpr double kParts[] = {0.5, 0.3, 0.7, 0.1, 0.9};
  const QRectF area = areaOf(object);
  // Tries 25 points, the middle row first. In an area of 100 by 40 they begin with (50, 20), (30,
  // 20) and (70, 20).
  for (const double down : kParts) {
    for (const double across : kParts) {
      const QPointF point = area.topLeft() + QPointF(area.width() * across, area.height() * down);
      if (takesTap(object, point)) return point;
    }
  }
  return std::nullopt;
}

QString Screen::coverOf(const DisplayObject& object) const {
  return stage_.objectUnder(areaOf(object).center())->qualifiedName();
}

bool Screen::takesTap(const DisplayObject& object, const QPointF& point) const {
  const DisplayObject* under = stage_.objectUnder(point);
  if (!stage_.hearsTaps(*under, point)) return false;
  // A button's text may let taps through to the plate beside it, below the same parent.
  const Container* group = object.parent();
  // The stage and its direct children are no groups: they hold so much that an unrelated object
  // could pass for a part of the button.
  const bool grouped = group && group != &stage_ && group->parent() != &stage_;
  const auto* around = dynamic_cast<const Container*>(under);
  const auto* self = dynamic_cast<const Container*>(&object);
  return (around && around != &stage_ && around->hasChild(&object)) || under == &object ||
         (self && self->hasChild(under)) || (grouped && group->hasChild(under));
}

QStringList Screen::texts(const Container& container) const {
  QStringList texts;
  visit(container, areaOf(container), [&](const Found& object, QRectF) {
    if (const QString text = textOf(*object); !text.isEmpty()) texts += text;
  });
  return texts;
}

QList<Screen::Found> Screen::all() const {
  QList<Found> objects;
  QSet<const DisplayObject*> masks;
  visit(stage_, stageArea(), [&](const Found& object, QRectF) {
    objects += object;
    // Masks are gathered during the walk and removed after it, because a mask may come before the
    // object that uses it.
    masks += object->mask();
  });
  objects.removeIf([&](const Found& object) { return masks.contains(object.get()); });
  return objects;
}

QList<Screen::Found> Screen::touchable() const {
  QList<Found> objects;
  visit(stage_, areaOf(stage_), [&](const Found& object, QRectF) {
    const auto* field = dynamic_cast<const platform::TextField*>(object.get());
    const bool listens =
        std::ranges::any_of(QStringList{"click", "mouseDown", "mouseUp"},
                            [&](auto& type) { return object->hasEventListener(type); });
    if (listens || (field && field->input())) objects += object;
  });
  return objects;
}

QString Screen::nameOf(const DisplayObject& object) const {
  if (const QString id = idOf(object); !id.isEmpty()) return id;
  if (const QString text = textOf(object); !text.isEmpty()) return '"' + text + '"';
  // A container without an id or text of its own goes by the first visible text inside it, such as
  // the label of a button.
  const auto* container = dynamic_cast<const Container*>(&object);
  const QStringList inside = container ? texts(*container) : QStringList();
  return inside.isEmpty() ? object.qualifiedName() : '"' + inside.first() + '"';
}

QStringList Screen::contents() const {
  QStringList lines;
  visit(stage_, stageArea(), [&](const Found& object, QRectF at) {
    const QString place = QString(" at %1 %2").arg(at.center().x()).arg(at.center().y());
    if (const QString text = textOf(*object); !text.isEmpty()) {
      lines += "text \"" + text + '"' + place;
    }
    if (const QString id = idOf(*object); !id.isEmpty()) lines += "id " + id + place;
  });
  return lines;
}

}  // namespace driver
