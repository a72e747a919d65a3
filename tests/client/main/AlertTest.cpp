/*
 * Sends alerts to the main module and checks what the alert window shows, in which order, and what
 * the senders are told. Most tests first create the view, then send alerts and press buttons; an
 * alert that finds the window taken waits until the one before is closed. Answers are collected as
 * text made of the message, the number of the chosen option and the extra argument. Without a
 * view, while the game loads, alerts are answered without being shown.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "MainRun.h"
#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/main/AlertMediator.h"
#include "client/main/MainModule.h"
#include "client/setting/BackKey.h"
#include "tests/client/LoadingScreen.h"

using namespace der2::common;
using der2::main::AlertMediator;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;

namespace {

using Feed = Ref<AlertFeedVO>;

class AlertTest : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    main->registerCommand<der2::main::ShowAlertCommand>("showAlert");
  }
  void createView() {
    main->registerMediator(make<AlertMediator>(Ref<platform::Container>(&stage)));
    // The mediator has just put its view on top of the stage, so it is the last child. Anything
    // added in between would be taken for the view.
    view = platform::as<der2::assets::AlertAssets>(stage.childAt(stage.childCount() - 1));
    ASSERT_TRUE(view);
  }
  void alert(const QString& message, unsigned options = AlertFeedVO::OK, const QString& title = {},
             const Value& parameters = {}) {
    // The "!" passed below comes back as the last argument, which shows that a sender's own
    // arguments are kept. OK is 1 and CANCEL is 2, so message "a" closed with OK gives "a1!".
    const auto answer = [this, message](int option, const QString& more) {
      answers += message + QString::number(option) + more;
    };
    main->sendNotification(
        "showAlert", make<AlertFeedVO>(message, callback(answer), QList<Value>{"!"}, options, title,
                                       parameters));
  }
  // The captions from left to right.
  QString buttons() const {
    // The map sorts by x, which gives the order on the screen whatever the order of the list
    // below. Two visible buttons at the same x would leave one caption.
    QMap<double, QString> shown;
    const auto& all = *view->buttonsContainer;
    for (const auto& button : {all.buyBtn, all.cancelBtn, all.okBtn, all.quickbuyBtn}) {
      if (button->visible()) shown[button->x()] = button->labelTxt->text();
    }
    return QStringList(shown.values()).join(' ');
  }
  void press(const Ref<platform::DisplayObject>& button) {
    tap(button->toStage({button->width() / 2, button->height() / 2}));
  }

  Ref<der2::assets::AlertAssets> view;
  QStringList answers;
  // A package for a quick purchase.
  const Value offer =
      Value::object({{"premiumPackage",
                      make<model::premium::PremiumPackageVO>(Value::object({{"id", "quick"}}))}});
};

}  // namespace

TEST_F(AlertTest, WhileTheGameLoadsAlertsAreAnsweredAtOnce) {
  const LoadingScreen loadingScreen;
  alert("a");
  alert("b", AlertFeedVO::OK | AlertFeedVO::CANCEL);
  // An alert without a callback has to pass through the same path without an answer.
  main->sendNotification("showAlert", make<AlertFeedVO>("nobody waits"));
  // Where there is a choice, the automatic answer is CANCEL; with OK alone it is OK.
  EXPECT_EQ(answers, QStringList({"a1!", "b2!"}));
  // The loading screen reports only what ends the start.
  EXPECT_TRUE(loadingScreen.told.isEmpty());
}

TEST_F(AlertTest, ShowsOneAtATime) {
  createView();
  alert("first");
  alert("second", AlertFeedVO::OK | AlertFeedVO::CANCEL);
  EXPECT_EQ(view->messageTxt->text(), "first");
  press(view->buttonsContainer->okBtn);
  EXPECT_EQ(view->messageTxt->text(), "second");
  EXPECT_EQ(answers, QStringList("first1!"));
  press(view->buttonsContainer->cancelBtn);
  EXPECT_FALSE(view->visible());
  EXPECT_EQ(answers, QStringList({"first1!", "second2!"}));
}

TEST_F(AlertTest, BlocksTapsBelowAndClosesOnBackKey) {
  createView();
  int taps = 0;
  const auto below = box(100, 100);
  below->addEventListener("click", callback([&] { ++taps; }));
  // At index 0 the box lies below the alert's view, so a tap reaches it if the view lets it
  // through.
  stage.addChildAt(below, 0);
  alert("question", AlertFeedVO::OK | AlertFeedVO::CANCEL);
  alert("news");
  tap({5, 5});
  // The back key cancels the question, which brings up the news. The next tap is therefore still
  // blocked.
  der2::setting::BackKey::press();
  tap({5, 5});
  EXPECT_EQ(taps, 0);
  der2::setting::BackKey::press();
  tap({5, 5});
  EXPECT_EQ(taps, 1);
  // For an alert with OK alone, the back key answers OK.
  EXPECT_EQ(answers, QStringList({"question2!", "news1!"}));
}

TEST_F(AlertTest, ARepeatedMessageIsShownOnce) {
  createView();
  // Six alerts are sent but two are shown. The second message is recognised as a repeat while it
  // is still waiting.
  for (int i = 0; i < 3; ++i) {
    main->sendNotification("showAlert", make<AlertFeedVO>("That didn't work"));
    main->sendNotification("showAlert", make<AlertFeedVO>("Nor did this"));
  }
  press(view->buttonsContainer->okBtn);
  EXPECT_EQ(view->messageTxt->text(), "Nor did this");
  press(view->buttonsContainer->okBtn);
  EXPECT_FALSE(view->visible());
}

TEST_F(AlertTest, ARepeatedMessageWithACallbackIsAnswered) {
  createView();
  alert("first");
  main->sendNotification("showAlert", make<AlertFeedVO>("again"));
  alert("again");
  // Three presses are enough whether the repeat is joined to the waiting alert or shown by itself.
  // In both cases its callback must be called exactly once.
  for (int i = 0; i < 3; ++i) press(view->buttonsContainer->okBtn);
  EXPECT_EQ(answers, QStringList({"first1!", "again1!"}));
}

TEST_F(AlertTest, ClosesAlertsThatAreOutdated) {
  createView();
  bool holds = true;
  const auto claim = [&](const QString& message, unsigned options) {
    const auto feed = make<AlertFeedVO>(message, callback([this, message](int option) {
                                          // The option becomes a digit: 2 gives the character "2",
                                          // so "Leave?" cancelled reads "Leave?2".
                                          answers += message + QChar(u'0' + option);
                                        }),
                                        QList<Value>(), options);
    // The condition is read when the alert is checked, not when it is sent. It refers to the local
    // variable, which has to outlive the alerts.
    feed->holds = [&holds] { return holds; };
    main->sendNotification("showAlert", feed);
  };
  claim("Leave?", AlertFeedVO::OK | AlertFeedVO::CANCEL);
  claim("It waits", AlertFeedVO::OK);
  alert("always");
  EXPECT_EQ(view->messageTxt->text(), "Leave?");
  holds = false;
  // A changed condition is not noticed by itself; the change of place makes the alerts look at it
  // again.
  session->changePlace();
  EXPECT_EQ(view->messageTxt->text(), "always");
  // The waiting alert is closed before the visible one, so it is not shown for a moment in
  // between. An alert without a condition stays.
  EXPECT_EQ(answers, QStringList({"It waits1", "Leave?2"}));
}

TEST_F(AlertTest, ALongMessageKeepsClearOfTheButtons) {
  createView();
  const double height = view->background->height();
  alert(QString("A long story. ").repeated(60));
  EXPECT_GT(view->background->height(), height);
  EXPECT_GT(view->buttonsContainer->y(), view->messageTxt->y() + view->messageTxt->textHeight());
  press(view->buttonsContainer->okBtn);
  alert("short");
  // The window returns to its first height, so a long message leaves no trace in the next one.
  EXPECT_EQ(view->background->height(), height);
  press(view->buttonsContainer->okBtn);
  // These 80,000 characters cannot fit on the stage, so the text has to be shortened instead of
  // the window growing further.
  alert(QString("at line 1 &lt;b&gt; ").repeated(4000));
  EXPECT_LE(view->background->height(), stage.height());
  EXPECT_GT(view->buttonsContainer->y(), view->messageTxt->y() + view->messageTxt->textHeight());
  EXPECT_TRUE(view->messageTxt->text().endsWith("..."));
}

TEST_F(AlertTest, TitleAndButtonsFollowTheOptions) {
  createView();
  const struct {
    unsigned options;
    const char* title;
    Value parameters;
    const char* shownTitle;
    const char* shownButtons;
  } cases[] = {
      {1, "", {}, ":Alert_Error_Title:", ":Alert_OK:"},
      {3, "", {}, ":Alert_Confirm:", ":Alert_OK: :Alert_Cancel:"},
      {3, "Mine", {}, "Mine", ":Alert_OK: :Alert_Cancel:"},
      {14, "", offer, ":Alert_Buy:", ":Alert_Quickbuy: :Alert_Buy: :Alert_Cancel:"},
      {14, "", Value::object({{"chips", 6}}), ":Alert_Buy:", ":Alert_Buy: :Alert_Cancel:"},
      // Without a package to sell, OK is the way out.
      {8, "", Value::object({{"chips", 6}}), ":Alert_Error_Title:", ":Alert_OK:"},
  };
  for (const auto& each : cases) {
    alert("m", each.options, each.title, each.parameters);
    EXPECT_EQ(view->titleTxt->text(), each.shownTitle);
    EXPECT_EQ(buttons(), each.shownButtons) << each.options;
    const auto& all = *view->buttonsContainer;
    // Closes the alert by whichever button it has. Left open, it would keep the next case waiting
    // and the checks would read the old one.
    press(all.cancelBtn->visible() ? all.cancelBtn : all.okBtn);
  }
}

TEST_F(AlertTest, BuyButtonsOpenTheShopOrBuyAtOnce) {
  createView();
  class Store : public platform::Mediator {
   public:
    explicit Store(QStringList& asked) : Mediator("store"), asked_(asked) {
      respond("buyPremium", &Store::note);
      respond("quickbuyPremium", &Store::note);
    }
    void note(const Value& body) {
      const auto package = body["premiumPackage"].as<model::premium::PremiumPackageVO>();
      // Notes the package's id, or whether coins are wanted if there is no package. The shop is
      // told a plain true or false, not the amount of 30.
      asked_ += package ? package->id : body["coins"].dump();
    }

   private:
    // Belongs to the test, which has to keep the list alive as long as the mediator can be
    // notified.
    QStringList& asked_;
  };
  QStringList asked;
  main->registerMediator(make<Store>(asked));
  alert("a", 14, {}, Value::object({{"coins", 30}}));
  alert("b", 14);
  alert("c", 14, {}, offer);
  press(view->buttonsContainer->buyBtn);
  press(view->buttonsContainer->buyBtn);
  press(view->buttonsContainer->quickbuyBtn);
  EXPECT_EQ(asked, QStringList({"true", "false", "quick"}));
  // Going to buy is not an answer, so the callbacks stay silent.
  EXPECT_TRUE(answers.isEmpty());
}
