/*
 * Builds the turning wheel from 24 slices, 15 degrees apart, that are children of its picture and
 * so turn with it. The constructors form a chain: the first makes the slices, the next puts them
 * on the picture, and the last keeps both.
 */
#include "client/main/view/wheel/WheelAssets.h"

#include <QtMath>

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/effects/MetalEffect.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace der2::main::view::wheel {

using kit::guiModule::gui::GuiBitmap;

namespace {

constexpr int kSlices = 24;
constexpr double kSlice = 360. / kSlices;
constexpr int kRadius = 220;  // of the circle on which the prizes begin

}  // namespace

WheelAssets::Slices WheelAssets::createSlices() {
  Slices slices;
  for (int i = 0; i < kSlices; ++i) {
    slices += make<SliceAssets>(s(100), s(30), 24);
    effects::MetalEffect::registerText(slices.last()->textField);
  }
  return slices;
}

// The wheel's picture with the slices around its centre, the first one on the right, upside down.
WheelAssets::Picture WheelAssets::pictureWith(const Slices& slices) {
  const auto wheel =
      make<GuiBitmap>("radiquel/wheel", assets::EmbeddedAssets::DIALOGS_ASSETS1_ATLAS);
  for (int i = 0; i < slices.size(); ++i) {
    // Slice 6 stands at 95 degrees, just past the bottom since y grows downwards. Its rotation is
    // 90 - 180 = -90, so `wheelRotation()` gives 90 for it.
    const double angle = qDegreesToRadians(kSlice * i + 5);
    const Ref<SliceAssets>& slice = slices[i];
    wheel->addChild(slice);
    slice->setAlign(kit::guiModule::gui::GuiElementAlignmentMethods::PARENT_MIDDLE_CENTER);
    slice->setRotation(kSlice * i - 180);
    // Moves the slice out from the centre, where the alignment has put it, so it must come after
    // `setAlign`.
    slice->moveBy(s(kRadius * std::cos(angle) + 50), s(kRadius * std::sin(angle) + 10));
  }
  return wheel;
}

WheelAssets::WheelAssets(const Slices& slices, const Picture& wheel)
    : CSprite({}, wheel), slices(slices), wheel_(wheel) {}

}  // namespace der2::main::view::wheel
