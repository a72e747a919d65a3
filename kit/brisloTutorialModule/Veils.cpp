/*
 * Darkens the stage, leaving a hole over an object if one is given, and puts the result on the
 * marker layer. Each `show` measures the object on the stage at that moment and replaces the
 * instance's previous picture, so a veil does not follow an object that moves later.
 */
#include "kit/brisloTutorialModule/Veils.h"

#include <cmath>

#include "kit/brisloTutorialModule/Single.h"
#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/utils/BitmapTools.h"
#include "platform/Shape.h"

namespace kit::brisloTutorialModule {

using platform::Graphics;

namespace {

QRectF onStage(const platform::DisplayObject& object) {
  return object.getBounds(TutorialSettings::get().STAGE_REF.get());
}

}  // namespace

void Veil::showOver(double margin, const std::function<void(Graphics&)>& hole) {
  const platform::Stage& stage = *TutorialSettings::get().STAGE_REF;
  // The margin extends the area only past the right and bottom edges.
  const QRectF area(0, 0, stage.width() + margin, stage.height() + margin);
  const auto drawing = platform::make<platform::Shape>();
  drawing->graphics().fill(0, 0.7);
  drawing->graphics().rect(0, 0, area.width(), area.height());
  // The hole belongs to the same fill as the rectangle, which leaves their overlap empty.
  if (hole) hole(drawing->graphics());
  removeChildren();
  addChild(utils::BitmapTools::CreateSubBitmap(*drawing, area));
  TutorialSettings::TutorialLayer().addChild(this);
}

// The instance stays usable: the next `show` fills it and adds it again.
void Veil::destroy() {
  removeChildren();
  if (parent()) parent()->removeChild(this);
}

GrayOutAll& GrayOutAll::Istance() { return single<GrayOutAll>(); }
void GrayOutAll::show() { showOver(0); }

HighlightSquere& HighlightSquere::Istance() { return single<HighlightSquere>(); }
void HighlightSquere::show(const platform::DisplayObject& object, int offsetX, int offsetY) {
  const QRectF bounds = onStage(object);
  showOver(5, [&](Graphics& graphics) {
    // Only the position is cut to whole pixels: x = 10.7 with offset 3 gives 13.
    graphics.rect(std::trunc(bounds.x()) + offsetX, std::trunc(bounds.y()) + offsetY,
                  bounds.width(), bounds.height());
  });
}

HighlightedCircle& HighlightedCircle::Istance() { return single<HighlightedCircle>(); }
void HighlightedCircle::show(const platform::DisplayObject& object) {
  const QRectF bounds = onStage(object);
  showOver(10, [&](Graphics& graphics) {
    // Half the diagonal puts the corners on the circle: bounds of 30 by 40 give radius 25.
    graphics.circle(bounds.center().x(), bounds.center().y(),
                    std::hypot(bounds.width(), bounds.height()) / 2);
  });
}

}  // namespace kit::brisloTutorialModule
