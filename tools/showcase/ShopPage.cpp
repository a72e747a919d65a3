/*
 * Offers two purchases that are paid for in a make-believe dialog, and submits a banner and an
 * interstitial for its own page. A tap asks the store to purchase; PayDialogs, installed as the
 * global connection, shows a panel and hands the answer to the callback it was given. The outcome
 * of the purchase ends up in the status line.
 */
#include "Pages.h"
#include "Posters.h"
#include "kit/guiModule/ads/ScreenAdsData.h"
#include "kit/inapp/BrisloInapp.h"
#include "kit/inapp/InappPurchaseFb.h"

namespace showcase {

using namespace kit::inapp;
using kit::guiModule::ads::ScreenAdsTypes;
using platform::Value;

namespace {

// Dialogs that ask for play money, above the buttons of a page.
class PayDialogs : public INetworkDialogs {
 public:
  explicit PayDialogs(platform::Container& page) : page_(page) {}

  void ui(const QString& /*method*/, const Value& parameters,
          const platform::Callback& onAnswer) override {
    onAnswer_ = onAnswer;
    panel_ =
        make<Panel>("Pay for " + parameters["product"].toText() + "?",
                    QList<Panel::Button>{{"pay", "Pay", callback(this, &PayDialogs::pay)},
                                         {"decline", "No", callback(this, &PayDialogs::decline)}});
    page_.addChild(panel_);
    panel_->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
    // Counts from the centred place, so it must follow setAlign().
    panel_->setY(panel_->y() - 50);
  }
  void decline() { answer(Value::object({{"error_code", 1383010}})); }

 private:
  void pay() { answer(Value::object({{"status", "completed"}, {"payment_id", "1"}})); }
  void answer(const Value& value) {
    // No question is open. This lets decline() be called at any time, as clear() does.
    if (!panel_) return;
    // panel_ is already null when the callback runs, so a question is answered once only.
    page_.removeChild(std::exchange(panel_, nullptr));
    onAnswer_(value);
  }

  platform::Container& page_;
  Ref<Panel> panel_;
  platform::Callback onAnswer_;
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

  // Clearing the page while a question is open counts as a no; otherwise the panel would stay and
  // its callback would wait on.
  void clear() override {
    Page::clear();
    dialogs_->decline();
  }

 private:
  void offerAds() {
    setEnableMonetization(true);
    ScreenManager& manager = ScreenManager::Instance();
    // Both ads below name this network by its ID.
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

  // Must be declared before store_: members are initialised in this order, and the initialiser of
  // store_ installs dialogs_ as the connection before it creates the store. Both are complete when
  // the constructor's body calls init().
  const Ref<PayDialogs> dialogs_ = make<PayDialogs>(*this);
  const Ref<InappPurchase> store_ = [this] {
    Global::FACEBOOK_CONNECTION() = dialogs_;
    return BrisloInapp::create(BrisloInappProfiler::FACEBOOK);
  }();
};

}  // namespace

Ref<Page> shopPage() { return make<ShopPage>(); }

}  // namespace showcase
