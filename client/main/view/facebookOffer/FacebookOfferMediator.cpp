/*
 * Offers a present of chips and Fenniks and reports when the player claims it. A notification runs
 * the command, which queues the dialog if its mediator is registered. The fixed texts are written
 * at registration and the amounts at each opening. Claiming sends a notification and closes the
 * dialog.
 */
#include "client/main/view/facebookOffer/FacebookOfferMediator.h"

#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/main/MainNotifications.h"
#include "client/social/FacebookNotifications.h"

namespace der2::main::view::facebookOffer {

using core::Sounds;
using effects::setGold;

// Registers the command only, not the dialog.
void registerFacebookOffer(common::StartupRows& rows) {
  rows.addCommand<ShowFacebookSpecialOfferPopupCommand>(
      MainNotifications::SHOW_FACEBOOK_OFFER_DIALOG);
}

FacebookOfferAssets::FacebookOfferAssets() {
  // Text fields serve as buttons here, so they must be told to take the pointer.
  for (const Text& button : {claimBtn, closeBtn}) {
    button->setTakesPointer(true);
    button->setHandCursor(true);
  }
  add(titleTxt, headerTxt, leftTxt, rightTxt, chipsTxt, coinsTxt, claimBtn, closeBtn);
}

void FacebookOfferMediator::onRegister() {
  const FacebookOfferAssets& view = assets();
  const std::pair<FacebookOfferAssets::Text, const char*> texts[]{
      {view.titleTxt, "FacebookSpecialOffer_Title"},
      {view.headerTxt, "FacebookSpecialOffer_Header"},
      {view.leftTxt, "FacebookSpecialOffer_LeftOffer"},
      {view.rightTxt, "FacebookSpecialOffer_RightOffer"},
      {view.claimBtn, "FacebookSpecialOffer_ClaimLabel"},
      {view.closeBtn, "FacebookSpecialOffer_RejectLabel"}};
  for (const auto& [field, id] : texts) setGold(field, localization()->getText(id));
  view.claimBtn->addEventListener("click", callback(this, &FacebookOfferMediator::claim));
}

void FacebookOfferMediator::show(const Value& data) {
  // Puts a number into a translated text: the placeholder called `name` is replaced by `value`.
  const auto amount = [](const QString& id, const char* name, int value) {
    return localization()->getTextExt(id, Value::object({{name, value}}));
  };
  // These amounts are for display only; claim() sends none.
  setGold(assets().chipsTxt, amount("FacebookSpecialOffer_chipsTxt", "CHIPS", 12000));
  setGold(assets().coinsTxt, amount("FacebookSpecialOffer_coinsTxt", "FENNIKS", 10));
  // The amounts are in place before the dialog appears, and the sound follows once it has been
  // shown.
  AbstractPopupMediator::show(data);
  Sounds::play(Sounds::POPUP_SHOW_SPECIAL_OFFER);
}

void FacebookOfferMediator::claim() {
  // Sent without a body. The dialog then closes without waiting for an answer.
  sendAndRoute(social::FacebookNotifications::CLAIM_FACEBOOK_OFFER);
  close();
}

void ShowFacebookSpecialOfferPopupCommand::execute(const platform::Notification&) {
  if (const auto dialog = facade()->retrieveMediator(FacebookOfferMediator::NAME)) {
    // Joins the queue with its own priority instead of opening at once over another dialog. The
    // empty Value is what show() gets as data.
    session()->popupsQueue()->pushAction(make<common::actions::ShowPopupAction>(
        dialog, Value(), common::DialogsPriorities::FACEBOOK_OFFER_DIALOG));
  }
}

}  // namespace der2::main::view::facebookOffer
