/*
 * Invites a guest to connect his account, listing three advantages below one large button. The
 * view builds the button from layers and centres it on the dialog's background; the mediator adds
 * the translated texts. A tap passes the work to FacebookConnectCommand, along with a callback
 * that closes the dialog. The command that opens the dialog first checks whether connecting is
 * possible at all.
 */
#include "client/main/view/fbConnect/FBConnectMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/fbConnect/FacebookConnectCommand.h"

namespace der2::main::view::fbConnect {

using assets::EmbeddedAssets;
using assets::GlobalAssets;
using core::Localization;
using kit::guiModule::gui::GuiBitmap;

// Registers the dialog along with both commands, so the opening command can count on finding its
// mediator.
void registerFBConnect(common::StartupRows& rows) {
  rows.addDialog<FBConnectAssets, FBConnectMediator>();
  rows.addCommand<ShowFBConnectCommand>(MainNotifications::SHOW_FACEBOOK_CONNECT);
  rows.addCommand<FacebookConnectCommand>(MainNotifications::FACEBOOK_CONNECT);
}

FBConnectAssets::FBConnectAssets()
    : DialogBasicAssets("fbConnect/fbIcon", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS),
      fbLoginText(GlobalAssets::getNewTextField(38, 320, 100, "center", -12)),
      bonusTexts{GlobalAssets::getNewTextField(34, 840, 50, "center"),
                 GlobalAssets::getNewTextField(34, 840, 50, "center"),
                 GlobalAssets::getNewTextField(34, 840, 50, "center")} {
  const auto friends = make<GuiBitmap>("fbConnect/img", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  const auto face = make<GuiBitmap>("btn1", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  const auto sign = make<GuiBitmap>("btn1img", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  const auto sparkle = make<GuiBitmap>("fbConnect/btnspark", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  // The caption may run over several lines within its box of 320 by 100.
  fbLoginText->setMultiline(true);
  fbLoginText->setWordWrap(true);
  fbLoginText->metaData = {.middle = true};
  // Sign and caption are centred on the button's face by height, so it has to be loaded before
  // they are placed.
  sign->moveTo(s(12), (face->height() - sign->height()) / 2);
  fbLoginText->moveTo(s(98), (face->height() - fbLoginText->height()) / 2);
  // The order is from back to front: the sparkle lies over the face, the sign and the caption.
  connectBtn->add(face, sign, fbLoginText, sparkle);
  connectBtn->setHandCursor(true);
  // Centres by the face alone, so the extent of the sparkle does not shift the button.
  connectBtn->moveTo((bg->width() - face->width()) / 2, s(112));
  friends->moveTo((bg->width() - friends->width()) / 2, bg->height() - friends->height() - s(11));
  add(friends, connectBtn);
  // The three lines start at 238, 292 and 346 design pixels.
  double y = s(238);
  for (const Text& text : bonusTexts) {
    text->moveTo((bg->width() - text->width()) / 2, y);
    add(text);
    y += s(54);
  }
}

FBConnectMediator::FBConnectMediator(const Ref<FBConnectAssets>& view) : ViewMediator(NAME, view) {}

void FBConnectMediator::onRegister() {
  // Gives a field its metal look and then its translated text in the fat font.
  const auto write = [](const FBConnectAssets::Text& field, const QString& id) {
    effects::MetalEffect::registerText(field);
    Localization::setText(field, localization()->getText(id), Localization::FONT_FAT);
  };
  assets().setHeader(localization()->getText("FBConnectDlg_Title"));
  write(assets().fbLoginText, "FBConnectDlg_ButtonText");
  for (int i = 0; i < assets().bonusTexts.size(); ++i) {
    // The text ids count from 1: index 0 takes "FBConnectDlg_Bonus1", index 2
    // "FBConnectDlg_Bonus3".
    write(assets().bonusTexts[i], "FBConnectDlg_Bonus" + QString::number(i + 1));
  }
  assets().connectBtn->addEventListener("click", callback(this, &FBConnectMediator::onConnect));
}

void FBConnectMediator::onConnect() {
  // Closes only when the account is settled, since the next dialog depends on it.
  sendNotification(MainNotifications::FACEBOOK_CONNECT, closeThis());
}

void ShowFBConnectCommand::execute(const platform::Notification&) {
  // refuse() has already told the player the reason, so the dialog just stays closed.
  if (FacebookConnectCommand::refuse()) return;
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<FBConnectMediator>(FBConnectMediator::NAME));
}

}  // namespace der2::main::view::fbConnect
