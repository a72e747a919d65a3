#pragma once

#include "client/assets/TutorialAssets.h"

namespace der2::tutorial {

// What the tutorial lays over the game: a veil with holes where the player should look, arrows, and
// windows. Only the windows take the pointer. Places are screen pixels. Holes and arrows change
// when what they show is on screen.
class TutorialOverlay : public platform::Container {
 public:
  TutorialOverlay();

  // The side of an element on which an arrow stands follows from its angle: 0 below it, 90 left of
  // it, 180 above it and 270 right of it.
  void pointAtObject(const platform::DisplayObject& object, double angle, double lift = 0);
  // Stands `radius` before the point.
  void pointAt(const QPointF& point, double angle, double radius);
  void selectArea(const QRectF& area);
  void selectObject(const platform::DisplayObject& object, double padding);
  // Arrows and areas.
  void hidePointers();

  void addTooltip(const QString& text, const QRectF& place);
  void hideTooltips();

  // Where the text panel lies. The veil also stands while that is open.
  const Ref<platform::Container>& windows() const { return windows_; }
  void setPanelOpened(bool opened);

 private:
  void addPointer(const Ref<assets::TutorialArrow>& arrow, const QPointF& place, double angle);
  static QRectF placeOf(const platform::DisplayObject& object);
  void pointersChanged();
  void onFrame();
  void redrawAreas();

  const Ref<platform::Shape> veil_;
  const Ref<platform::Container> windows_;
  const Ref<platform::Container> arrows_;
  QList<Ref<assets::TutorialArrow>> pointers_;
  QList<Ref<assets::ToolTipView>> tooltips_;
  QList<QRectF> areas_;
  QList<Weak<const platform::DisplayObject>> targets_;
  bool panelOpened_ = false;
  int framesWaited_ = 0;
};

}  // namespace der2::tutorial
