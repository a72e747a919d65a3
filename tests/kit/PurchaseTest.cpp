/*
 * Checks buying through the Facebook store, the journal of incomplete transactions, and a phone
 * store that the application registers. `buy` leads to the fake dialog, which holds the purchase
 * open until the test calls the stored answer; the store then writes the journal and calls back.
 * Outcomes are collected as texts in `events`, so comparing that list checks their order as well.
 * A store has to be initialised before it can sell, and it handles one purchase at a time.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kit/inapp/BrisloInapp.h"
#include "kit/inapp/InappCompletionModule.h"
#include "kit/inapp/InappPurchaseFb.h"
#include "platform/ClassRegistry.h"
#include "tests/platform/TestRun.h"

using namespace kit::inapp;
using platform::make;
using platform::Ref;
using platform::Value;
using testing::ElementsAre;

namespace {

// Keeps its dialog open until the test answers.
class Dialogs : public INetworkDialogs {
 public:
  void ui(const QString&, const Value& parameters, const platform::Callback& onAnswer) override {
    product = parameters["product"].toText();
    // The answer is stored before the dialog may throw. Each new dialog replaces it, so a test
    // that needs an earlier one has to copy it.
    answer = onAnswer;
    if (raises) throw platform::Error("No dialog");
  }
  bool raises = false;
  QString product;
  platform::Callback answer;
};

class PurchaseTest : public TestRun {
 protected:
  void buy(const InappPurchase::Item& item) {
    store->purchase(
        item,
        [this](const PurchaseDesc& purchase) {
          // The journal is read inside the callback, so the token appears in the event only if the
          // transaction was saved before the report.
          const auto journal = InappCompletionModule::getIncompleteTransactions();
          events += purchase.itemID + " for " + journal.value(0).token;
        },
        [this](const PurchaseDesc& purchase) {
          events += purchase.itemID + ": " + purchase.message;
        });
  }

  const Ref<Dialogs> dialogs = make<Dialogs>();
  // The connection has to be set before the store is created, and `dialogs` declared before
  // `store`, because members are initialised in that order.
  const Ref<InappPurchase> store = [this] {
    Global::FACEBOOK_CONNECTION() = dialogs;
    return BrisloInapp::create("fb");
  }();
  QStringList events;
};

// Has to match the store's message letter for letter.
const QString kBusy = QStringLiteral("Cant execute more than one purchase simultaniously");

}  // namespace

TEST_F(PurchaseTest, IsInTheJournalBeforeItIsReported) {
  store->init("key");
  buy(ShopItemDescriptor{"chips"});
  EXPECT_EQ(store->stage(), InAppEnum::PURCHASE_IN_PROGRESS);
  // The second purchase is refused at once and opens no dialog, so the product stays `chips`.
  buy(ShopItemDescriptor{"coins"});
  EXPECT_EQ(dialogs->product, "chips");
  dialogs->answer(Value::object({{"status", "completed"}, {"payment_id", 17}}));
  EXPECT_THAT(events, ElementsAre("coins: " + kBusy, "chips for 17"));
  EXPECT_EQ(store->stage(), InAppEnum::READY);

  // Even if the store is gone, and with it perhaps what its callbacks refer to.
  {
    // Fails the test if the dropped store still reports anything.
    const auto never = [](const PurchaseDesc&) { ADD_FAILURE(); };
    const Ref<InappPurchase> dropped = BrisloInapp::create("fb");
    dropped->init("key");
    dropped->purchase(ShopItemDescriptor{"coins"}, never, never);
  }
  dialogs->answer(Value::object({{"status", "completed"}, {"payment_id", 18}}));
  // Payment 18 was charged, so it has to be recorded although nobody is left to hear of it.
  // Payment 17 is still there because nothing has completed it.
  EXPECT_EQ(InappCompletionModule::getIncompleteTransactions().size(), 2);
}

TEST_F(PurchaseTest, AFailedPurchaseDoesNotBlockTheNext) {
  // Neither purchase can succeed before `init`, and each is answered with an error.
  for (const char* product : {"early", "again"}) buy(ShopItemDescriptor{product});
  store->init("key");
  // An empty item is reported through the error callback, with an empty item ID, instead of being
  // thrown.
  buy(std::nullopt);
  // An error code is appended to the message; a failed status or an empty answer has none. If a
  // failure left the store busy, the next round would report that instead.
  for (const Value& answer :
       {Value::object({{"error_code", 1383010}}), Value::object({{"status", "failed"}}), Value()}) {
    buy(ShopItemDescriptor{"chips"});
    dialogs->answer(answer);
  }
  const QString failed = "chips: Purchase failed! no charge was made.";
  EXPECT_THAT(events,
              ElementsAre("early: " + kBusy, "again: Inapp Purchase for Facebook is not supported!",
                          ": cant purchase a null item", failed + "1383010", failed, failed));
  EXPECT_TRUE(InappCompletionModule::getIncompleteTransactions().isEmpty());
  events.clear();
  dialogs->raises = true;
  buy(ShopItemDescriptor{"chips"});
  EXPECT_THAT(events, ElementsAre("chips: No dialog"));
  // A dialog that throws counts as an answer: the error is reported and the store is free again.
  EXPECT_EQ(store->stage(), InAppEnum::READY);
}

TEST_F(PurchaseTest, IsReportedOnceDespiteRepeatedAnswers) {
  store->init("key");
  buy(ShopItemDescriptor{"chips"});
  // Copied because buying `coins` replaces the dialog's answer.
  const platform::Callback first = dialogs->answer;
  // A pending payment frees the store for the next purchase, while its own answer may still come.
  first(Value::object({{"status", "pending"}}));
  buy(ShopItemDescriptor{"coins"});
  events.clear();
  for (int i = 0; i < 2; ++i) first(Value::object({{"status", "completed"}, {"payment_id", 17}}));
  first(Value::object({{"status", "failed"}}));
  EXPECT_THAT(events, ElementsAre("chips for 17"));
  // The store is busy with `coins`, which late answers for `chips` must not end.
  EXPECT_EQ(store->stage(), InAppEnum::PURCHASE_IN_PROGRESS);
}

TEST_F(PurchaseTest, TheJournalKeepsOneEntryPerTransaction) {
  using Journal = InappCompletionModule;
  Journal::saveTransaction("a", InAppEnum::STAGE_INAPP_SHOP_CHARGED);
  // The same token changes the stage of its entry instead of adding another.
  Journal::saveTransaction("a", InAppEnum::STAGE_GAME_SERVER_UPDATED);
  Journal::updateTransactionData("a", "100 chips");
  // Data for an unknown token is dropped, so no entry for `b` appears.
  Journal::updateTransactionData("b", "nothing");
  const auto entries = Journal::getIncompleteTransactions();
  ASSERT_EQ(entries.size(), 1);
  EXPECT_EQ(entries[0].stage, "complete_server");
  EXPECT_EQ(entries[0].metadata.toText(), "100 chips");
  Journal::transactionComplete("a");
  EXPECT_TRUE(Journal::getIncompleteTransactions().isEmpty());
}

namespace {

// A store that the application provides.
class PhoneStore : public InappPurchase {
 public:
  PhoneStore() : InappPurchase(InAppEnum::GOOGLE_PLAY) {}
  void init(const QString&, const platform::Callback&) override { stage_ = InAppEnum::READY; }
  void purchase(const Item&, const OnPurchase&, const OnPurchase&) override {}
  void restoreTransactions(const OnPurchase& success, const OnPurchase& error,
                           const OnRestored& onComplete, const QStringList& ids) override {
    // The base class takes the callbacks, which the calls below then report to. It therefore has
    // to come first.
    InappPurchase::restoreTransactions(success, error, onComplete, ids);
    for (const QString& id : ids) onCompletePurchase(describe(ShopItemDescriptor{id}), {});
    onRestoreComplete(true);
  }
  void validateItems(const QList<ShopItemDescriptor>& items, const OnText& onComplete) override {
    InappPurchase::validateItems(items, onComplete);
    onCompleteValidation(false, items.value(0).shopID);
  }
};

}  // namespace

TEST_F(PurchaseTest, APhonesStoreCanRestoreAndValidate) {
  // `create("and")` looks the store up under this name and throws if nothing is registered.
  platform::registerClass("com.brislo.inapp.paradigms::InappPurchaseAndroid",
                          [](const auto&) { return make<PhoneStore>(); });
  const auto phone = BrisloInapp::create("and");
  const auto tell = [this](const PurchaseDesc& purchase) { events += purchase.itemID; };
  phone->restoreTransactions(
      tell, tell, [this](bool restored) { events += restored ? "all" : "none"; }, {"a", "b"});
  phone->validateItems({{"c"}}, [this](const QString& text) { events += text; });
  EXPECT_THAT(events, ElementsAre("a", "b", "all", "Failed validation: c"));
}

TEST_F(PurchaseTest, AnUnavailableStoreThrows) {
  EXPECT_THROW(BrisloInapp::create("and"), platform::Error);
  EXPECT_THROW(BrisloInapp::create("web"), platform::Error);
  Global::FACEBOOK_CONNECTION() = nullptr;
  EXPECT_THROW(BrisloInapp::create("fb"), platform::Error);
}
