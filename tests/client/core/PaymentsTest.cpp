/*
 * Plays both the server and the phone's store through a purchase. The game asks the server for an
 * order, the store takes the payment, the server confirms it, and then the purchase is consumed.
 * Open orders are kept on the device, so that a payment can be matched to its order in a later run
 * too. The store acts by its outcome at that moment, so a test sets the outcome before the step it
 * should affect. Store events need time to arrive, hence the calls to run.step.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "app/simulated/ScriptedStore.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/model/premium/DumpText.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/Localization.h"
#include "client/core/controller/payments/PaymentCommands.h"
#include "client/core/model/payments/OpenOrders.h"
#include "client/main/BuyPremiumPackageCommand.h"
#include "client/main/WalletProxy.h"
#include "client/tools/AndroidPurchaseManager.h"

using namespace der2::common::model::premium;
using der2::core::model::payments::OpenOrders;
using der2::tools::AndroidPurchaseManager;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;
using testing::ElementsAre;

namespace {

// Each entry covers a case: 1 has a quantity, so it is worth 2 * 500 = 1000 chips for 2 * 5 = 10
// USD; 3 has no price in USD; 5 has neither chips nor coins. The products are listed out of price
// order, so that the sorting shows.
const QString kPackages =
    "{'ftdPackage': {'googleid': 'first', 'chips': 5}, 'quickDeposit': {'id': 'quick', "
    "'googleid': 'quick'}, 'premiumPackages': ["
    "{'id': '1', 'googleid': 'large', 'chips': 500, 'quantity': 2, 'currencies': {'USD': 5}},"
    "{'id': '2', 'googleid': 'small', 'chips': 100, 'currencies': {'USD': 4.99}},"
    "{'id': '3', 'googleid': 'both', 'chips': 1, 'coins': 1, 'currencies': {'PLN': 1}},"
    "{'id': '4', 'googleid': 'coins', 'coins': 7, 'currencies': {'USD': 4.1}},"
    "{'id': '5', 'googleid': 'nothing'}]}";

// A player with a phone, and a server that answers when the test says so.
class PaymentsTest : public CoreRun {
 protected:
  void SetUp() override {
    const auto configuration = addConfiguration();
    core->registerProxy(make<der2::common::AbstractProxy>(
        der2::core::Localization::PROXY_NAME,
        make<der2::core::Localization>(Value::object(), "en_GB", "english", configuration.get())));
    const auto session = addSession();
    // No login takes place here, so the player and his id are set by hand.
    session->player = make<der2::common::PlayerVO>(Value::object());
    session->setUserId("7");
    // Both facades share one router, so that their notifications can reach each other.
    main->setRouter(core->router());
    main->registerMediator(make<Listener>(*this));
    main->registerProxy(make<der2::main::WalletProxy>());
    main->registerCommand<der2::main::BuyPremiumPackageCommand>("buyPremiumPackage");
    run.services().billing = phone;
  }
  // The store is set up before anybody has logged in.
  void logIn() {
    // The order matters: the store starts first, then the payments, then the packages are
    // requested and answered.
    AndroidPurchaseManager::getInstance().init("key");
    run.step(10);
    core->executeCommand<der2::core::controller::payments::InitPaymentsCommand>();
    core->registerProxy(make<PremiumProxy>());
    answer("getPremiumPackages", kPackages);
    core->sendNotification("menuCubesLoaded");
    run.step(10);
    // Forgets the calls made during the set-up, so that tests compare only their own.
    phone->calls.clear();
  }
  void buy(const QString& id) {
    // The id is captured by value, because the callback runs long after this method has returned.
    const auto bought = [this, id] { heard += "bought " + id; };
    main->sendNotification(
        "buyPremiumPackage",
        Value::object({{"premiumPackage", PremiumProxy::current()->getPackageById(id)},
                       {"callback", callback(bought)},
                       {"onCancel", callback([this] { heard += "ended"; })}}));
  }
  // The purchase in the store begins only after this answer; the step lets its outcome arrive.
  void order(const QString& orderId) {
    answer("placeGoogleOrder", "{'orderId': '" + orderId + "'}");
    run.step(10);
  }
  static void setPlayer(const QString& id) { der2::common::IMVCActor::session()->setUserId(id); }
  // Makes all open orders many days old.
  static void ageOrders() {
    devlib::storage::IStorage& device = *der2::common::IMVCActor::session()->globalStorage();
    const Value orders = device.getProperty("openOrders");
    // The items share their data with the list, so the list written back below has the new times.
    for (const Value& order : orders.items()) order.set("since", 0);
    device.setProperty("openOrders", orders);
  }
  // Confirms the next payment that is sent to the server, and returns "order product".
  QString confirmed() {
    const Request request = take("confirmGoogleOrder");
    if (!request) return {};
    const QString payment = request->params()["responseObject"].toText();
    // Cuts out what stands between the quotes after productID: productID = "large" gives large.
    const QString product = payment.section("productID = \"", 1).section(u'"', 0, 0);
    // An empty object is enough as a confirmation. The step after it leaves time for consuming the
    // purchase.
    request->resultHandler()(Value::object());
    run.step(10);
    return request->params()["orderId"].toText() + u' ' + product;
  }

  class Listener : public platform::Mediator {
   public:
    explicit Listener(PaymentsTest& test) : Mediator("listener"), test_(test) {
      respond("showAlert", &Listener::alert);
      respond("reloadMenuTiles", &Listener::reload);
    }
    void alert(const Value& feed) {
      // Only the first word is kept, including its punctuation, so "Sorry, ..." is noted as
      // "Sorry,".
      test_.heard += feed.as<der2::common::AlertFeedVO>()->message().section(u' ', 0, 0);
    }
    void reload() { test_.heard += "reload"; }

   private:
    PaymentsTest& test_;
  };

  Ref<platform::Facade> main = platform::Facade::getInstance("Main/Main0");
  const Ref<simulated::ScriptedStore> phone = make<simulated::ScriptedStore>();
  // The first words of alerts, and what follows a purchase.
  QStringList heard;
};

}  // namespace

TEST_F(PaymentsTest, PackagesAreGroupedAndSortedByPrice) {
  core->registerProxy(make<PremiumProxy>());
  // There are no packages before the server's answer, not even the quick deposit to fall back on.
  EXPECT_FALSE(PremiumProxy::current()->getPackageById("1"));
  answer("getPremiumPackages", kPackages);
  // The store starts late, and is out of order for a while. Later it fails again, while it loads
  // the products.
  AndroidPurchaseManager& store = AndroidPurchaseManager::getInstance();
  // The first round fails at the start, the second in a store that had been ready. In both, the
  // manager has to try again by itself until the store works.
  for (const bool isStart : {true, false}) {
    phone->outcome = "none";
    isStart ? store.init("key") : store.loadProducts({});
    if (!isStart) phone->dispatchEvent(make<platform::BillingEvent>("setupFailed"));
    run.step(25000);
    EXPECT_FALSE(store.isReady());
    phone->outcome = "succeeds";
    run.step(30000);
    // The products come in the server's order, and the quick deposit is not among them.
    EXPECT_EQ(phone->calls.last(), "load first large small both coins nothing");
    EXPECT_TRUE(store.isReady());
  }
  const PremiumProxy& shop = *PremiumProxy::current();
  ASSERT_EQ(shop.chipsPackages().size(), 2);
  // Sorted by price: 4.99 comes before 10.
  EXPECT_EQ(shop.chipsPackages()[0]->id, "2");
  EXPECT_EQ(shop.chipsPackages()[1]->chips(), 1000);
  EXPECT_EQ(shop.chipsPackages()[1]->getPrice(), 10);
  // This package has a price in PLN only, so there is none to show here.
  EXPECT_EQ(shop.comboPackages()[0]->getPrice(), 0);
  // The small package has 100 chips, one too few, so the next larger one is taken.
  EXPECT_EQ(shop.getClosestChipsPremiumPackage(101)->id, "1");
  // The largest coins package has 7, and nothing replaces it.
  EXPECT_FALSE(shop.getClosestCoinsPremiumPackage(8));
  // Package 5 contains nothing and is not offered; the quick deposit stands in for it.
  EXPECT_EQ(shop.getPackageById("5")->id, "quick");
  EXPECT_EQ(shop.packageFor(0)->id, "quick");
  EXPECT_EQ(shop.packageFor(101)->id, "1");
  // No package reaches 1001 chips, as the largest has 1000.
  EXPECT_EQ(shop.packageFor(1001)->id, "quick");
  EXPECT_EQ(shop.ftdPackage()->chips(), 5);

  const auto abroad = make<PremiumPackageVO>(json("{'quantity': 3, 'currencies': {'USD': 2}}"),
                                             der2::core::CurrencyInfo{"PLN", 0, 0.25, 4});
  // 3 * 2 USD = 6 USD, and at 4 PLN for a dollar that is 24.
  EXPECT_EQ(abroad->getPrice(), 24);
  EXPECT_EQ(abroad->getUSDPrice(), 6);
}

TEST_F(PaymentsTest, APurchaseIsConsumedAfterItsConfirmation) {
  logIn();
  buy("1");
  order("o1");
  EXPECT_THAT(phone->calls, ElementsAre("purchase large x1"));
  EXPECT_THAT(heard, ElementsAre());
  // Set after the payment and before the confirmation, so that only the consuming fails.
  phone->outcome = "none";
  EXPECT_EQ(confirmed(), "o1 large");
  EXPECT_THAT(phone->calls, ElementsAre("purchase large x1", "finish large", "consume large"));
  EXPECT_THAT(heard, ElementsAre("reload", "bought 1"));
  // The confirmation was empty, so the chips come from the package: 2 * 500.
  EXPECT_EQ(der2::common::IMVCActor::session()->player->chips, 1000);
  EXPECT_TRUE(AndroidPurchaseManager::getInstance().isReady());
  // The store could not consume it.
  phone->outcome = "succeeds";
  run.step(10000);
  EXPECT_TRUE(phone->unconsumed().isEmpty());
}

TEST_F(PaymentsTest, APurchaseWithoutPaymentClosesItsOrder) {
  const struct {
    const char* outcome;
    bool hasStore;
    QStringList waiting, heard;
  } cases[] = {{"cancelled", true, {}, {"ended"}},
               {"fails", true, {"paymentError"}, {"ended"}},
               {"succeeds", false, {}, {"Sorry,", "ended"}}};
  for (const auto& each : cases) {
    phone->outcome = each.outcome;
    // A plain StoreBilling stands for a device without a store.
    run.services().billing = each.hasStore ? phone : make<platform::StoreBilling>();
    // The log-in is needed once; later rounds find the proxy still registered.
    if (each.hasStore && !PremiumProxy::current()) logIn();
    if (!each.hasStore) AndroidPurchaseManager::getInstance().init("key");
    // Drops what the round before left behind, such as its paymentError request.
    requests.clear();
    heard.clear();
    buy("1");
    order("o");
    EXPECT_EQ(waiting(), each.waiting) << each.outcome;
    EXPECT_EQ(heard, each.heard);
    // An order left open would later be matched to some other payment for the same product.
    EXPECT_EQ(OpenOrders::orderOf(json("{'productID': 'large'}")).id, "") << "the order is closed";
  }
}

TEST_F(PaymentsTest, APendingPurchaseBlocksASecondOne) {
  logIn();
  phone->outcome = "pending";
  buy("1");
  // The first order has no answer yet, and still the second purchase ends at once without a
  // request.
  buy("2");
  EXPECT_THAT(waiting(), ElementsAre("placeGoogleOrder"));
  EXPECT_THAT(heard, ElementsAre("ended"));
  order("o1");
  // Now the order is placed but its payment is pending. The second purchase reaches neither the
  // server nor the store.
  buy("2");
  EXPECT_THAT(waiting(), ElementsAre());
  EXPECT_THAT(phone->calls, ElementsAre("purchase large x1"));
  EXPECT_THAT(heard, ElementsAre("ended", "Your", "ended"));
}

TEST_F(PaymentsTest, PaymentsFromAnEarlierRunAreConfirmed) {
  // Leaves an order and two payments as an earlier run would. Only "small" has an order; "unknown"
  // needs a new one before it can be confirmed.
  OpenOrders::keep("small", "old");
  phone->outcome = "silent";
  phone->purchase("small", 1);
  phone->purchase("unknown", 1);
  logIn();
  EXPECT_EQ(confirmed(), "old small");
  order("new");
  EXPECT_EQ(confirmed(), "new unknown");
  EXPECT_TRUE(phone->unconsumed().isEmpty());
  // Nobody waits for these purchases any more, so only the menu is reloaded.
  EXPECT_THAT(heard, ElementsAre("reload", "reload"));
}

// Several players may share a device.
TEST_F(PaymentsTest, APaymentWaitsForThePlayerWhoOrdered) {
  // An empty order means that the old one cannot be used and a new one has to be placed.
  const struct {
    const char* later;
    std::function<void()> happens;
    const char* order;
  } cases[] = {{"he comes back", [] { setPlayer("7"); }, "his"},
               {"the other one is his too", [] { OpenOrders::handOver("7"); }, ""},
               {"he stays away", ageOrders, ""}};
  logIn();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.later);
    // An order is kept for the player who is logged in, so this one belongs to 7, and the payment
    // then arrives while 8 is playing.
    setPlayer("7");
    OpenOrders::keep("small", "his");
    setPlayer("8");
    phone->purchase("small", 1);
    run.step(10);
    EXPECT_THAT(waiting(), ElementsAre());
    each.happens();
    // The event makes the waiting payments try again.
    core->sendNotification("restConnected");
    if (!*each.order) order("new");
    EXPECT_EQ(confirmed(), *each.order ? "his small" : "new small");
  }
}

TEST_F(PaymentsTest, APaymentIsMatchedToItsProduct) {
  logIn();
  phone->outcome = "pending";
  buy("2");
  order("o2");
  phone->outcome = "twice";
  // The packages are loaded again between the order and its payment, which must not lose the first
  // purchase.
  PremiumProxy::current()->getPremiumPackages();
  answer("getPremiumPackages", kPackages);
  run.step(10);
  buy("1");
  order("o1");
  // The later order is confirmed first. Each payment finds its own order and callback by its
  // product.
  EXPECT_EQ(confirmed(), "o1 large");
  run.step(6000);
  EXPECT_EQ(confirmed(), "o2 small");
  EXPECT_THAT(heard, ElementsAre("reload", "bought 1", "reload", "bought 2"));
  // A payment that was reported more than once would leave another request here.
  EXPECT_THAT(waiting(), ElementsAre());
}

TEST_F(PaymentsTest, APaidPurchaseSurvivesALostConnection) {
  logIn();
  buy("1");
  order("o1");
  fail("confirmGoogleOrder", "ioError");
  // The payment is made, so the player is thanked and his purchase ends here, although the
  // confirmation is still to come.
  EXPECT_THAT(heard, ElementsAre("Thank", "ended"));
  // Two reconnections each send the confirmation at once. After the third failure, the next
  // reconnection sends nothing, and only time brings the request back.
  core->sendNotification("restConnected");
  fail("confirmGoogleOrder", "ioError");
  core->sendNotification("restConnected");
  fail("confirmGoogleOrder", "ioError");
  core->sendNotification("restConnected");
  EXPECT_THAT(waiting(), ElementsAre())
      << "other requests get through if the server hangs up again";
  // The payment stays in the store until the server has confirmed it, so it cannot get lost.
  EXPECT_EQ(phone->unconsumed().size(), 1);
  run.step(30000);
  EXPECT_EQ(confirmed(), "o1 large");
  EXPECT_TRUE(phone->unconsumed().isEmpty());
  EXPECT_THAT(heard, ElementsAre("Thank", "ended", "reload"));
}

TEST_F(PaymentsTest, ARefusedPaymentIsRetriedWithoutAnError) {
  logIn();
  buy("1");
  order("o1");
  const Request request = take("confirmGoogleOrder");
  // The request claims the error for itself, so the player is thanked instead of seeing an error.
  EXPECT_TRUE(request->canHandleError("Busy"));
  request->faultHandler()(json("{'error': 'Busy'}"));
  EXPECT_THAT(heard, ElementsAre("Thank", "ended"));
  run.step(30000);
  EXPECT_EQ(confirmed(), "o1 large");
}

TEST_F(PaymentsTest, AnOrderThatTheServerHasForgottenIsPlacedAnew) {
  logIn();
  buy("1");
  order("o1");
  // Unlike "Busy", this answer gives up the order but not the payment: the same payment gets the
  // order o2, without another purchase.
  fail("confirmGoogleOrder", "BadRequest");
  run.step(30000);
  order("o2");
  EXPECT_EQ(confirmed(), "o2 large");
}

// The store consumes by product: it would also consume a payment that the game knows nothing of.
TEST_F(PaymentsTest, ConsumptionWaitsForAllPaymentsOfAProduct) {
  logIn();
  buy("1");
  order("o1");
  fail("confirmGoogleOrder", "ioError");
  // The second payment is made, but the store does not tell the game about it.
  phone->outcome = "silent";
  buy("1");
  order("o2");
  core->sendNotification("restConnected");
  EXPECT_EQ(confirmed(), "o1 large");
  // Consuming "large" after the first confirmation would take the payment for o2 with it, so both
  // remain.
  EXPECT_EQ(phone->unconsumed().size(), 2);
}

TEST_F(PaymentsTest, DumpsHaveTheServersFormatWithoutPasswords) {
  const Value inner = json("{'b': [true, null, 4.99]}");
  // Four backslashes here are two in JSON and one in the value.
  const Value all = json("{'Z': 'a \\\\ b', 'password': 'secret'}");
  all.set("a", inner);
  all.set("c", inner);
  // Objects are numbered when they first appear. The second use of inner shows only its number,
  // #1, without the contents. Keys are sorted without regard to case, so Z comes last, and the
  // password is left out.
  EXPECT_EQ(dumpText(all),
            "(Object)#0\n  a = (Object)#1\n    b = (Array)#2\n      [0] true\n      [1] (null)\n"
            "      [2] 4.99\n  c = (Object)#1\n  Z = \"a \\ b\"");
}

TEST_F(PaymentsTest, APricePointIsChosenForEachAmount) {
  const auto points = json(
      "[{'pricepoint_id': 'a', 'payer_amount': 4.5, 'country': 'DE'},"
      " {'pricepoint_id': 'b', 'payer_amount': 9.8, 'country': 'DE'}, {}]");
  MobilePricePoints chosen;
  chosen.read(points);
  EXPECT_EQ(chosen.country, "");
  // As long as the country is empty, no point matches.
  chosen.select({5, 10}, 1);
  EXPECT_TRUE(chosen.selected().isEmpty());
  chosen.country = "DE";
  chosen.select({5, 10}, 1);
  ASSERT_EQ(chosen.selected().size(), 1);
  EXPECT_EQ(chosen.selected()[0]->id, "b");
  // Each selection replaces the one before, so no amounts leave no points.
  chosen.select({}, 1);
  EXPECT_TRUE(chosen.selected().isEmpty());
}
