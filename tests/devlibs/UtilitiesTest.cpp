/*
 * Covers a mixed set of helpers: the countdown timer, time and amount texts, display wrappers,
 * skin loading, multiple selection, grey scaling and a roll-over effect. The fixtures mostly
 * record what happens in a list or a counter, so the tests can check that something happened once
 * and at the right moment. Time comes from the stepped clock of TestRun; the skin test also talks
 * to a local Host that counts requests.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/devlib/display/DisplayObjectWrapper.h"
#include "devlibs/devlib/display/GraphicUtils.h"
#include "devlibs/devlib/display/SkinUtil.h"
#include "devlibs/devlib/selection/MultiSelectionManager.h"
#include "devlibs/devlib/utils/Utils.h"
#include "devlibs/dorvanuke/utils/GameTimer.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "platform/Pixels.h"
#include "tests/platform/Host.h"
#include "tests/platform/TestRun.h"

using namespace dorvanuke::utils;
using devlib::display::DisplayObjectWrapper;
using devlib::display::SkinUtil;
using devlib::selection::ISelectable;
using devlib::selection::MultiSelectionManager;
using platform::callback;
using platform::Container;
using platform::make;
using platform::Ref;
using testing::ElementsAre;

namespace {

class GameTimerTest : public TestRun {
 protected:
  void SetUp() override {
    // Storing the time of each end shows both how often a countdown finished and when.
    timer->addEventListener(GameTimerEvent::COUNTDOWN_FINISHED,
                            callback([this] { ends += platform::now(); }));
  }
  const Ref<GameTimer> timer = make<GameTimer>();
  QList<double> ends;
};

// A wrapper that logs when its view enters and leaves the stage. It turns redispatching on in the
// constructor and again in setUp(), so the test can show that repeated calls do not multiply
// events.
class Controller : public DisplayObjectWrapper {
 public:
  Controller(const Ref<Container>& view, QStringList& log) : DisplayObjectWrapper(view), log_(log) {
    turnMouseEventsRedispatchOn();
  }

 protected:
  // The DisplayObjectWrapper constructor cannot reach this override, because virtual calls made
  // there do not come down to a derived class. log_ is therefore bound by the time it is used.
  void setUp() override {
    log_ += "up";
    turnMouseEventsRedispatchOn();
  }
  void tearDown() override { log_ += "down"; }

 private:
  QStringList& log_;
};

class WrapperTest : public TestRun {};

class Card : public Container, public ISelectable {
 public:
  void setSelected(bool selected) override { selected_ = selected; }
  bool selected() const override { return selected_; }
  // Cards are equal by identity, so three otherwise identical cards count as three items.
  bool equals(const ISelectable& other) const override { return &other == this; }

 private:
  bool selected_ = false;
};

}  // namespace

TEST_F(GameTimerTest, APauseStopsTheCountdown) {
  timer->countdown(10000);
  run.step(3000);
  timer->pause();
  run.step(2000);
  // The 2000 ms spent paused are not taken off: 10000 - 3000 leaves 7000.
  EXPECT_EQ(timer->timeleft(), 7000);
  timer->resume();
  run.step(1000);
  EXPECT_EQ(timer->timeleft(), 6000);
  // The total leaves out the pause as well: 3000 before it and 1000 after.
  EXPECT_EQ(timer->totalTime(), 4000);
  run.step(20000);
  // The end moves by the length of the pause, from 10000 to 12000.
  EXPECT_THAT(ends, ElementsAre(12000));
  // -1 stands for no countdown running, which keeps it apart from one that has just reached 0.
  EXPECT_EQ(timer->timeleft(), -1);
}

TEST_F(GameTimerTest, OnlyTheLastCountdownEnds) {
  timer->countdown(1000);
  // A new countdown replaces the one that is running, so nothing ends at 1000. The second argument
  // leaves the timer paused once the countdown has ended.
  timer->countdown(5000, true);
  run.step(5000);
  EXPECT_THAT(ends, ElementsAre(5000));
  EXPECT_TRUE(timer->paused());
  timer->resume();
  timer->countdown(1000);
  // A stopped countdown does not report an end, so the count stays at 1.
  timer->stop();
  run.step(5000);
  EXPECT_EQ(ends.size(), 1);
  // 1e15 ms does not fit a 32-bit integer, whose limit is 2147483647. The time left must stay huge
  // instead of wrapping round to a small or negative number.
  timer->countdown(1e15);
  EXPECT_GT(timer->timeleft(), 1'900'000'000);
}

TEST(TextUtilsTest, FormatsTimesAndAmounts) {
  const double hour = 3600000;
  // The flags choose days, hours, minutes, seconds and hundredths, in that order.
  const auto clock = [](double time) {
    return TimeUtil::toTimerString(time, false, true, true, true, false);
  };
  // 123450 ms are 2 min 3.45 s; the fraction is cut.
  EXPECT_EQ(clock(hour + 123450), "01:02:03");
  // Without a field for days, whole days are left out.
  EXPECT_EQ(clock(25 * hour), "01:00:00");
  EXPECT_EQ(clock(-1), "00:00:00");
  EXPECT_EQ(TimeUtil::toTimerString(65000, false, false, true, true, false), "01:05");
  // 25 hours make 1 day and 1 hour, and 61230 ms make 1 min 1.23 s, which fills all five fields.
  EXPECT_EQ(TimeUtil::toTimerString(25 * hour + 61230, true, true, true, true, true),
            "01:01:01:01:23");
  EXPECT_EQ(StringUtil::addComas("1234567"), "1,234,567");
  EXPECT_EQ(StringUtil::addComas("123"), "123");
  EXPECT_EQ(StringUtil::addComas(""), "");
  // A space is 0x20, the bit that separates upper and lower case in ASCII: 0x61 becomes 0x41.
  EXPECT_EQ(StringUtil::xorText("abc", " "), "ABC");
}

TEST_F(WrapperTest, FollowsItsViewOnAndOffTheStage) {
  QStringList log;
  const auto view = make<Container>();
  stage.addChild(view);
  const auto controller = make<Controller>(view, log);
  // The view was on the stage before the wrapper was made, so setUp() runs without waiting for an
  // event.
  EXPECT_THAT(log, ElementsAre("up"));
  // Adding a child inside the view must not pass for the view itself being added; the log below
  // has no extra "up".
  view->addChild(make<Container>());
  stage.removeChild(view);
  stage.addChild(view);
  EXPECT_THAT(log, ElementsAre("up", "down", "up"));
  int clicks = 0;
  controller->addEventListener("click", callback([&](platform::Event& event) {
                                 // The copy sent out by the wrapper has the wrapper as its target,
                                 // not the view. Redispatching has been turned on three times by
                                 // now, and one click must still give one event.
                                 if (event.target() == controller.get()) ++clicks;
                               }));
  view->dispatchEvent("click");
  EXPECT_EQ(clicks, 1);
}

TEST_F(WrapperTest, ReportsAMissingSkinAfterThreeAttempts) {
  Host host;
  host.set("404 Not Found", "");
  const auto skins = make<SkinUtil>();
  int failed = 0;
  skins->addEventListener(SkinUtil::SKIN_LOAD_ERROR, callback([&] { ++failed; }));
  // The two calls together make three requests and report one error.
  skins->initSkinUsingFile(host.address(), SkinUtil::Space::Own, 0);
  skins->initSkinUsingFile(host.address());
  EXPECT_TRUE(run.stepUntil([&] { return failed > 0; }));
  // Leaves time for a further attempt or a second error to show up.
  run.step(1000);
  EXPECT_EQ(failed, 1);
  EXPECT_EQ(host.asked.count("GET"), 3);
  // An earlier failure must not keep a later skin from being set.
  skins->initSkinUsingEmbededAsset([](const auto&) { return make<Container>(); });
  EXPECT_TRUE(skins->skin());
}

TEST(SelectionTest, ReportsEachChangeOnce) {
  const auto manager = make<MultiSelectionManager>("select", "deselect");
  int changes = 0;
  manager->addEventListener(MultiSelectionManager::SELECTION_CHANGE, callback([&] { ++changes; }));
  const QList<Ref<Card>> cards{make<Card>(), make<Card>(), make<Card>()};
  for (const auto& card : cards) manager->add(card);
  manager->selectAll();
  EXPECT_EQ(changes, 1);
  // The card itself asks to be deselected by sending the event name given to the manager's
  // constructor.
  cards[0]->dispatchEvent("deselect");
  EXPECT_EQ(changes, 2);
  EXPECT_THAT(manager->selectedItems(), ElementsAre(cards[1], cards[2]));
  manager->remove(cards[0]);
  // The removed card was not selected, so the selection did not change.
  EXPECT_EQ(changes, 2);
  manager->removeAll();
  cards[0]->dispatchEvent("select");
  // The third change comes from removeAll(), which empties the selection. The "select" sent
  // afterwards adds none, since the manager no longer follows that card.
  EXPECT_EQ(changes, 3);
}

TEST(GraphicUtilsTest, GreyKeepsTheBrightness) {
  const auto red = make<Container>();
  red->graphics().fill(0xff0000);
  red->graphics().rect(0, 0, 4, 4);
  devlib::display::GraphicUtils::makeGrayscale(*red);
  const auto picture = make<platform::Pixels>(4, 4, true, 0);
  picture->draw(*red);
  // 0x4e is 78, about 0.31 of the full red 255. A plain average of the three channels would give
  // 85.
  EXPECT_EQ(picture->pixel(2, 2), 0xff4e4e4e);
}

TEST_F(WrapperTest, AnObjectFadesUnderThePointer) {
  const auto object = make<Container>();
  object->graphics().fill(0);
  object->graphics().rect(0, 0, 50, 50);
  stage.addChild(object);
  devlib::utils::Utils::addEffectOnRollOver(object, "alpha", 0.5);
  stage.pointerMove({10, 10});
  run.step(150);
  // After 150 ms the fade is about halfway between 1 and 0.5, and by 350 ms it is complete. The
  // tolerance covers the exact shape of the curve.
  EXPECT_NEAR(object->alpha(), 0.75, 0.1);
  run.step(200);
  EXPECT_EQ(object->alpha(), 0.5);
  stage.pointerMove({100, 10});
  run.step(350);
  EXPECT_EQ(object->alpha(), 1);
}
