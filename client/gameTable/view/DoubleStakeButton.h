#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameTable {

class DoubleStakeAssets : public platform::Container {
 public:
  DoubleStakeAssets();
};

// The button with which the player doubles his stake. Sends "click".
class DoubleStakeButton : public devlib::display::ViewController<DoubleStakeAssets> {
 public:
  explicit DoubleStakeButton(const Ref<DoubleStakeAssets>& view);

  void setEnabled(bool enabled);
  // Also disables the button, whether it is shown or hidden.
  void setVisible(bool visible) override;
};

}  // namespace der2::gameTable
