#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/assets/DialogAssets.h"
#include "client/common/Names.h"
#include "kit/guiModule/gui/scrollers/GuiScroller.h"

namespace der2::main::view::gifts {

using Caption = Ref<gameElements::TitledGuiButton>;

// A button whose caption pales while it is switched off.
class EnablableButtonAssets : public gameElements::TitledGuiButton, public platform::FrameView {
 public:
  EnablableButtonAssets();
  void selectFrame(const Value& frame) override;
};

// One message of the inbox.
class GiftSlotAssets : public platform::Container {
 public:
  explicit GiftSlotAssets(const QString& id);
  QString id() const override { return id_; }
  void setText(const QString& text);

  const Ref<assets::GiftsSlotAvatarAssets> avatar = make<assets::GiftsSlotAvatarAssets>();
  const Caption deleteBtn;
  // Both are in the same place, and at most one is visible.
  const Caption acceptBtn;
  const Caption sendBackBtn;

 private:
  const QString id_;
  const Ref<gameElements::GuiTextField> giftTxt_;
};

class GiftsListDialogAssets : public assets::DialogBasicAssets {
 public:
  GiftsListDialogAssets();

  const Ref<gameElements::GuiTextField> listHeaderTxt;
  const Ref<kit::guiModule::gui::GuiScroller> list;
  const Ref<kit::guiModule::gui::GuiScrollBarLogic> scrollBar;
  // Stands in for an empty list.
  const Caption nothingMore;
  const Ref<EnablableButtonAssets> acceptAllBtn = make<EnablableButtonAssets>();
  const Ref<EnablableButtonAssets> sendBackToAllBtn = make<EnablableButtonAssets>();
};

}  // namespace der2::main::view::gifts
