/*
 * Lays out the offer of a present and declares the mediator and the command that show it. The view
 * places its texts in two columns, with chips on the left, coins on the right and a button below
 * each. The mediator fills and opens the view, while the command only puts it in the queue.
 */
#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/effects/GoldText.h"

namespace der2::main::view::facebookOffer {

// Has to run before the notification for the offer is sent, or no command answers it.
void registerFacebookOffer(common::StartupRows& rows);

// Texts only: this edition has no pictures for the dialog, and never creates it.
class FacebookOfferAssets : public platform::Container, public common::PopupView {
 public:
  using Text = Ref<gameElements::GuiTextField>;
  FacebookOfferAssets();
  // Rejecting the offer is simply closing the dialog, so the mediator listens for clicks on
  // claimBtn alone.
  Ref<platform::DisplayObject> closeButton() const override { return closeBtn; }

  const Text titleTxt = effects::goldText(46, {120, 20, 660, 60});
  const Text headerTxt = effects::goldText(30, {60, 108, 780, 80});
  const Text leftTxt = effects::goldText(24, {130, 220, 270, 50});
  const Text rightTxt = effects::goldText(24, {500, 220, 270, 50});
  // Left empty by onRegister(); show() writes both amounts.
  const Text chipsTxt = effects::goldText(34, {130, 440, 270, 60});
  const Text coinsTxt = effects::goldText(34, {500, 440, 270, 60});
  const Text claimBtn = effects::goldText(28, {130, 520, 270, 60});
  const Text closeBtn = effects::goldText(28, {500, 520, 270, 60});
};

// Offers the player a present from the social network.
class FacebookOfferMediator
    : public common::ViewMediator<FacebookOfferAssets, common::AbstractPopupMediator> {
 public:
  // The command looks the mediator up by this key, not by the shorter name().
  inline static const QString NAME = QStringLiteral("FacebookOfferMediator");

  explicit FacebookOfferMediator(const Ref<FacebookOfferAssets>& view) : ViewMediator(NAME, view) {}
  QString name() const override { return "FacebookOffer"; }
  void onRegister() override;
  void show(const Value& data) override;

 private:
  void claim();
};

class ShowFacebookSpecialOfferPopupCommand : public common::AbstractCommand {
 public:
  // The notification's content is not used.
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::facebookOffer
