#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"

namespace der2::assets {

// The flames of an experience boost, around the level star and, `withBar`, along the bar beside it.
// They burn while they are visible; at first they are not.
class XPBoostAssets : public platform::Container {
 public:
  explicit XPBoostAssets(bool withBar = true);

  void setVisible(bool visible) override;
  // For the lobby's bar and star / for the larger ones at the table.
  void setDefaultMode();
  void setLongMode();

 private:
  using Flame = Ref<kit::guiModule::gui::GuiAnimationSheet>;
  void place(double scale, double starY, double barX);

  // None without the bar.
  const Flame bar_;
  const Flame star_;
};

}  // namespace der2::assets
