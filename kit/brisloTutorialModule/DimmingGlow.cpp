/*
 * Renders the item once, filters it into twenty copies with different glow strengths, and shows
 * them in turn from a repeating timer. The constructor does the costly drawing; `step` just swaps
 * children of one layer placed under the item's other children. `destroy` stops the timer and
 * takes that layer out.
 */
#include "kit/brisloTutorialModule/DimmingGlow.h"

#include <cmath>

#include "kit/guiModule/textures/DrawingTools.h"

namespace kit::brisloTutorialModule {

using guiModule::textures::DrawingTools;
using platform::make;
using platform::Ref;
using utils::BitmapTools;

namespace {

constexpr double GLOW_PERIOD_TIME = 1000;  // milliseconds
constexpr int GLOW_INTERVAL_NUMBER = 20;
constexpr double MIN_ALPHA = 0.1;
constexpr double MAX_ALPHA = 1;
constexpr double kMargin = 10;  // around the item's picture

// Rises for half of the frames, then falls.
double alphaOf(int frame) {
  // Frame 0 gives 0.1, frame 5 gives 0.55, frame 10 gives 1 and frame 19 gives 0.19, so the last
  // frame leads back to the first smoothly.
  constexpr int kHalf = GLOW_INTERVAL_NUMBER / 2;
  const double part = 1 - std::abs(frame - kHalf) / static_cast<double>(kHalf);
  return MIN_ALPHA + (MAX_ALPHA - MIN_ALPHA) * part;
}

}  // namespace

DimmingGlow::DimmingGlow(const Ref<guiModule::gui::GuiElement>& item, std::uint32_t glowColor)
    : layer_(make<platform::Container>()) {
  const Ref<platform::Bitmap> shape = DrawingTools::CreateBitmap(*item);
  const QPointF corner = item->getBounds().topLeft();
  // Picture and position are taken before the layer joins the item, so the glow cannot count in
  // either.
  layer_->moveTo(corner.x() - kMargin, corner.y() - kMargin);
  for (int i = 0; i < GLOW_INTERVAL_NUMBER; ++i) {
    shape->setFilters({platform::Glow{glowColor, alphaOf(i), 10, 10, 2, 1, false, true}});
    frames_ += BitmapTools::ReturnFilteredBitmap(*shape, 2 * kMargin);
  }
  item->addChildAt(layer_, 0);
  timer_ = platform::every(GLOW_PERIOD_TIME / GLOW_INTERVAL_NUMBER,
                           platform::callback(this, &DimmingGlow::step));
}

// The two faintest frames stay, so that the glow never disappears.
void DimmingGlow::step() {
  // With `next_` at 2, frame 1 goes and frame 2 comes. At 0 and 1 nothing goes, so frames 19 and 0
  // stay.
  if (next_ > 1) layer_->removeChild(frames_[next_ - 1]);
  layer_->addChild(frames_[next_]);
  next_ = (next_ + 1) % frames_.size();
}

void DimmingGlow::destroy() {
  platform::cancel(timer_);
  if (layer_->parent()) layer_->parent()->removeChild(layer_);
}

}  // namespace kit::brisloTutorialModule
