#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Clip.h"

namespace der2::gameTable {

// The clock of a turn. The clip's first frame shows the full time, its last frame no time left.
class TimerView : public devlib::display::ViewController<platform::Clip> {
 public:
  // The label, if any, shows the seconds.
  explicit TimerView(const Ref<platform::Clip>& clip,
                     const Ref<kit::guiModule::gui::GuiTextQuick>& label = nullptr);

  // Hidden at 0 seconds.
  void setTime(int seconds, int total);

 private:
  Ref<kit::guiModule::gui::GuiTextQuick> label_;
};

}  // namespace der2::gameTable
