/*
 * Plays the whole game client through its offer and payment dialogs and checks what the player
 * gets. The tests send popup lists or notifications to the Main facade, work the dialogs with text
 * steps in follow(), and then compare account(), the server's record, with the value read before.
 * The store's state is set by steps as well, so a purchase can fail, succeed or stay pending while
 * a dialog is open.
 */
#include "client/main/view/buyPremium/BuyPremiumMediator.h"
#include "client/main/view/buyPremiumMobile/BuyPremiumMobileMediator.h"
#include "client/main/view/facebookOffer/FacebookOfferMediator.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

using common::IMVCActor;
using main::view::buyPremium::BuyPremiumMediator;
using main::view::buyPremiumMobile::BuyPremiumMobileAssets;
using main::view::buyPremiumMobile::BuyPremiumMobileMediator;
using main::view::facebookOffer::FacebookOfferAssets;
using main::view::facebookOffer::FacebookOfferMediator;

class ShopTest : public PhoneGame {
 protected:
  void SetUp() override { reachLobby(); }
  void TearDown() override { end(); }
  // Adds a dialog that the game itself never opens.
  template <class Assets, class Mediator>
  void bring() {
    // The view goes next to the shop's own view, so the shop's mediator must already be registered
    // with a view that has a parent.
    const auto view = make<Assets>();
    shop()->view()->parent()->addChild(view);
    core().registerMediator(make<Mediator>(view));
  }
  static Ref<BuyPremiumMediator> shop() {
    return core().retrieveMediator<BuyPremiumMediator>(BuyPremiumMediator::NAME);
  }
  static platform::Facade& core() { return *IMVCActor::getFacade("Main"); }
};

TEST_F(ShopTest, LeavingTheShopBringsAnOfferUntilBought) {
  const std::int64_t before = account().coins;
  const QStringList leave{"send buyPremium to Main", "wait text \"Shop\"", "press back"};
  follow(leave);
  // The failed purchase has to leave the offer open, because the same button is tapped again two
  // seconds later. The purchase that succeeds closes it.
  follow({"wait text \"for only 9.99 USD\"", "store fails", "tap text \"I want it!\"", "pass 2",
          "store succeeds", "tap text \"I want it!\"", "gone text \"for only 9.99 USD\""});
  // The two taps pay once: 50 coins for the purchase that succeeded and nothing for the one that
  // failed.
  EXPECT_EQ(account().coins, before + 50);
  follow(leave);
  follow({"pass 2", "gone text \"for only 9.99 USD\""});
}

TEST_F(ShopTest, TheServersOfferShowsItsOwnPackage) {
  follow({R"(send parsePopupsQueue to Main [{"name":"FTD_SPECIAL_OFFER","params":{
               "titleId":"ftd_special_offer","premiumPackages":
               [{"id":"11","chips":700,"googleid":"chips_1","currencies":{"USD":4.5}}]}}])",
          "wait text \"for only 4.5 USD\"", "wait text \"700\""});
}

// An offer that is accepted, one without a package, and one that closes before its purchase ends.
TEST_F(ShopTest, OffersDoNotBlockTheNextDialog) {
  // The price 1234.5 is shortened to "1.23k" on the button. The boost dialog is second in the
  // list, so seeing it proves that the accepted offer has made way.
  follow({R"(send parsePopupsQueue to Main [{"name":"SPECIAL_OFFER_FOR_BROKE","params":{
               "windowTimeout":30,"premiumPackages":
               [{"id":"11","chips":10000,"googleid":"chips_1","currencies":{"USD":1234.5}}]}},
             {"name":"UNLOCKED_BOOST","params":{"boostId":"XPmultiplier"}}])",
          "tap text \"1.23kUSD\"", "wait text \"XP Multiplier\"", "press back"});
  // Read after the first purchase, so that the 10000 chips expected below come from the pending
  // one alone.
  const std::int64_t before = account().chips;
  // The offer without a package is passed over. The next one has 3 seconds, so "00:02" is seen
  // before the tap, and its time runs out while the store is still pending. The boost dialog must
  // then appear and still be there 6 seconds later.
  follow({"store pending",
          R"(send parsePopupsQueue to Main [{"name":"FTD_SPECIAL_OFFER","params":{}},
             {"name":"SPECIAL_OFFER_FOR_BROKE","params":{"windowTimeout":3,"premiumPackages":
               [{"id":"11","chips":10000,"googleid":"chips_1","currencies":{"USD":1234.5}}]}},
             {"name":"UNLOCKED_BOOST","params":{"boostId":"XPmultiplier"}}])",
          "wait text \"00:02\"", "tap text \"1.23kUSD\"", "wait text \"XP Multiplier\"", "pass 6",
          "wait text \"XP Multiplier\""});
  // The chips arrive although the offer that started the purchase has closed.
  EXPECT_EQ(account().chips, before + 10000);
}

TEST_F(ShopTest, SocialPaymentsGoToTheSocialNetwork) {
  bring<BuyPremiumMobileAssets, BuyPremiumMobileMediator>();
  bring<FacebookOfferAssets, FacebookOfferMediator>();
  server.faults().add(R"(lobby:getMobilePremiumPackages=with:{"result":{"premiumPackages":
      [{"id":"12","chips":900,"price":3},{"id":"11","chips":500,"price":1}]}})");
  shop()->payMobile();
  follow({"wait text \"500\"", "wait text \"900\"", "tap text \"Go on\"", "wait notification fbPay",
          "tap text \"No, thanks\"", "gone text \"900\"", "send showFacebookOfferDialog to Main",
          "wait text \"12000 chips\"", "tap text \"I want it!\"",
          "wait notification claimFacebookOffer", "gone text \"12000 chips\""});
}

}  // namespace
}  // namespace der2::test
