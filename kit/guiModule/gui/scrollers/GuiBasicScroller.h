#pragma once

#include "kit/guiModule/gui/GuiElement.h"

namespace kit::guiModule::gui {

// A scroller's sound of an item that comes or goes at the top.
class GuiBasicScroller : public GuiElement {
 public:
  explicit GuiBasicScroller(const QString& id) : GuiElement(id) {}
  void rollSound(const QString& url, double volume = 1);

 protected:
  virtual void playRoll();

 private:
  QString soundUrl_;
  double soundVolume_ = 1;
};

}  // namespace kit::guiModule::gui
