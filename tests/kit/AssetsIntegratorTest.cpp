/*
 * Checks the order in which assets load, how failures are handled and how assets are fetched on
 * request. Tests register descriptors, start the queue and step the run. The descriptors and the
 * integrator's two callbacks all write to one list of events, so the list shows their order
 * relative to each other.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/brisloAssetsIntegrator/BrisloAssetsIntegrator.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/optionalModules/OptionalModules.h"

using namespace kit::brisloAssetsIntegrator;
using kit::guiModule::textures::AssetsManager;
using platform::callback;
using platform::make;
using platform::Ref;
using testing::ElementsAre;

namespace {

class AssetsIntegratorTest : public KitRun {
 protected:
  void SetUp() override {
    // Replaces the start in KitRun, which loads only the GUI module. The optional modules are made
    // available before the start asks for one by name.
    kit::useOptionalModules();
    ASSERT_TRUE(startKit("settings.xml", {"BrisloGuiModule", "BrisloAssetsIntegrator"}));
    BrisloAssetsIntegrator::init(callback([this] { events += "ready"; }),
                                 callback([this] { events += "all"; }));
  }

  // Logs its id when it has loaded, and "no" with the id when it fails.
  Ref<AssetDescriptor> asset(const QString& id, const QString& url, const QString& priority) {
    const auto made = make<AssetDescriptor>();
    made->ID = id;
    made->URL = url;
    made->assetPriority = priority;
    made->onComplete = callback([this, id] { events += id; });
    made->onError = callback([this, id] { events += "no " + id; });
    return made;
  }

  void loadAll() {
    BrisloAssetsIntegrator::load(callback([this](double percent) { progress += percent; }));
    // Waits only for the second callback; background assets can still report after it, and
    // on-demand assets are not loaded by then.
    run.stepUntil([this] { return events.contains("all"); });
  }

  QStringList events;
  QList<double> progress;
};

const QString kPreloaded = AssetPriority::PRELOADED;
const QString kBackground = AssetPriority::BACKGROUND;

}  // namespace

TEST_F(AssetsIntegratorTest, LoadsGroupsInOrderOfPriority) {
  using I = BrisloAssetsIntegrator;
  I::add(asset("later", "static/avatars/3.png", kBackground));
  I::add(asset("last", "static/avatars/1.png", kPreloaded));
  I::addHighPriority(asset("second", "settings.xml", kPreloaded));
  // A high-priority asset goes to the front of its group, so "first" overtakes "second" although
  // it is added after it, and both overtake "last".
  I::addHighPriority(asset("first", "static/sounds/button_click.mp3", kPreloaded));
  I::add(asset("gone", "static/avatars/none.png", kPreloaded));
  loadAll();
  // The queue is told of each asset before the application is.
  EXPECT_THAT(events, ElementsAre("first", "second", "last", "ready", "no gone", "all", "later"));
  // Four preloaded assets make steps of 25 percent. The failed one counts as a step, the
  // background one does not.
  EXPECT_THAT(progress, ElementsAre(0, 25, 50, 75, 100));
  EXPECT_TRUE(I::getSoundByID("first"));
  EXPECT_EQ(I::getXMLByURL("settings.xml").name(), "VantimoreSettings");
  // Each has its own picture.
  EXPECT_NE(I::getBitmapByID("last"), I::getBitmapByID("later"));
  EXPECT_FALSE(I::getBitmapByID("gone"));
  // Once loading has run, a further preloaded asset is refused.
  EXPECT_THROW(I::add(asset("late", "static/avatars/2.png", kPreloaded)), platform::Error);
}

TEST_F(AssetsIntegratorTest, UnreadableAssetsDoNotBlockOthers) {
  for (const char* url : {"", "png", "settings.txt", "static/avatars/none.xml", "hosts.xml"}) {
    // The address serves as the id too, so a failure shows in the events as "no" with the address.
    BrisloAssetsIntegrator::add(asset(url, url, kPreloaded));
  }
  const auto ended = asset("ended", "static/avatars/1.png", kPreloaded);
  BrisloAssetsIntegrator::addHighPriority(ended);
  BrisloAssetsIntegrator::load();
  // Destroyed at the head of a queue that has already started: neither of its callbacks may run,
  // and the assets behind it must still get their turn.
  ended->Destroy();
  loadAll();
  // One failure for each of the five addresses, and none for the destroyed asset.
  EXPECT_EQ(events.filter("no ").size(), 5);
  EXPECT_FALSE(events.contains("ended"));
}

TEST_F(AssetsIntegratorTest, OnDemandAssetsLoadWhenRequested) {
  BrisloAssetsIntegrator::add(asset("chip", "static/avatars/1.png", AssetPriority::ON_DEMAND));
  loadAll();
  EXPECT_FALSE(events.contains("chip"));
  // The first request finds no picture but starts the load, so the same request succeeds once
  // "chip" has been reported.
  EXPECT_FALSE(AssetsManager::getImg("chip", "downloads"));
  run.stepUntil([this] { return events.contains("chip"); });
  const auto shown = AssetsManager::getImg("chip", "downloads", 0.5);
  ASSERT_TRUE(shown);
  // The third argument of getImg is a scale: 0.5 halves the width.
  EXPECT_EQ(shown->width(), BrisloAssetsIntegrator::getBitmapByID("chip")->width() / 2);

  BrisloAssetsIntegrator::Destroy();
  EXPECT_THROW(BrisloAssetsIntegrator::load(), platform::Error);
}
