/*
 * Checks how screens and popups replace each other, the history behind `back`, the transitions,
 * and the ads that hold up a change. The ScreensTest cases run once for each `Layer`, which
 * supplies the manager and creates its screens, so both layers have to behave alike. `go` starts a
 * change, and a listener records which screen was reported and how long it took. ScreenAdsTest
 * adds a fake ad network whose events the test sends itself. Time is stepped by hand, and a change
 * begins 200 ms after its request.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/guiModule/ads/BrisloAdsManager.h"
#include "kit/guiModule/ads/ScreenAdsManager.h"
#include "kit/guiModule/gpuLayer/screens/StrScreenManager.h"
#include "kit/guiModule/screens/ScreenManager.h"
#include "kit/guiModule/screens/transitions/Transitions.h"

using namespace kit::guiModule::ads;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gpuLayer::StrBasicScreen;
using kit::guiModule::gpuLayer::StrScreenManager;
using namespace kit::guiModule::screens;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Notes when its screen is cleared and reset.
class Part : public platform::Container {
 public:
  // The list belongs to the test and is kept by reference, so it has to outlive the part's calls.
  explicit Part(QStringList& calls) : calls_(calls) {}
  // The entry names the parent's id, so a part may be called only while it has a parent.
  void wipe() { calls_ += parent()->id() + " cleared"; }
  void refresh() { calls_ += parent()->id() + " reset"; }

 private:
  QStringList& calls_;
};

// What differs between the two layers.
struct Layer {
  // Also ends up in the names of the tests.
  const char* name;
  // A function instead of a reference, because the rows are built before a test has set up its
  // run.
  ScreenManagerCore& (*manager)();
  Ref<ScreenCore> (*screen)(const QString& id, const QString& type, const Value& transition);
};

class ScreensTest : public KitRun, public testing::WithParamInterface<Layer> {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    // The manager is itself a display object and has to be on the stage for its screens to count
    // as such.
    stage.addChild(&manager());
    manager().addEventListener(ScreenEvent::SCREEN_CHANGE, callback([this](ScreenEvent& event) {
                                 shown += event.ScreenID;
                                 shownAt = platform::now() - began;
                               }));
  }

  ScreenManagerCore& manager() { return GetParam().manager(); }

  Ref<ScreenCore> submit(const QString& id, const QString& type = ScreenType::SCREEN,
                         const Value& transition = {}) {
    const Ref<ScreenCore> screen = GetParam().screen(id, type, transition);
    // Has to come before the part is added: a part that is already there when its class is
    // submitted is not reset.
    screen->submitInterface<Part>(&Part::wipe, &Part::refresh);
    screen->addChild(make<Part>(calls));
    screen->addChild(box(50, 50));
    manager().submitScreen(screen);
    return screen;
  }

  void go(const QString& id, const Value& transition = {}) {
    // Taken before the request, so that `shownAt` includes the initial 200 ms.
    began = platform::now();
    manager().gotoScreen(id, transition);
  }

  QStringList calls;
  QStringList shown;
  double began = 0;
  double shownAt = 0;
};

INSTANTIATE_TEST_SUITE_P(
    Layers, ScreensTest,
    testing::Values(
        Layer{"DisplayList", []() -> ScreenManagerCore& { return ScreenManager::Instance(); },
              [](const QString& id, const QString& type, const Value& transition)
                  -> Ref<ScreenCore> { return make<GuiBasicScreen>(id, type, transition); }},
        Layer{"Gpu", []() -> ScreenManagerCore& { return StrScreenManager::Instance(); },
              [](const QString& id, const QString& type, const Value& transition)
                  -> Ref<ScreenCore> { return make<StrBasicScreen>(id, type, transition); }}),
    [](const auto& row) { return row.param.name; });

}  // namespace

TEST_P(ScreensTest, ReportsAChangeWhenItsTransitionEnds) {
  const auto first = submit("first", ScreenType::SCREEN, "SWEEP_LEFT");
  const auto second = submit("second", ScreenType::SCREEN, "SWEEP_LEFT");
  const auto third = submit("third");
  go("first");
  run.step(1000);
  EXPECT_THAT(shown, ElementsAre("first"));
  EXPECT_NEAR(shownAt, 200, 20);  // there was nothing to move away

  go("second");
  // 190 ms is just short of the 200 ms after which the change begins, so `first` has not left yet.
  run.step(190);
  EXPECT_TRUE(first->isOnStage());
  run.step(220);
  EXPECT_TRUE(second->visible());
  // At 410 ms `first` is out and `second` has barely started from the right edge at 1200.
  EXPECT_GT(second->x(), 1000);
  run.step(600);
  EXPECT_EQ(second->x(), 0);
  EXPECT_FALSE(first->isOnStage());
  EXPECT_NEAR(shownAt, 700, 40);

  go("third");
  run.step(1000);
  // The transition of the new screen decides. `third` has none, so it appears after 200 ms even
  // though `second` came with a sweep.
  EXPECT_NEAR(shownAt, 200, 20);
  EXPECT_THAT(shown, ElementsAre("first", "second", "third"));
  // A new screen is reset before the old one is cleared, since the old one is cleared when it has
  // left.
  EXPECT_THAT(calls, ElementsAre("first reset", "second reset", "first cleared", "third reset",
                                 "second cleared"));
}

// Whenever a change interrupts another, the last one wins, and the screen on display is cleared.
TEST_P(ScreensTest, ANewChangeReplacesTheRunningOne) {
  submit("first");
  const auto second = submit("second", ScreenType::SCREEN, "FADE");
  const auto third = submit("third", ScreenType::SCREEN, "FADE");
  // At 100 ms the change to `second` has not begun, so there is nothing of it to clear. At 300 and
  // 500 ms it is under way, and `second` has to be cleared and taken off the stage.
  for (const int later : {100, 300, 500}) {
    go("first");
    run.step(1000);
    calls.clear();
    shown.clear();
    go("second");
    run.step(later);
    go("third");
    run.step(2000);
    EXPECT_THAT(shown, ElementsAre("third")) << later;
    EXPECT_TRUE(third->visible() && third->isOnStage()) << later;
    EXPECT_FALSE(second->isOnStage()) << later;
    EXPECT_EQ(calls.contains("second cleared"), later > 200) << later;
    EXPECT_TRUE(calls.contains("first cleared")) << later;
  }
  // Whoever returns before he has left finds the screen as its reset has made it.
  go("first");
  // Still within the first 200 ms, so `third` has not left and is not cleared, and `first` leaves
  // no trace in the calls.
  run.step(100);
  calls.clear();
  go("third");
  run.step(1000);
  EXPECT_THAT(calls, ElementsAre("third reset"));
}

TEST_P(ScreensTest, APopupStaysAboveItsScreenUntilClosed) {
  submit("table");
  submit("lobby");
  for (const char* transition : {"", "SWEEP_DOWN"}) {
    // Each round submits the same id again, and the new popup takes the place of the old one.
    const auto popup = submit("popup", ScreenType::POPUP, transition);
    go("table");
    run.step(1000);
    go("popup");
    run.step(1000);
    EXPECT_TRUE(popup->isOnStage());
    EXPECT_EQ(manager().currentScreenID(), "popup");
    manager().clearPopup();
    // Closing takes effect at once, without a step of time, and makes the screen below current
    // again.
    EXPECT_FALSE(popup->isOnStage());
    EXPECT_EQ(manager().currentScreenID(), "table");

    // A popup that is closed before it has opened does not show.
    go("popup");
    run.step(300);
    manager().clearPopup();
    run.step(1000);
    EXPECT_FALSE(popup->isOnStage());

    // The screen below the popup has changed.
    go("popup");
    run.step(1000);
    go("lobby");
    run.step(1000);
    manager().clearPopup();
    // Closing must not return to `table`, the screen on which the popup was opened.
    EXPECT_EQ(manager().currentScreenID(), "lobby");

    // The screen below the popup is shown again.
    go("popup");
    run.step(1000);
    calls.clear();
    go("lobby");
    run.step(1000);
    // `lobby` never left, so it is reset but not cleared.
    EXPECT_THAT(calls, ElementsAre("lobby reset", "popup cleared"));
    manager().clearPopup();

    // The popup may also be closed first.
    go("popup");
    run.step(1000);
    manager().clearPopup();
    calls.clear();
    // The closed popup is still the latest entry in the history, so `back` leads to `lobby`, which
    // is already showing and gets just a reset.
    manager().back();
    run.step(1000);
    EXPECT_THAT(calls, ElementsAre("lobby reset"));
  }
  // Popups open without a SCREEN_CHANGE event.
  EXPECT_FALSE(shown.contains("popup"));
}

TEST_P(ScreensTest, BackReturnsToThePreviousScreen) {
  for (const char* id : {"first", "second", "third"}) submit(id);
  manager().back();  // only warns
  go("first");
  // The request fails, but its id has already entered the history, which is why the first `back`
  // after `second` throws.
  EXPECT_THROW(go("nowhere"), platform::Error);
  go("second");
  EXPECT_THROW(manager().back(), platform::Error);  // the unknown screen is in the history
  go("third");
  go("second");
  // No time has passed since the first request, so these changes replace one another and `third`
  // is the only one reported.
  manager().back();
  run.step(1000);
  EXPECT_EQ(manager().currentScreenID(), "third");

  go("first");
  // Disposing also cancels the change to `first`, which is never reported.
  manager().disposeScreens();
  run.step(1000);
  EXPECT_THAT(shown, ElementsAre("third"));
  EXPECT_EQ(manager().currentScreenID(), "");
  EXPECT_THROW(manager().getScreenByID("first"), platform::Error);
}

TEST_P(ScreensTest, AScreenResetsOnlyItsCurrentChildren) {
  const auto screen = GetParam().screen("screen", ScreenType::SCREEN, {});
  // Added before its class is submitted, so it never appears in the calls.
  screen->addChild(make<Part>(calls));
  screen->submitInterface<Part>(nullptr, &Part::refresh);
  // One of the two functions may be null, but not both.
  EXPECT_THROW(screen->submitInterface<Part>(nullptr, nullptr), platform::Error);
  const auto part = make<Part>(calls);
  screen->addChild(part);
  // Adding the part again moves it to index 0. It must not be registered twice, or the reset would
  // be noted twice.
  screen->addChildAt(part, 0);
  screen->clear();
  screen->reset();
  EXPECT_THAT(calls, ElementsAre("screen reset"));
  screen->removeChildAt(0);
  screen->reset();
  for (int i = 0; i < 3; ++i) screen->addChild(make<Part>(calls));
  // Removing the children in one go has to unregister them just as `removeChildAt` does.
  screen->removeChildren();
  screen->reset();
  EXPECT_EQ(calls.size(), 1);
}

namespace {

// An ad network that answers as the test says.
class Network : public IMonetization {
 public:
  explicit Network(const QString& id) : id_(id) {}
  QString monetizationID() const override { return id_; }
  QString adNetworkID() const override { return id_; }
  void init() override {}
  void initBanner(const AdData&) override {}
  void showBanner(const QString& id) override {
    work();
    showing += id;
  }
  void initInterstitial(const AdData&) override { work(); }
  // `work` comes first and may throw, in which case nothing is added to `showing`.
  bool showInterstitial(const QString& id) override { return work(), showing += id, true; }
  void hideInterstitial(const QString& id) override { showing.removeAll(id); }
  void hideBanner(const QString& id) override { showing.removeAll(id); }
  void clearAll(const platform::Callback& report) override {
    showing.clear();
    // The ads are gone either way; without `answers` the caller is just never told.
    if (answers) report(id_);
  }
  void destoryMonitization() override {}

  // Sends an event as the network would; the key says which ad it concerns.
  void tell(const QString& type, const QString& key) {
    dispatchEvent(make<InterstitialEvent>(key, id_, type));
  }

  QStringList showing;
  bool answers = true;
  bool works = true;

 private:
  void work() const {
    if (!works) throw platform::Error("No ads");
  }

  QString id_;
};

class ScreenAdsTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    // The network has to be known before ads are submitted for it, because ads of unknown networks
    // are rejected.
    manager().submitAdManager(network);
    for (const char* id : {"first", "second"}) {
      const auto screen = make<GuiBasicScreen>(id);
      screen->setEnableMonetization(true);
      manager().submitScreen(screen);
      manager().submitAd(id, QString(id) + " banner", true, "network", ScreenAdsTypes::BANNER);
      manager().submitAd(id, QString(id) + " film", true, "network", ScreenAdsTypes::INTERSTITIAL);
    }
    manager().addEventListener(ScreenEvent::SCREEN_CHANGE,
                               callback([this](ScreenEvent& event) { shown = event.ScreenID; }));
    manager().gotoScreen("first");
    // 300 ms is enough for `first` to be on display when a test begins.
    run.step(300);
  }

  ScreenManager& manager() { return ScreenManager::Instance(); }

  const Ref<Network> network = make<Network>("network");
  QString shown;
};

}  // namespace

TEST_F(ScreenAdsTest, TheNextScreenWaitsUntilTheInterstitialIsClosed) {
  EXPECT_THAT(network->showing, ElementsAre("first banner"));
  manager().gotoScreen("second");
  run.step(1000);
  // The banner goes as soon as the change begins, while `first` itself stays until its
  // interstitial is over.
  EXPECT_THAT(network->showing, IsEmpty());
  network->tell(InterstitialEvent::INTERSTITIAL_EVENT_READY, "second film");  // another screen's
  EXPECT_THAT(network->showing, IsEmpty());
  network->tell(InterstitialEvent::INTERSTITIAL_EVENT_READY, "first film");
  EXPECT_THAT(network->showing, ElementsAre("first film"));
  // The limit of three seconds applies to getting ready. An interstitial that is showing may take
  // as long as it likes.
  run.step(20000);
  EXPECT_EQ(shown, "first");
  network->tell(InterstitialEvent::INTERSTITIAL_EVENT_CLOSE, "first film");
  // The change is completed by the close event itself, without another step.
  EXPECT_EQ(shown, "second");
  EXPECT_THAT(network->showing, ElementsAre("second banner"));
}

// Neither an interstitial that never gets ready nor a network that never answers holds up the game.
TEST_F(ScreenAdsTest, StopsWaitingForASilentNetwork) {
  manager().gotoScreen("second");
  // Waiting ends at 200 + 3000 = 3200 ms: `first` is still shown at 3100, `second` at 3300.
  run.step(3100);
  EXPECT_EQ(shown, "first");
  run.step(200);
  EXPECT_EQ(shown, "second");
  network->answers = false;
  manager().gotoScreen("first");
  // Leaves room for three waits of three seconds after the initial 200 ms.
  run.step(200 + 3 * 3000 + 100);
  EXPECT_EQ(shown, "first");
  // Whoever returns to the screen that is shown keeps seeing it.
  manager().gotoScreen("first");
  // 7700 ms, which is before three such waits would be over.
  run.step(200 + 2.5 * 3000);
  EXPECT_TRUE(manager().getScreenByID("first")->visible());
}

TEST_F(ScreenAdsTest, AThrowingNetworkDoesNotBlockScreens) {
  manager().gotoScreen("second");
  run.step(300);
  // Breaks the network while the change is already waiting, so the error arises when the film is
  // about to be shown.
  network->works = false;
  network->tell(InterstitialEvent::INTERSTITIAL_EVENT_READY, "first film");
  run.step(1000);
  EXPECT_EQ(shown, "second");
  manager().gotoScreen("first");
  run.step(1000);
  EXPECT_EQ(shown, "first");
}

TEST_F(ScreenAdsTest, EachClearingNotifiesItsOwnCaller) {
  const auto other = make<Network>("other");
  manager().submitAdManager(other);
  other->answers = false;
  QStringList done;
  BrisloAdsManager::clearAllAds(callback([&] { done += "one"; }));
  // `other` stays silent, so the first clearing is not finished although `network` has answered.
  EXPECT_THAT(done, IsEmpty());
  other->answers = true;
  BrisloAdsManager::clearAllAds(callback([&] { done += "two"; }));
  // The answers to the second clearing must not count for the first, which ends by its own limit
  // of three seconds.
  EXPECT_THAT(done, ElementsAre("two"));
  run.step(3100);
  EXPECT_THAT(done, ElementsAre("two", "one"));
}

TEST_F(ScreenAdsTest, RejectsInvalidAds) {
  struct Case {
    QString key, network, type;
  };
  // In turn, a missing key, a network that was not submitted and an unknown type.
  for (const Case& wrong : {Case{QString(), "network", ScreenAdsTypes::BANNER},
                            {"ad", "nobody", ScreenAdsTypes::BANNER},
                            {"ad", "network", "banner"}}) {
    EXPECT_THROW(manager().submitAd("first", wrong.key, true, wrong.network, wrong.type),
                 platform::Error);
  }
}

TEST_F(KitRun, TransitionsEndWhereTheyShould) {
  struct Case {
    const char* name;
    double x, y, outX, outY;
  };
  const auto target = box(10, 10);
  for (const Case& c : {Case{"SWEEP_LEFT", 1200, 0, -1200, 0},
                        {"BOUNCE_RIGHT", -1200, 0, 1200, 0},
                        {"SWEEP_UP", 0, 800, 0, -800},
                        {"BOUNCE_DOWN", 0, -800, 0, 800}}) {
    const auto transition = ITransitionFactory::transition(c.name);
    transition->In(target, 0.3);
    // `In` puts the target at its starting edge at once; the stage is 1200 x 800. `Out` leaves by
    // the opposite edge, so SWEEP_LEFT goes from 1200 to 0 and on to -1200.
    EXPECT_EQ(QPointF(target->x(), target->y()), QPointF(c.x, c.y)) << c.name;
    run.step(400);
    EXPECT_EQ(QPointF(target->x(), target->y()), QPointF()) << c.name;
    transition->Out(target, 0.3);
    run.step(400);
    EXPECT_EQ(QPointF(target->x(), target->y()), QPointF(c.outX, c.outY)) << c.name;
    target->moveTo(0, 0);
  }
  // A screen comes from the edge, however its coordinates are scaled.
  GuiModuleSettings::get().AUTOSCALE_XY = true;
  GuiModuleSettings::setScalingFactor(0.5);
  const auto screen = make<GuiBasicScreen>("screen");
  const auto sweep = ITransitionFactory::transition("SWEEP_LEFT");
  sweep->In(screen, 0.3);
  // Asks the base class for the position, past the scaling that the screen applies to its own
  // coordinates.
  EXPECT_EQ(screen->DisplayObject::x(), 1200);
  sweep->Out(screen, 0.3);
  run.step(400);
  EXPECT_EQ(screen->DisplayObject::x(), -1200);

  const auto skew = ITransitionFactory::transition("SKEW");
  skew->Out(target, 0.3);
  run.step(400);
  EXPECT_FALSE(target->visible());
  skew->In(target, 0.3);
  // `In` keeps the target hidden for at least 290 ms. When it shows, its scale has to end at
  // exactly 1.
  run.step(290);
  EXPECT_FALSE(target->visible());
  run.step(400);
  EXPECT_TRUE(target->visible());
  EXPECT_EQ(target->scaleY(), 1);

  // A finished transition is passed through as it is, but is null when a 3D one is wanted. Names
  // are matched by case, so `fade` finds nothing although `FADE` exists.
  EXPECT_EQ(ITransitionFactory::transition(skew), skew);
  EXPECT_EQ(ITransitionFactory::transition3D(skew), nullptr);
  EXPECT_EQ(ITransitionFactory::transition("fade"), nullptr);
  EXPECT_THROW(ITransitionFactory::transition3D("SKEW"), platform::Error);
}
