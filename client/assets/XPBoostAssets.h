#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"

namespace der2::assets {

// The flames of an experience boost, around the level star and, with `withBar`, along the bar
// beside it. They burn while they are visible, and are hidden at first.
class XPBoostAssets : public platform::Container {
 public:
  explicit XPBoostAssets(bool withBar = true);

  void setVisible(bool visible) override;
  // The sizes for the lobby and for the larger bar and star at the table.
  void setDefaultMode();
  void setLongMode();

 private:
  using Flame = Ref<kit::guiModule::gui::GuiAnimationSheet>;
  void place(double scale, double starY, double barX);

  // Null without the bar.
  const Flame bar_;
  const Flame star_;
};

}  // namespace der2::assets
