#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/Tabs.h"
#include "client/main/view/buyPremium/PremiumPackages.h"

namespace der2::main::view::buyPremium {

void registerShop(common::StartupRows& rows);

class TabButtonAssets : public gameElements::TabView {
 public:
  explicit TabButtonAssets(bool isFirst);

  Ref<platform::TextField> label() const override { return label_; }
  double spacing() const override;
  void selectFrame(const Value& frame) override;

 private:
  const Ref<gameElements::GuiTextField> label_ = effects::goldText(30, {80, 0, 300, 64});
  const Ref<kit::guiModule::gui::GuiBitmap> normal_;
  const Ref<kit::guiModule::gui::GuiBitmap> selected_;
};

class BuyPremiumAssets : public assets::DialogBasicAssets {
 public:
  BuyPremiumAssets();

  const Ref<platform::Container> tabsContainer = make<platform::Container>();
  const Ref<platform::Container> packages = rowOf<BuyPremiumItemAssets>(6, 0);
  const Ref<platform::Container> comboPackages = rowOf<BuyComboPremiumItemAssets>(2, 0);
};

// The shop: chips, Fenniks, and both together, for real money.
class BuyPremiumMediator
    : public common::ViewMediator<BuyPremiumAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("BuyPremiumMediator");

  explicit BuyPremiumMediator(const Ref<BuyPremiumAssets>& view);
  QString name() const override { return "BuyPremium"; }
  void onRegister() override;
  // Optional: {"coins": whether to open with them, "onPaymentSuccess": called after a purchase}.
  void show(const Value& data) override;
  // Closes the shop, and requests the packages that are paid by phone bill.
  void payMobile();

  // Makes a special offer to a player who leaves a shop and has never bought anything.
  static void offerFirstDeposit();

 protected:
  void handleCloseButtonClick() override { offerFirstDeposit(); }

 private:
  void showShelf(bool coins);
  void respondToPackages();
  void showPackages();
  void buy(const BuyPremiumEvent& event);

  Ref<gameElements::TabsContainer> tabs_;
  Ref<PremiumPackages> packages_;
  Ref<PremiumPackages> combos_;
  platform::Callback onPaymentSuccess_;
  bool coins_ = false;
};

class ShowBuyPremiumPanelCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::buyPremium
