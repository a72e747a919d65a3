/*
 * Lays out the inbox dialog and its message rows: pictures from one atlas, text fields and buttons
 * at positions passed through s(). Nothing here handles taps or knows a message. A row's text
 * comes later through setText(), and the captions of its buttons and the dialog's are set from
 * outside too. The bottom buttons pale through selectFrame().
 */
#include "client/main/view/gifts/GiftsListAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/assets/ScrollAssets.h"
#include "client/core/Localization.h"

namespace der2::main::view::gifts {

using assets::GlobalAssets;
using gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiBitmap;

namespace {

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS; }

Caption button(const QString& picture, int fontSize) {
  return make<TitledGuiButton>(picture, atlas(), TitledGuiButton::Label::centred(fontSize));
}

}  // namespace

EnablableButtonAssets::EnablableButtonAssets()
    : TitledGuiButton("inbox/btn3", atlas(), Label::centred(28)) {}

// The order matters: the height is measured from the new text, and the position is worked out from
// the new height. With an avatar 100 high at y = 10 and a field 60 high, the field goes to 10 + 20
// = 30.
void GiftSlotAssets::setText(const QString& text) {
  core::Localization::setText(giftTxt_, text, core::Localization::FONT_FAT);
  giftTxt_->setHeight(giftTxt_->textHeight() + s(4));
  giftTxt_->setY(avatar->y() + (avatar->height() - giftTxt_->height()) / 2);
}

// Frame 1 is the full caption; another number leaves it at 0.3.
void EnablableButtonAssets::selectFrame(const Value& frame) {
  labelTxt->setAlpha(frame.toInt() == 1 ? 1 : 0.3);
}

GiftSlotAssets::GiftSlotAssets(const QString& id)
    : deleteBtn(button("inbox/btn2", 20)),
      acceptBtn(button("inbox/btn1", 20)),
      sendBackBtn(button("inbox/btn1", 20)),
      id_(id),
      giftTxt_(GlobalAssets::getNewTextField(24, 474, 90)) {
  const auto bar = make<GuiBitmap>("inbox/basebar", atlas());
  giftTxt_->setMultiline(true);
  giftTxt_->setWordWrap(true);
  avatar->moveTo(s(12), s(10));
  giftTxt_->setX(s(122));
  deleteBtn->moveTo(s(606), s(27));
  acceptBtn->moveTo(s(772), s(27));
  sendBackBtn->moveTo(s(772), s(27));
  add(bar, avatar, giftTxt_, deleteBtn, sendBackBtn, acceptBtn);
}

GiftsListDialogAssets::GiftsListDialogAssets()
    : DialogBasicAssets("inbox/icon", atlas(), 1),
      listHeaderTxt(GlobalAssets::getNewTextField(36, 940, 54, "center")),
      list(make<kit::guiModule::gui::GuiScroller>(s(980), s(366))),
      scrollBar(make<assets::Der2ScrollBar>(s(350), s(20), false)),
      nothingMore(button("inbox/basebar", 24)) {
  const auto frame = make<GuiBitmap>("inbox/img1", atlas());
  listHeaderTxt->moveTo(s(100), s(100));
  frame->moveTo(s(60), s(166));
  list->moveTo(s(80), s(178));
  list->setYSpacing(s(12));
  // InboxMediator shows the bar only when there are more than three rows.
  list->setScrollBar(scrollBar);
  scrollBar->moveTo(s(1040), s(189));
  // A button serves here as a plain notice, so it must not look tappable.
  nothingMore->setHandCursor(false);
  nothingMore->moveTo((bg->width() - nothingMore->width()) / 2, s(189));
  acceptAllBtn->moveTo(s(170), s(590));
  sendBackToAllBtn->moveTo(s(590), s(590));
  add(listHeaderTxt, frame, list, scrollBar, nothingMore, acceptAllBtn, sendBackToAllBtn);
}

}  // namespace der2::main::view::gifts
