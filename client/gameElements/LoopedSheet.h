/*
 * Ties the playing of a frame animation to its visibility, so that callers only show or hide it.
 */
#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"

namespace der2::gameElements {

// A frame animation that loops while it is visible. Hidden at first.
class LoopedSheet : public platform::Container {
 public:
  LoopedSheet(const QString& prefix, const QString& atlas)
      : sheet_(kit::guiModule::gui::GuiAnimationSheet::fromSingleAtlas(prefix, atlas)) {
    addChild(sheet_);
    setTakesPointer(false);
    setChildrenTakePointer(false);
    // Calls the base version, as the sheet has not been started and needs no stop.
    Container::setVisible(false);
  }

  void setVisible(bool visible) override {
    // Showing a visible sheet again must not call `play` a second time.
    if (visible == this->visible()) return;
    Container::setVisible(visible);
    if (visible)
      sheet_->play();
    else
      sheet_->stop();
  }

 private:
  const Ref<kit::guiModule::gui::GuiAnimationSheet> sheet_;
};

}  // namespace der2::gameElements
