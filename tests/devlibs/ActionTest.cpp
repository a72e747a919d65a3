/*
 * Checks in what order, and when, sequence and parallel blocks run their actions. Steps and block
 * events write to one shared log, whose order is the main evidence. A Step stays unfinished after
 * it begins until the test calls actionFinished(), its timeout passes or it is cancelled, so a
 * test can hold a queue at a chosen point. Delays are given in seconds, while the run is stepped
 * in milliseconds.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/devlib/actions/ActionsParallelBlock.h"
#include "devlibs/devlib/actions/ActionsSequenceBlock.h"
#include "devlibs/devlib/actions/SimpleActions.h"
#include "tests/platform/TestRun.h"

using namespace devlib::actions;
using platform::callback;
using platform::make;
using platform::Ref;
using testing::ElementsAre;

namespace {

// Logs that it has begun, and ends when the test says so.
class Step : public AbstractAction {
 public:
  // The priority comes first here but last in the base class, so the order of the arguments to
  // step() differs from that of AbstractAction.
  Step(QStringList& log, const QString& name, int priority = 0, double delayBefore = 0,
       double delayAfter = 0, double timeout = 0)
      : AbstractAction(delayBefore, delayAfter, timeout, priority), log_(log), name_(name) {}
  void execute() override { log_ += name_; }
  void cancel() override {
    log_ += name_ + " cancelled";
    AbstractAction::cancel();
  }

 private:
  // A reference, so the log must outlive the step.
  QStringList& log_;
  QString name_;
};

class ActionTest : public TestRun {
 protected:
  template <class... Rest>
  Ref<Step> step(const QString& name, Rest... rest) {
    return make<Step>(log, name, rest...);
  }
  void hear(platform::EventDispatcher& block) {
    for (const char* type : {"notEmpty", "complete", "empty"}) {
      block.addEventListener(type, callback([this, type] { log += type; }));
    }
  }

  QStringList log;
};

}  // namespace

TEST_F(ActionTest, ASequenceRunsByPriorityThenByArrival) {
  const auto queue = make<ActionsSequenceBlock>();
  for (const auto& [name, priority] :
       {std::pair("a", 0), std::pair("b", 5), std::pair("c", 5), std::pair("d", 3)}) {
    queue->pushAction(make<CallFunctionAction>(callback([this](const QString& x) { log += x; }),
                                               QList<platform::Value>{name}, 0, 0, 0, priority));
  }
  // Listening starts after the pushes, so the "notEmpty" in the log comes from execute().
  hear(*queue);
  EXPECT_TRUE(queue->empty());
  queue->execute();
  // b and c share priority 5 and keep their order of arrival; d with 3 and a with 0 follow.
  EXPECT_THAT(log, ElementsAre("notEmpty", "b", "c", "d", "a", "complete", "empty"));
}

TEST_F(ActionTest, AnAutomaticQueueRunsUnlessPaused) {
  const auto queue = make<ActionsSequenceBlock>();
  queue->setAutoExecute(true);
  hear(*queue);
  const auto first = step("first");
  queue->pushAction(first);
  queue->pushAction(step("second"));
  EXPECT_THAT(log, ElementsAre("notEmpty", "first"));
  queue->setPaused(true);
  first->actionFinished();
  EXPECT_THAT(log, ElementsAre("notEmpty", "first"));
  // The end of the first step was remembered during the pause, so the second starts at once.
  queue->setPaused(false);
  EXPECT_THAT(log, ElementsAre("notEmpty", "first", "second"));
  // The trace names the class of the running action, not the step's own name, and counts those
  // still waiting.
  EXPECT_EQ(queue->trace(), "current: Step, queue (0): ");

  log.clear();
  queue->pushAction(step("third"));
  // Cancels the running step but keeps the waiting one, which does not start until execute() is
  // called, even though the queue is automatic.
  queue->cancel();
  EXPECT_THAT(log, ElementsAre("second cancelled"));
  queue->execute();
  EXPECT_EQ(log.last(), "third");
}

TEST_F(ActionTest, AppliesDelaysAndTimeouts) {
  const auto queue = make<ActionsSequenceBlock>();
  queue->setAutoExecute(true);
  const auto slow = step("slow", 0, 0.5, 1.0);
  queue->pushAction(slow);
  queue->pushAction(step("stuck", 0, 0.0, 5.0, 2.0));
  queue->pushAction(step("last"));
  // Timeline in milliseconds: slow begins at 500 and is finished there by hand, its delay of 1000
  // holds stuck back until 1500, and the timeout of 2000 lets last begin at 3500.
  run.step(499);
  EXPECT_TRUE(log.isEmpty());
  run.step(1);
  EXPECT_THAT(log, ElementsAre("slow"));
  slow->actionFinished();
  run.step(999);
  EXPECT_EQ(log.size(), 1);
  run.step(1);
  EXPECT_THAT(log, ElementsAre("slow", "stuck"));
  run.step(1999);
  EXPECT_EQ(log.size(), 2);
  // The stuck action has timed out. The delay after it is left out.
  run.step(1);
  EXPECT_THAT(log, ElementsAre("slow", "stuck", "last"));
}

TEST_F(ActionTest, AThrowingActionCountsAsFinished) {
  const auto queue = make<ActionsSequenceBlock>();
  queue->setAutoExecute(true);
  // The base class throws when executed, which must not block the step behind it.
  queue->pushAction(make<AbstractAction>());
  queue->pushAction(step("next"));
  EXPECT_THAT(log, ElementsAre("next"));

  const auto together = make<ActionsParallelBlock>(ActionList{make<AbstractAction>()});
  hear(*together);
  together->execute();
  EXPECT_EQ(log.last(), "complete");
}

TEST_F(ActionTest, AParallelBlockEndsWithItsLastAction) {
  const auto block =
      make<ActionsParallelBlock>(ActionList{make<DelayAction>(1), make<DelayAction>(3)});
  hear(*block);
  block->execute();
  run.step(2999);
  EXPECT_TRUE(log.isEmpty());
  // The action of one second has left the list, and the one of three seconds still holds the block
  // open.
  EXPECT_EQ(block->actionsSource().size(), 1);
  run.step(1);
  EXPECT_THAT(log, ElementsAre("complete"));
}

// The last step never ends, so the run ends while the queue works. The sanitizer finds leaks.
TEST_F(ActionTest, AnUnreferencedQueueStillRuns) {
  // The one reference from make() is gone after this statement, so the running queue has to keep
  // itself alive until its delay ends.
  make<ActionsSequenceBlock>(ActionList{make<DelayAction>(1), step("ran")})->execute();
  run.step(1000);
  EXPECT_THAT(log, ElementsAre("ran"));
}
