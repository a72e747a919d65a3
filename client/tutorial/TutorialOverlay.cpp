/*
 * Collects arrows, selected areas and tooltips and draws them over the stage. Every change to the
 * arrows, the areas or the panel flag goes through pointersChanged, which hides the arrows and
 * listens for frames; onFrame then waits for the targets and redraws the veil once. Arrows, areas
 * and targets pile up until hidePointers clears them together, while tooltips appear at once and
 * have a list of their own. Places are worked out when a pointer is added, so a hole does not
 * follow an object that moves later.
 */
#include "client/tutorial/TutorialOverlay.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/utils/GeometricTools.h"
#include "platform/Stage.h"

namespace der2::tutorial {

using assets::TutorialArrow;
using kit::animationUtils::TweenFactory;
using kit::utils::GeometricTools;

namespace {
constexpr int kPatience = 120;  // frames
}  // namespace

TutorialOverlay::TutorialOverlay()
    : veil_(make<platform::Shape>()),
      windows_(make<platform::Container>()),
      arrows_(make<platform::Container>()) {
  setTakesPointer(false);
  windows_->setTakesPointer(false);
  arrows_->setTakesPointer(false);
  arrows_->setChildrenTakePointer(false);
  veil_->setAlpha(0.8);
  add(veil_, windows_, arrows_);
}

QRectF TutorialOverlay::placeOf(const platform::DisplayObject& object) {
  return {GeometricTools::getStageX(object), GeometricTools::getStageY(object), object.width(),
          object.height()};
}

// Arrows rotate about their top left corner.
void TutorialOverlay::pointAtObject(const platform::DisplayObject& object, double angle,
                                    double lift) {
  // Brings the angle into the range from 0 up to 360, negative ones too: -90 becomes 270 and 450
  // becomes 90.
  angle = std::fmod(std::fmod(angle, 360) + 360, 360);
  const QRectF place = placeOf(object);
  targets_ += Weak<const platform::DisplayObject>(&object);
  const auto arrow = make<TutorialArrow>();
  const double gap = s(10);
  const double middleX = place.x() + (place.width() - arrow->width()) / 2;
  const double middleY = place.y() + (place.height() - arrow->height()) / 2;
  QPointF at;
  // Rotation swings the arrow around its corner, so the corner needed differs from side to side.
  // Above an object, at 180, the arrow extends left and up from it: with a middleX of 120 and a
  // width of 20 the corner is at 140 and the arrow covers 120 to 140.
  if (angle > 315 || angle <= 45)
    at = {middleX, place.bottom() + gap};
  else if (angle <= 135)
    at = {place.x() - gap, middleY};
  else if (angle <= 225)
    at = {middleX + arrow->width(), place.y() - gap};
  else
    at = {place.right() + gap, middleY + arrow->height()};
  addPointer(arrow, at - QPointF(0, lift), angle);
}

// The angles differ from those of pointAtObject: 0 puts the arrow's corner `radius` above the
// point, 90 puts it to the right, and the arrow is turned 90 degrees further.
void TutorialOverlay::pointAt(const QPointF& point, double angle, double radius) {
  const double back = (angle - 90) * std::numbers::pi / 180;
  addPointer(make<TutorialArrow>(), point + radius * QPointF(std::cos(back), std::sin(back)),
             angle + 90);
}

void TutorialOverlay::addPointer(const Ref<TutorialArrow>& arrow, const QPointF& place,
                                 double angle) {
  arrow->moveTo(place.x(), place.y());
  arrow->setRotation(angle);
  arrow->setName("tutorial_arrow");
  arrows_->addChild(arrow);
  TutorialArrow::run(arrow);
  pointers_ += arrow;
  pointersChanged();
}

void TutorialOverlay::selectArea(const QRectF& area) {
  areas_ += area;
  pointersChanged();
}

void TutorialOverlay::selectObject(const platform::DisplayObject& object, double padding) {
  targets_ += Weak<const platform::DisplayObject>(&object);
  selectArea(placeOf(object).adjusted(-padding, -padding, padding, padding));
}

void TutorialOverlay::hidePointers() {
  for (const auto& arrow : std::exchange(pointers_, {})) {
    TweenFactory::removeTweensOf(arrow.get(), false);
    arrows_->removeChild(arrow);
  }
  areas_.clear();
  targets_.clear();
  pointersChanged();
}

void TutorialOverlay::addTooltip(const QString& text, const QRectF& place) {
  const auto tooltip = make<assets::ToolTipView>(place.width(), place.height());
  tooltip->moveTo(place.x(), place.y());
  tooltip->setTakesPointer(false);
  tooltip->setChildrenTakePointer(false);
  core::Localization::setText(tooltip->label->textField, text);
  windows_->addChild(tooltip);
  tooltips_ += tooltip;
}

void TutorialOverlay::hideTooltips() {
  for (const auto& tooltip : std::exchange(tooltips_, {})) windows_->removeChild(tooltip);
}

void TutorialOverlay::setPanelOpened(bool opened) {
  panelOpened_ = opened;
  pointersChanged();
}

// Redraws in the next frame, so that the changes of two successive steps appear together.
void TutorialOverlay::pointersChanged() {
  framesWaited_ = 0;
  arrows_->setVisible(false);
  addEventListener("enterFrame", callback(this, &TutorialOverlay::onFrame));
}

// Waits for dialogs that are still loading their pictures.
void TutorialOverlay::onFrame() {
  const bool isEarly = std::ranges::any_of(targets_, [&](const auto& target) {
    return target && stage() && stage()->isAwaited(*target);
  });
  // Frames are counted only while a target is awaited. The 120th such frame draws anyway, so a
  // picture that never loads cannot hide the arrows for good.
  if (isEarly && ++framesWaited_ < kPatience) return;
  removeEventListener("enterFrame", callback(this, &TutorialOverlay::onFrame));
  arrows_->setVisible(true);
  redrawAreas();
}

void TutorialOverlay::redrawAreas() {
  platform::Graphics& veil = veil_->graphics();
  veil.clear();
  if (areas_.isEmpty() && !panelOpened_) return;
  veil.fill(0);
  // This rectangle and the areas belong to one fill, so the areas become holes in it. The line
  // style is set after it, so that only the holes get a frame.
  veil.rect(0, 0, stage()->width(), stage()->height());
  veil.line(2, 0xB67D0F);
  // Keeps the frames on the screen, even if an area reaches its edge.
  const QRectF screen(1, 1, stage()->width() - 2, stage()->height() - 2);
  for (const QRectF& area : areas_) {
    // On a stage 800 wide, an area from 700 to 900 is cut off at 799.
    const QRectF seen = area & screen;
    veil.roundRect(seen.x(), seen.y(), seen.width(), seen.height(), 10);
  }
  veil.endFill();
  veil.line();
}

}  // namespace der2::tutorial
