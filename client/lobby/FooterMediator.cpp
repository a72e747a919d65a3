/*
 * Creates the parts of the lobby's footer and turns clicks on its two buttons into notifications.
 * The assets class only builds the parts; the mediator adds the localized caption and the
 * listeners, so the buttons do nothing until a mediator has been made for them.
 */
#include "client/lobby/FooterMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/core/Localization.h"
#include "client/main/MainNotifications.h"

namespace der2::lobby {

using assets::EmbeddedAssets;
using gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiBitmap;
using main::MainNotifications;

LobbyFooterAssets::LobbyFooterAssets()
    : inviteBtn(
          make<GuiBitmap>("lower/sides/inv more/invite-more0", EmbeddedAssets::MAIN_SCREEN_ATLAS)),
      sendGiftsBtn(make<TitledGuiButton>("lower/sides/send gift/send-gift0",
                                         EmbeddedAssets::MAIN_SCREEN_ATLAS,
                                         TitledGuiButton::Label::centred(20))),
      leaderboard(make<platform::Container>()) {
  inviteBtn->setHandCursor(true);
  // Of the three parts only this one joins the display list here, so the buttons stay out of
  // sight.
  addChild(leaderboard);
}

FooterMediator::FooterMediator(const Ref<LobbyFooterAssets>& footer) : ViewMediator(NAME, footer) {
  footer->sendGiftsBtn->setCaption(localization()->getText("Lobby_footer_send_gifts"));
  footer->sendGiftsBtn->addEventListener(
      "click", callback(this, [this] { sendAndRoute(MainNotifications::SHOW_SEND_GIFTS_DIALOG); }));
  footer->inviteBtn->addEventListener(
      "click", callback(this, [this] { sendAndRoute(MainNotifications::INVITE_FRIENDS); }));
}

}  // namespace der2::lobby
