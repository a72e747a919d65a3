/*
 * Checks which dialog is visible when some wait in the session's popups queue and others are
 * opened directly through its PopupManager. The fixture unlocks the queue and makes four dialogs
 * that write each successful showing into a common log. The tests close them with the back key,
 * the manager or the dialog itself, and compare what is visible next. Much of this turns on who
 * goes first at a close: a waiting dialog, a callback or a dialog the player opens.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "MainRun.h"
#include "client/assets/DialogAssets.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StageCover.h"
#include "client/common/actions/GameActions.h"
#include "client/setting/BackKey.h"

using namespace der2::common;
using actions::ShowPopupAction;
using der2::setting::BackKey;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;
using testing::ElementsAre;

namespace {

// Writes its name and data into the test's log when it is shown, so data 1 on dialog A gives "A1"
// and no data gives "A". Two texts make it fail on request: "early fault" throws before the base
// class has shown it, "late fault" afterwards. A failed showing is not logged.
class Dialog : public AbstractPopupMediator {
 public:
  Dialog(QStringList& log, const QString& name)
      : AbstractPopupMediator(name, make<platform::Container>()), log_(log) {}
  void show(const Value& data) override {
    if (data.toText() == "early fault") throw platform::Error("cannot be shown");
    AbstractPopupMediator::show(data);
    if (data.toText() == "late fault") throw platform::Error("cannot be filled");
    log_ += mediatorName() + data.toText(QString());
  }
  QString name() const override { return mediatorName(); }
  Value callbackParams() const override { return parameters; }
  bool isShown() const { return view()->visible(); }

  // What a close callback gets as its values; a test sets it before the dialog closes.
  Value parameters;

 private:
  QStringList& log_;
};

class PopupTest : public MainRun {
 protected:
  Ref<Dialog> dialog(const QString& name) { return make<Dialog>(log, name); }
  void queue(const Ref<Dialog>& dialog, const Value& data = {}) {
    session->popupsQueue()->pushAction(make<ShowPopupAction>(dialog, data));
  }
  // Names the visible dialogs in the fixed order A to D, whatever order they were opened in. A
  // single letter therefore also says that the other three are hidden.
  QString shown() const {
    QString names;
    for (const Ref<Dialog>& each : {a, b, c, d}) names += each->isShown() ? each->name() : "";
    return names;
  }
  static void pressBack() { BackKey::press(); }

  // Declared before the dialogs, which keep a reference to it, so that it outlives these members.
  QStringList log;
  Ref<Dialog> a, b, c, d;

  void SetUp() override {
    MainRun::SetUp();
    a = dialog("A");
    b = dialog("B");
    c = dialog("C");
    d = dialog("D");
    // Until this call the queue holds its actions back for the start, and no queued dialog would
    // appear.
    session->unlockStartupWindowsActionsQueue();
  }
};

}  // namespace

TEST_F(PopupTest, TheQueueWaitsForThePlayersDialogs) {
  PopupManager& manager = *session->popupManager();
  manager.showPopup(a);
  queue(b);
  queue(c);
  EXPECT_EQ(shown(), "A");
  // A dialog that the player opens shows at once.
  manager.showPopup(d);
  EXPECT_EQ(shown(), "D");
  // D has replaced A for good: after D it is not A that returns, but B as the first in the queue.
  pressBack();
  EXPECT_EQ(shown(), "B");
  // A replaces B before the player has closed it. That still ends B's turn, so C comes next and
  // the log has B only once.
  manager.showPopup(a);
  EXPECT_EQ(shown(), "A");
  pressBack();
  EXPECT_EQ(shown(), "C");
  pressBack();
  EXPECT_EQ(shown(), "");
  EXPECT_TRUE(session->popupsQueue()->empty());
  EXPECT_THAT(log, ElementsAre("A", "D", "B", "A", "C"));
}

TEST_F(PopupTest, WaitingDialogsPrecedeThoseOfACloseCallback) {
  PopupManager& manager = *session->popupManager();
  // When A closes, C is waiting in the queue and the callback asks for B. C was there first, and B
  // follows when C closes.
  manager.showPopup(a, {}, callback([&] { manager.showPopup(b); }));
  queue(c);
  pressBack();
  EXPECT_EQ(shown(), "C");
  pressBack();
  EXPECT_EQ(shown(), "B");
}

// As after the shop: first its offer, then what the shop was opened for, then the rest of the
// queue.
TEST_F(PopupTest, WhenFreeCallbacksRunBeforeQueuedDialogs) {
  PopupManager& manager = *session->popupManager();
  const auto again = callback([&] { manager.showPopup(d); });
  // Closing A registers the callback, yet B takes the free place first. When B closes, the
  // callback goes ahead of the queue and opens D, so C comes last.
  manager.showPopup(a, {}, callback([&] { manager.whenFree(again); }));
  queue(b);
  queue(c);
  for (const char* next : {"B", "D", "C"}) {
    pressBack();
    EXPECT_EQ(shown(), next);
  }
}

TEST_F(PopupTest, ResettingTheQueueDropsItsWaitingDialog) {
  session->popupManager()->showPopup(a);
  queue(b);
  // B is dropped while it waits for A to close, so closing A leaves nothing to show.
  session->resetPopupsQueue(false, Session::Waiting::DROP);
  pressBack();
  EXPECT_EQ(shown(), "");
}

TEST_F(PopupTest, ANotificationQueuedTwiceIsSentOnce) {
  session->popupManager()->showPopup(a);
  queue(b);
  for (int i = 0; i < 2; ++i) {
    session->queueOnce(make<actions::SendNotificationAction>("showRateUsDialog"));
  }
  // The first press closes A and brings B, so the notification goes on waiting. The second press
  // closes B and sends it, once for the two calls.
  pressBack();
  EXPECT_FALSE(sent.contains("showRateUsDialog"));
  pressBack();
  EXPECT_EQ(sent.count("showRateUsDialog"), 1);
}

TEST_F(PopupTest, ADialogQueuedTwiceIsShownOnce) {
  session->popupManager()->showPopup(a);
  for (int i = 0; i < 2; ++i) {
    // Two separate actions for the same dialog count as one entry, so B gets a single turn.
    session->queueOnce(make<ShowPopupAction>(b));
  }
  pressBack();
  EXPECT_EQ(shown(), "B");
  pressBack();
  EXPECT_EQ(shown(), "");
}

TEST_F(PopupTest, NewDataKeepsAnOpenDialogsCallback) {
  PopupManager& manager = *session->popupManager();
  int closes = 0;
  manager.addEventListener("close", callback([&] { ++closes; }));
  QString answered;
  a->parameters = Value::list({"x", "y"});
  // The second call finds A open and only hands it new data: no close event is fired, the first
  // callback stays in force and the second is never called.
  manager.showPopup(a, 1, callback([&](const Value& values) { answered = values.dump(); }));
  manager.showPopup(a, 2, callback([&] { answered = "never"; }));
  EXPECT_EQ(closes, 0);
  // Without data, the dialog closes and shows again.
  manager.showPopup(a);
  EXPECT_EQ(closes, 1);
  EXPECT_EQ(answered, R"(["x", "y"])");
  EXPECT_THAT(log, ElementsAre("A1", "A2", "A"));
  // The first call closes A and fires the second close event. The repeat and the direct close find
  // it closed already and must not fire again.
  manager.closeCurrentPopup();
  manager.closeCurrentPopup();
  a->close();
  EXPECT_EQ(closes, 2);
}

TEST_F(PopupTest, ADialogFromACloseCallbackIsTracked) {
  PopupManager& manager = *session->popupManager();
  // B opens while A is still closing. The manager must take B for the current dialog, or C would
  // appear beside it and shown() would give BC.
  manager.showPopup(a, {}, callback([&] { manager.showPopup(b); }));
  a->close();
  EXPECT_EQ(shown(), "B");
  manager.showPopup(c);
  EXPECT_EQ(shown(), "C");
}

TEST_F(PopupTest, TheCommonFrameHasAWorkingCloseButton) {
  const auto frame = make<der2::assets::DialogBasicAssets>(
      "fbConnect/fbIcon", der2::assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
  stage.addChild(frame);
  const auto dialog = make<AbstractPopupMediator>("FBConnectMediator", frame);
  dialog->show();
  const auto button = frame->closeButton();
  // The middle of the button is converted from its own coordinates to those of the stage, so the
  // tap does not depend on where the frame places it.
  tap(button->toStage({button->width() / 2, button->height() / 2}));
  EXPECT_FALSE(frame->visible());
}

TEST_F(PopupTest, AFailedDialogDoesNotBlockTheQueue) {
  // A throws before it is visible and B afterwards. Both must free the queue, and B must also be
  // hidden again, so that C alone is seen.
  queue(a, "early fault");
  queue(b, "late fault");
  queue(c);
  EXPECT_EQ(shown(), "C");
  pressBack();
  EXPECT_EQ(shown(), "");
  EXPECT_TRUE(session->popupsQueue()->empty());
}

TEST_F(PopupTest, TheBackKeyClosesTheTopDialog) {
  // Some dialogs are shown without the manager, one over the other.
  int left = 0;
  // This handler belongs to the table beneath the dialogs. It may count a press only when no
  // dialog is left to close, which is the third one.
  BackKey::take(BackKey::TABLE, callback([&] { ++left; }));
  const Ref<platform::DisplayObject> dark = Dark::createLayer();
  for (const Ref<Dialog>& each : {a, b, c}) each->show({});
  // A is shown twice and closed once, which must remove it entirely. The presses then close C and
  // B in turn, and none is spent on A.
  a->show({});
  a->close();
  pressBack();
  EXPECT_EQ(shown(), "B");
  EXPECT_TRUE(dark->visible());
  pressBack();
  EXPECT_EQ(shown(), "");
  EXPECT_FALSE(dark->visible());
  EXPECT_EQ(left, 0);
  pressBack();
  EXPECT_EQ(left, 1);
}
