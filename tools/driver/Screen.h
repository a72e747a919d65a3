#pragma once

#include "platform/Stage.h"

namespace driver {

// What an object is named by in a step.
struct Name {
  enum class Kind { Text, Phrase, Id, Point } kind = Kind::Point;
  QString words;
  // Of several that fit, from the back to the front.
  int number = 1;
  QPointF point;

  QString describe() const;
  // The words that are looked for, a phrase's in the language that is played.
  QString text() const;
};

// Looks at the display tree the way a person looks at the screen: what is hidden, off the screen or
// outside a mask is not there.
class Screen {
 public:
  using Found = platform::Ref<platform::DisplayObject>;

  explicit Screen(platform::Stage& stage) : stage_(stage) {}

  Found find(const Name& name) const;
  QRectF stageArea() const { return {0, 0, stage_.width(), stage_.height()}; }
  // Where a tap reaches the object and not something that lies over it, as near to the middle as
  // can be, in pixels of the stage. None when it is covered.
  std::optional<QPointF> reach(const platform::DisplayObject& object) const;
  // The class of what lies over the object's middle.
  QString coverOf(const platform::DisplayObject& object) const;
  QStringList texts() const { return texts(stage_); }
  QStringList texts(const platform::Container& container) const;
  // Everything that can be seen, from the back to the front; masks are not.
  QList<Found> all() const;
  // Everything that answers a finger, from the back to the front, covered things too.
  QList<Found> touchable() const;
  // Its id, its text or its class.
  QString nameOf(const platform::DisplayObject& object) const;
  // Every text and id that can be seen, a line each.
  QStringList contents() const;

 private:
  template <class Visitor>
  void visit(const platform::Container& container, const QRectF& window,
             const Visitor& visitor) const;
  QRectF areaOf(const platform::DisplayObject& object) const;
  bool takesTap(const platform::DisplayObject& object, const QPointF& point) const;
  QRectF seen(const platform::DisplayObject& object, const QRectF& window) const;

  platform::Stage& stage_;
};

}  // namespace driver
