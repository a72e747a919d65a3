/*
 * Pushes actions into the session's two queues and checks when they run and when they let the
 * queue go on. The popups queue holds its actions until the start is unlocked, while an alert
 * keeps the actions queue occupied until it is answered. Both tests read the outcome from a string
 * or list that the actions fill in, and from the queue's empty().
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "MainRun.h"
#include "client/common/actions/GameActions.h"
#include "client/main/MainModule.h"
#include "devlibs/devlib/actions/SimpleActions.h"

using namespace der2::common;
using devlib::actions::CallFunctionAction;
using platform::callback;
using platform::make;
using platform::Value;

using GameActionsTest = MainRun;

TEST_F(GameActionsTest, ActionsHeldDuringTheStartRunByPriority) {
  QStringList log;
  // The priorities are neither rising nor falling, so the expected 20 10 9 cannot come from the
  // order of pushing or its reverse.
  for (const int priority : {10, 9, 20}) {
    session->popupsQueue()->pushAction(
        make<CallFunctionAction>(callback([&log](const QString& name) { log += name; }),
                                 QList<Value>{priority}, 0, 0, 0, priority));
  }
  EXPECT_TRUE(log.isEmpty());
  session->unlockStartupWindowsActionsQueue();
  EXPECT_EQ(log.join(' '), "20 10 9");

  // An action that was released before it is pushed must not occupy the queue, which would wait
  // for a release that has already happened.
  const auto released = make<actions::BlockingAction>();
  released->release();
  session->popupsQueue()->pushAction(released);
  EXPECT_TRUE(session->popupsQueue()->empty());
}

TEST_F(GameActionsTest, AnAlertHoldsItsQueueUntilItIsAnswered) {
  platform::Ref<AlertFeedVO> shown;
  class Show : public platform::Command {
   public:
    explicit Show(platform::Ref<AlertFeedVO>& to) : to_(to) {}
    void execute(const platform::Notification& note) override {
      to_ = note.body().as<AlertFeedVO>();
    }

   private:
    platform::Ref<AlertFeedVO>& to_;
  };
  // The command is made by the factory, so the alert gets out of it through a reference to the
  // test's local variable.
  main->registerCommand("showAlert",
                        [&] { return platform::Ref<platform::Command>(make<Show>(shown)); });
  QString answer;
  const auto note = [&](int option, const QString& a, const QString& b) {
    answer = QString::number(option) + a + b;
  };
  session->actionsQueue()->pushAction(make<actions::ShowAlertAction>(
      make<AlertFeedVO>("sure?", callback(note), QList<Value>{"a", "b"}, 3, "title")));
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->message() + shown->title(), "sure?title");
  EXPECT_FALSE(session->actionsQueue()->empty());
  // The callback gets the option first and then the alert's own values, hence 2 for CANCEL
  // followed by a and b.
  shown->answer(AlertFeedVO::CANCEL);
  EXPECT_EQ(answer, "2ab");
  EXPECT_TRUE(session->actionsQueue()->empty());
}
