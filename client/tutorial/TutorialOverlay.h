#pragma once

#include "client/assets/TutorialAssets.h"

namespace der2::tutorial {

// Lies over the game during the tutorial: a veil with holes where the player should look, arrows,
// and windows. Only the windows take pointer events. Positions are in screen pixels. Holes and
// arrows appear once the objects they belong to are on the screen.
class TutorialOverlay : public platform::Container {
 public:
  TutorialOverlay();

  // The angle decides on which side of the object the arrow stands: 0 below it, 90 left of it, 180
  // above it and 270 right of it. `lift` moves the arrow up.
  void pointAtObject(const platform::DisplayObject& object, double angle, double lift = 0);
  // The arrow stands `radius` away from the point.
  void pointAt(const QPointF& point, double angle, double radius);
  void selectArea(const QRectF& area);
  void selectObject(const platform::DisplayObject& object, double padding);
  // Also removes the selected areas.
  void hidePointers();

  void addTooltip(const QString& text, const QRectF& place);
  void hideTooltips();

  // The parent of the text panel. The veil is also shown while the panel is open.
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
