#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/gui/scrollers/GuiScrollBarLogic.h"
#include "platform/FrameView.h"

namespace der2::assets {

// The parts of a vertical scroll bar: an arrow, the track with its dragger, and another arrow.
class ScrollAssets : public kit::guiModule::gui::GuiElement {
 public:
  using Picture = Ref<kit::guiModule::gui::GuiBitmap>;
  ScrollAssets();

  const Ref<platform::Container> bg;
  const Picture upBtn;
  const Picture downBtn;
  const Picture dragger;
};

// The game's own scroll bar for the kit's lists.
class Der2ScrollBar : public kit::guiModule::gui::GuiScrollBarLogic {
 public:
  Der2ScrollBar(double width, double height, bool isHorizontal = true, const QString& id = {},
                int step = 5);
};

// A check mark on a box. Frame 3 shows the mark and frame 4 hides it; others change nothing.
class CheckBoxAssets : public platform::Container, public platform::FrameView {
 public:
  static constexpr int SELECTED_FRAME = 3;
  static constexpr int NOT_SELECTED_FRAME = 4;

  CheckBoxAssets(const QString& atlas, const QString& check, const QString& box);
  void selectFrame(const Value& frame) override;

 private:
  Ref<platform::Bitmap> check_;
};

}  // namespace der2::assets
