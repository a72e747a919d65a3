#pragma once

#include "client/assets/CSprite.h"
#include "client/common/Names.h"
#include "client/gameElements/BrisloLabel.h"

namespace der2::main::view::wheel {

// The prize on one slice.
class SliceAssets : public gameElements::BrisloLabel {
 public:
  using BrisloLabel::BrisloLabel;

  // Where the wheel stands while the pointer is on this slice.
  double wheelRotation() const { return -rotation(); }
};

// The part that turns: the wheel's picture and its slices.
class WheelAssets : public assets::CSprite {
 public:
  using Slices = QList<Ref<SliceAssets>>;

  WheelAssets() : WheelAssets(createSlices()) {}

  const Slices slices;

 private:
  explicit WheelAssets(const Slices& slices);
  static Slices createSlices();
};

}  // namespace der2::main::view::wheel
