#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Clip.h"

namespace der2::gameTable {

// A turn's clock: a clip whose first frame is a full turn and whose last one a turn run out.
class TimerView : public devlib::display::ViewController<platform::Clip> {
 public:
  // The label, if any, shows the seconds.
  explicit TimerView(const Ref<platform::Clip>& clip,
                     const Ref<kit::guiModule::gui::GuiTextQuick>& label = nullptr);

  // Hidden for 0.
  void setTime(int seconds, int total);

 private:
  Ref<kit::guiModule::gui::GuiTextQuick> label_;
};

}  // namespace der2::gameTable
