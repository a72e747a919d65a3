/*
 * Asks the player for a like in return for chips and reacts when it is given. The dialog draws the
 * texts and a picture, but the like box itself belongs to FacebookProxy and has to be placed,
 * shown and hidden along with the popup. A like arrives as a notification and ends in the same
 * close method. The command queues the popup instead of opening it directly.
 */
#include "client/main/view/questions/LikeDialog.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/core/Configuration.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/main/MainNotifications.h"
#include "client/setting/GameSettings.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FacebookProxy.h"

namespace der2::main::view::questions {

using core::Localization;

void registerLikeDialog(common::StartupRows& rows) {
  rows.addDialog<LikeDialogAssets, LikePopupMediator>();
  rows.addCommand<ShowLikeDialogCommand>(MainNotifications::SHOW_LIKE_DIALOG);
}

LikeDialogAssets::LikeDialogAssets()
    : DialogBasicAssets("fbConnect/fbIcon", assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS),
      someLoveTxt(assets::GlobalAssets::getNewTextField(38, 840, 60, "center")),
      getChipsTxt(assets::GlobalAssets::getNewTextField(34, 840, 60, "center")) {
  // Centres the field on the background: a background 900 wide and a field 840 wide leave 30 on
  // each side.
  someLoveTxt->moveTo((bg->width() - someLoveTxt->width()) / 2, s(160));
  getChipsTxt->moveTo((bg->width() - getChipsTxt->width()) / 2, s(236));
  const auto friends = make<kit::guiModule::gui::GuiBitmap>(
      "fbConnect/img", assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  // Measured from the lower edge, so the picture keeps its margin whatever its height.
  friends->moveTo((bg->width() - friends->width()) / 2, bg->height() - friends->height() - s(11));
  effects::MetalEffect::registerText(someLoveTxt);
  effects::MetalEffect::registerText(getChipsTxt);
  add(friends, someLoveTxt, getChipsTxt);
}

LikePopupMediator::LikePopupMediator(const Ref<LikeDialogAssets>& view) : ViewMediator(NAME, view) {
  // Subscribed in the constructor, so the response does not depend on show having run.
  respond(social::FacebookNotifications::EDGE_CREATED, &LikePopupMediator::onLiked);
}

void LikePopupMediator::show(const Value& data) {
  AbstractPopupMediator::show(data);
  const Localization& texts = *localization();
  // The reward in the text comes from the configuration, so the amount can change without touching
  // the translations.
  const Value reward =
      Value::object({{"VALUE", configuration()->getConfigVar("chipsRewardForLike")}});
  assets().setHeader(texts.getText("LikeDialog_Title"));
  Localization::setText(assets().someLoveTxt, texts.getText("LikeDialog_GiveUsSomeLove"),
                        Localization::FONT_FAT);
  Localization::setText(assets().getChipsTxt, texts.getTextExt("LikeDialog_GetChips", reward),
                        Localization::FONT_FAT);
  // Joins the side to the key, so "Left" reads likeDialogButtonLeft and "Top" reads
  // likeDialogButtonTop.
  const auto place = [](const char* side) {
    return configuration()->getConfigVar(QString("likeDialogButton") + side).toInt();
  };
  // The position is set before the box is shown, so that it does not first appear in an old place.
  social::FacebookProxy::current()->setLikeBoxPosistion(place("Left"), place("Top"));
  social::FacebookProxy::current()->showLikebox();
  setting::GameSettings::trackEvent("Like_Dialog_Showed");
}

// The like box was brought up separately in show, so closing the popup has to hide it too, or it
// would stay on screen.
void LikePopupMediator::close() {
  AbstractPopupMediator::close();
  social::FacebookProxy::current()->hideLikebox();
}

void LikePopupMediator::onLiked() {
  setting::GameSettings::trackEvent("Liked");
  close();
}

void ShowLikeDialogCommand::execute(const platform::Notification&) {
  // A launch variable "like" of "1" suppresses the dialog altogether; any other value lets it into
  // the queue.
  if (getLaunchVar("like").toText() == "1") return;
  session()->queueOnce(make<common::actions::ShowPopupAction>(
      facade()->retrieveMediator<LikePopupMediator>(LikePopupMediator::NAME), Value(),
      common::DialogsPriorities::LIKE_DIALOG));
}

}  // namespace der2::main::view::questions
