#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/main/view/buyPremium/PremiumPackages.h"
#include "devlibs/dorvanuke/utils/GameTimer.h"
#include "platform/Clock.h"

namespace der2::main::view::brokeOffer {

void registerBrokeOffer(common::StartupRows& rows);

class BrokeOfferAssets : public assets::DialogBasicAssets {
 public:
  BrokeOfferAssets();

  const Ref<gameElements::GuiTextField> offerTxt = effects::goldText(24, {60, 100, 780, 68});
  const Ref<gameElements::GuiTextField> timerTxt = effects::goldText(36, {350, 168, 200, 46});
  const Ref<platform::Container> packages;
  const Ref<gameElements::TitledGuiButton> closeBtn1;
};

// Offers three packages to a player who has run out of chips, for a short time.
class BrokeOfferMediator
    : public common::ViewMediator<BrokeOfferAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("BrokeOfferMediator");

  explicit BrokeOfferMediator(const Ref<BrokeOfferAssets>& view) : ViewMediator(NAME, view) {}
  QString name() const override { return "BrokeOffer"; }
  void onRegister() override;
  // {"packages": a list of `PremiumPackageVO`, "timeout": seconds, "titleID" and "titleCV": an
  // optional text id and the value in that text}
  void show(const Value& data) override;
  void close() override;

 protected:
  void handleCloseButtonClick() override;

 private:
  QString offerText(const Value& data) const;
  void showTime();
  void buy(const buyPremium::BuyPremiumEvent& event);

  Ref<buyPremium::PremiumPackages> packages_;
  const Ref<dorvanuke::utils::GameTimer> countdown_ = make<dorvanuke::utils::GameTimer>();
  platform::TimerHandle refresh_ = 0;
};

// "showBrokeOfferDialog", from a bonus link.
class ShowBrokeOfferPopupCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::brokeOffer
