#include "Pages.h"
#include "Panel.h"
#include "Posters.h"
#include "kit/guiModule/ads/ScreenAdsData.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/screens/ScreenManager.h"
#include "kit/inapp/BrisloInapp.h"
#include "kit/inapp/InappPurchaseFb.h"

namespace showcase {

using namespace kit::inapp;
using kit::guiModule::ads::ScreenAdsTypes;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiElementAlignmentMethods;
using kit::guiModule::screens::ScreenManager;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;

namespace {

// Asks for play money, above the page's buttons.
class PayDialogs : public INetworkDialogs {
 public:
  void ui(const QString& /*method*/, const Value& parameters,
          const platform::Callback& onAnswer) override {
    const auto answer = [this, onAnswer](const Value& value) {
      return callback(this, [this, onAnswer, value] {
        panel_->parent()->removeChild(panel_);
        onAnswer(value);
      });
    };
    panel_ = make<Panel>(
        "Pay for " + parameters["product"].toText() + "?",
        QList<Panel::Button>{
            {"pay", "Pay", answer(Value::object({{"status", "completed"}, {"payment_id", "1"}}))},
            {"decline", "No", answer(Value::object({{"error_code", 1383010}}))}});
    kit::guiModule::GuiModuleSettings::STAGE_REF()->addChild(panel_);
    panel_->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
    panel_->setY(panel_->y() - 80);
  }

 private:
  Ref<Panel> panel_;
};

class ShopPage : public Page {
 public:
  ShopPage() : Page("shop", "Shop", "BOUNCE_LEFT") {
    putClose();
    put(make<GuiBitmap>("purchase/buy chips/3", atlases::DIALOGS), 200, 120);
    put(make<GuiBitmap>("purchase/buy fenniks/3", atlases::DIALOGS), 530, 120);
    putButton("buy chips", "Buy chips", 165, 390, callback(this, [this] { buy("chips"); }));
    putButton("buy coins", "Buy coins", 495, 390, callback(this, [this] { buy("coins"); }));
    store_->init("");
    offerAds();
  }

 private:
  void offerAds() {
    setEnableMonetization(true);
    ScreenManager& manager = ScreenManager::Instance();
    manager.submitAdManager(make<Posters>());
    manager.submitAd(id(), "banner", true, Posters::ID, ScreenAdsTypes::BANNER);
    manager.submitAd(id(), "poster", true, Posters::ID, ScreenAdsTypes::INTERSTITIAL);
  }

  void buy(const QString& product) {
    store_->purchase(
        ShopItemDescriptor{product},
        [this](const PurchaseDesc& bought) { tell("The " + bought.itemID + " are yours"); },
        [this](const PurchaseDesc& failed) { tell(failed.message); });
  }

  const Ref<InappPurchase> store_ = [] {
    Global::FACEBOOK_CONNECTION() = make<PayDialogs>();
    return BrisloInapp::create(BrisloInappProfiler::FACEBOOK);
  }();
};

}  // namespace

Ref<Page> shopPage() { return make<ShopPage>(); }

}  // namespace showcase
