#pragma once

#include "client/assets/CSprite.h"
#include "client/common/Names.h"
#include "client/gameElements/BrisloLabel.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::main::view::wheel {

// The prize on one slice.
class SliceAssets : public gameElements::BrisloLabel {
 public:
  using BrisloLabel::BrisloLabel;

  // The wheel's rotation when the pointer is on this slice.
  double wheelRotation() const { return -rotation(); }
};

// The part that turns: the wheel's picture and its slices.
class WheelAssets : public assets::CSprite {
 public:
  using Slices = QList<Ref<SliceAssets>>;

  WheelAssets() : WheelAssets(createSlices()) {}

  // Turns smoothing off during a turn: it takes most of a frame's time, and nobody sees it then.
  void setTurning(bool turning) { wheel_->setSmoothing(!turning); }

  const Slices slices;

 private:
  using Picture = Ref<kit::guiModule::gui::GuiBitmap>;

  explicit WheelAssets(const Slices& slices) : WheelAssets(slices, pictureWith(slices)) {}
  WheelAssets(const Slices& slices, const Picture& wheel);
  static Slices createSlices();
  static Picture pictureWith(const Slices& slices);

  const Picture wheel_;
};

}  // namespace der2::main::view::wheel
