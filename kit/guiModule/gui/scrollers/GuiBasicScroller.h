#pragma once

#include "kit/guiModule/gui/GuiElement.h"
#include "kit/guiModule/gui/WidgetSound.h"

namespace kit::guiModule::gui {

// The base of scrollers. Plays a sound when an item appears or disappears at the top.
class GuiBasicScroller : public GuiElement {
 public:
  explicit GuiBasicScroller(const QString& id) : GuiElement(id) {}
  void rollSound(const QString& url, double volume = 1) { sound_.set(url, volume); }

 protected:
  virtual void playRoll() { sound_.play(); }

 private:
  WidgetSound sound_;
};

}  // namespace kit::guiModule::gui
