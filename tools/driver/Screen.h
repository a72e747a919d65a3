#pragma once

#include "platform/Stage.h"

namespace driver {

// How a step names an object.
struct Name {
  enum class Kind { Text, Phrase, Id, Point } kind = Kind::Point;
  QString words;
  // Which one to take if several fit, counted from the back to the front.
  int number = 1;
  QPointF point;

  QString describe() const;
  // The text to look for. A phrase is looked up in the current language.
  QString text() const;
};

// Sees the display tree as a person sees the screen: without what is hidden, off the screen or
// outside a mask.
class Screen {
 public:
  using Found = platform::Ref<platform::DisplayObject>;

  explicit Screen(platform::Stage& stage) : stage_(stage) {}

  Found find(const Name& name) const;
  QRectF stageArea() const { return {0, 0, stage_.width(), stage_.height()}; }
  // A point of the stage where a tap reaches the object, near its middle if possible. None if the
  // object is covered.
  std::optional<QPointF> reach(const platform::DisplayObject& object) const;
  // The class of what lies over the object's middle.
  QString coverOf(const platform::DisplayObject& object) const;
  QStringList texts() const { return texts(stage_); }
  QStringList texts(const platform::Container& container) const;
  // All visible objects without masks, from the back to the front.
  QList<Found> all() const;
  // All visible objects that react to taps, from the back to the front, including covered ones.
  QList<Found> touchable() const;
  // Its id, its text or its class.
  QString nameOf(const platform::DisplayObject& object) const;
  // All visible texts and ids, one per line.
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
