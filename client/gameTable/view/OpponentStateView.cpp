#include "client/gameTable/view/OpponentStateView.h"

#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"

namespace der2::gameTable {

OpponentStateView::OpponentStateView(const Ref<OpponentAssets>& view) : ViewController(view) {
  view->nickF->addEventListener("click", callback(this, [this] { dispatchEvent(AVATAR_CLICK); }));
}

void OpponentStateView::update() {
  AbstractPlayerStateView::update();
  const PlayerState* seat = playerState().get();
  const core::Localization& texts = *common::IMVCActor::localization();
  view().nickF->setText(seat ? seat->player()->nick : texts.getText("gametable_emptyPlayerSlot"));
  view().statusF->setText(seat ? seat->status() + " " + QString::number(seat->timer()) : QString());
}

}  // namespace der2::gameTable
