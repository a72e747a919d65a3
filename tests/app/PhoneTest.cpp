/*
 * Tries the simulated phone through the services of a real runtime: its store, its ads, the social
 * login and the social web pages. `start` replaces the runtime but keeps the phone and the storage
 * folder, as if the player had closed the application and opened it again. The clock is stepped by
 * hand, so a test acts, moves the time on and then compares what it heard. The `outcome` fields
 * choose how the phone will answer.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "app/simulated/Phone.h"

using namespace platform;
using testing::ElementsAre;

namespace {

// The device's services over several runs of the application.
class PhoneTest : public testing::Test {
 protected:
  PhoneTest() { start(); }

  void start() {
    // Ends the old runtime before the next one is made; the assignment below would by itself let
    // both exist for a moment.
    run.reset();
    Runtime::Options options;
    options.storage = folder.path();
    options.steppedClock = true;
    run = std::make_unique<Runtime>(options);
    // Each runtime has its own services, so the phone must be plugged in again after every
    // restart.
    phone.plugInto(run->services());
  }
  void listen(const Ref<EventDispatcher>& source, const QStringList& types) {
    for (const QString& type : types) {
      source->addEventListener(type, callback([this, type] { heard += type; }));
    }
  }
  // Returns only what was heard since the last call, and empties the list for the next
  // expectation.
  QStringList take(double milliseconds) {
    run->step(milliseconds);
    return std::exchange(heard, {});
  }

  // The folder and the phone are declared before `run` and so are destroyed after it; the runtime
  // can still use them while it shuts down.
  QTemporaryDir folder;
  simulated::Phone phone;
  std::unique_ptr<Runtime> run;
  QStringList heard;
};

}  // namespace

TEST_F(PhoneTest, TheStoreRedeliversUnfinishedPurchases) {
  QStringList delivered;
  // The store belongs to the phone, so this listener also hears the deliveries after the restart.
  phone.store->addEventListener("purchaseSucceeded", callback([&](const BillingEvent& event) {
                                  for (const Purchase& each : event.purchases) {
                                    delivered += each.productId + u' ' + each.transactionId;
                                  }
                                }));
  const auto deliveredBy = [&](const std::function<void()>& action) {
    action();
    run->step(10000);
    return std::exchange(delivered, {});
  };
  // A silent purchase is paid but not reported. It still takes number 1, as the delivery after the
  // restart shows.
  phone.store->outcome = "silent";
  EXPECT_THAT(deliveredBy([&] { phone.store->purchase("small", 1); }), ElementsAre());
  phone.store->outcome = "pending";
  EXPECT_THAT(deliveredBy([&] { phone.store->purchase("large", 1); }),
              ElementsAre("large transaction 2"));
  start();
  EXPECT_THAT(deliveredBy([&] { phone.store->setup("key"); }),
              ElementsAre("small transaction 1", "large transaction 2"));
  // Either way of settling a purchase stops its redelivery, so the next `setup` brings nothing.
  phone.store->finish({"small", "transaction 1", {}, {}, {}});
  phone.store->consume("large");
  EXPECT_THAT(deliveredBy([&] { phone.store->setup("key"); }), ElementsAre());
  // Finishing does not consume: "large" is gone, while "small" still counts as unconsumed.
  EXPECT_EQ(phone.store->unconsumed().size(), 1);
}

TEST_F(PhoneTest, AnAdDeactivatesTheGameForTwoSeconds) {
  const Ref<Ad> ad = phone.ads->createRewarded("placement");
  listen(ad, {"loaded", "videoEnded", "closed"});
  listen(Ref(&run->stage()), {"deactivate", "activate"});
  ad->load();
  EXPECT_THAT(take(10), ElementsAre("loaded"));
  ad->show();
  // The steps of 1900 and 200 lie on both sides of the two seconds: nothing may end at 1900, and
  // everything has ended by 2100.
  EXPECT_THAT(take(1900), ElementsAre("deactivate"));
  EXPECT_THAT(take(200), ElementsAre("activate", "videoEnded", "closed"));
  phone.ads->outcome = "skipped";
  ad->show();
  // A skipped ad closes as usual but lacks "videoEnded", the sign that the video was watched to
  // its end.
  EXPECT_THAT(take(2100), ElementsAre("deactivate", "activate", "closed"));
}

TEST_F(PhoneTest, TheSocialLoginSurvivesARestart) {
  using Extension = SocialExtension;
  const Ref<Extension> extension = phone.extension;
  listen(extension, {Extension::LOGGED_IN, Extension::LOGIN_CANCELLED,
                     Extension::PERMISSION_GRANTED, Extension::PERMISSION_REFUSED});
  phone.network->outcome = "refuses";
  extension->login({"email"});
  EXPECT_THAT(take(10), ElementsAre(Extension::LOGIN_CANCELLED));
  phone.network->outcome = "accepts";
  extension->login({"email"});
  // Asked before the clock moves, so the permission must be answered after the login within the
  // same step.
  extension->requestPublishPermission("publish_actions");
  EXPECT_THAT(take(10), ElementsAre(Extension::LOGGED_IN, Extension::PERMISSION_GRANTED));
  start();
  // Nobody logs in again here; the event comes from the login kept by the phone.
  extension->start("application");
  EXPECT_THAT(take(10), ElementsAre(Extension::LOGGED_IN));
  EXPECT_TRUE(extension->isGranted("publish_actions"));
}

TEST_F(PhoneTest, SocialPagesEndWithTheChosenOutcome) {
  struct Page {
    QString address, outcome, end;
  };
  // "%2C" is a comma, so the request goes to 7 and 8. The success address lists them as to[0]=7
  // and to[1]=8, with the brackets written as "%5B" and "%5D".
  const QString request = "https://social.example/dialog/apprequests?to=7%2C8&title=Gifts";
  for (const Page& page : QList<Page>{
           {request, "accepts",
            simulated::SocialNetwork::SUCCESS + "?request=1&to%5B0%5D=7&to%5B1%5D=8"},
           {request, "refuses", simulated::SocialNetwork::FAILURE + "?error_reason=user_denied"},
           {request, "silent", request},
           {"https://m.social.example/logout.php?next=http%3A%2F%2Fm.social.example&confirm=1",
            "accepts", "http://m.social.example/"}}) {
    phone.network->outcome = page.outcome;
    const Ref<WebView> view = run->services().createWebView();
    view->load(page.address);
    run->step(10);
    // A silent page stays at the address it loaded, and the logout page moves on to its decoded
    // `next`.
    EXPECT_EQ(view->location(), page.end);
  }
}
