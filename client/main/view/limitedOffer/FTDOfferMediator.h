/*
 * Declares the offer dialog and its mediator. The assets class owns the texts and buttons, while
 * the mediator writes to them and remembers the package on offer between show and claim.
 */
#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/ViewMediator.h"
#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/effects/GoldText.h"

namespace der2::main::view::limitedOffer {

class LimitedOfferAssets : public assets::DialogBasicAssets {
 public:
  using Text = Ref<gameElements::GuiTextField>;
  LimitedOfferAssets();

  const Text offerTxt = effects::goldText(30, {30, 108, 840, 80});
  // The chips and coins texts form two columns of equal width: the first runs from 100 to 430, the
  // second from 470 to 800.
  const Text chipsTxt = effects::goldText(34, {100, 440, 330, 60});
  const Text coinsTxt = effects::goldText(34, {470, 440, 330, 60});
  const Ref<gameElements::TitledGuiButton> claimBtn;
  const Ref<gameElements::TitledGuiButton> closeBtn1;
};

// Offers a package to a player who has never bought anything.
class FTDOfferMediator
    : public common::ViewMediator<LimitedOfferAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("FTDOfferMediator");

  explicit FTDOfferMediator(const Ref<LimitedOfferAssets>& view) : ViewMediator(NAME, view) {}
  QString name() const override { return "FTDOffer"; }
  void onRegister() override;
  // {"premiumPackages": the server's records, "titleId"}, or nothing for the catalogue's own offer.
  void show(const Value& data) override;

 private:
  void showPackage(const QString& textId);
  void claim();

  // Replaced at every show, and null when there was nothing to offer. showPackage and claim rely
  // on it being set.
  Ref<common::model::premium::PremiumPackageVO> package_;
};

}  // namespace der2::main::view::limitedOffer
