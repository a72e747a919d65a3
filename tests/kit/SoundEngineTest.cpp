/*
 * Checks loading, playing, pausing and fading of sounds against the simulated clock. The engine is
 * shared through static functions and must be started before it loads anything. A load hands over
 * a player, which can be looked up by address or id and reports the end of each pass with a
 * "complete" event. The tests collect these events while they step time, and so learn which sounds
 * really ran to their end.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"
#include "kit/optionalModules/OptionalModules.h"
#include "kit/soundEngine/VantimoreSoundsEngine.h"

using kit::soundEngine::BrisloSoundEngine;
using kit::soundEngine::SoundManager;
using platform::callback;
using platform::make;
using platform::Ref;

namespace {

const QString kTick = QStringLiteral("static/sounds/wof_spin_tick.mp3");
const QString kClick = QStringLiteral("static/sounds/button_click.mp3");

class SoundEngineTest : public KitRun {
 protected:
  void SetUp() override { BrisloSoundEngine::init(); }

  // Steps the clock until the loaded player arrives, and gives null if it never does. The callback
  // writes to a local variable, so the waiting has to happen before the return.
  Ref<SoundManager> load(const QString& url, const QString& id = {}) {
    Ref<SoundManager> player;
    BrisloSoundEngine::loadSound(url, id,
                                 callback([&](SoundManager& loaded) { player = Ref(&loaded); }));
    run.stepUntil([&] { return player != nullptr; });
    return player;
  }
};

}  // namespace

TEST_F(KitRun, SoundsNeedAStartedEngine) {
  EXPECT_THROW(BrisloSoundEngine::loadSound(kTick), platform::Error);
  const auto button =
      make<kit::guiModule::gui::GuiButtonWithBackground>(box(9, 9), callback([] {}));
  EXPECT_THROW(button->clickSound(kClick), platform::Error);
  // Linking the optional modules is not enough for a click sound: the engine must be started too.
  kit::useOptionalModules();
  EXPECT_THROW(button->clickSound(kClick), platform::Error);
  // A master volume above 1 is limited to 1.
  BrisloSoundEngine::init(1.5);
  EXPECT_EQ(BrisloSoundEngine::masterVolume(), 1);
  button->clickSound(kClick);
  run.step(500);
  button->doClick();
  // A value of 0 means that the last pass is playing, and -1 that the sound is over.
  EXPECT_EQ(BrisloSoundEngine::getSound(kClick)->loopsRemaining(), 0);
  run.step(2000);
  EXPECT_EQ(BrisloSoundEngine::getSound(kClick)->loopsRemaining(), -1);
}

TEST_F(SoundEngineTest, RepeatsASoundAndReportsEachPass) {
  const auto player = load(kTick);
  ASSERT_TRUE(player);
  QList<int> left;
  player->addEventListener("complete", callback([&] { left += player->loopsRemaining(); }));
  // Two repeats make three passes. The count has already gone down when the event arrives, hence
  // 1, 0 and -1.
  player->play(1, 0, 2);
  run.step(3.5 * player->sound()->length() + 200);
  EXPECT_THAT(left, testing::ElementsAre(1, 0, -1));

  // Repeats until it is stopped. After a pause it goes on from the same place.
  left.clear();
  player->play(0.5, 0, SoundManager::kForever);
  run.step(4.5 * player->sound()->length() + 200);
  EXPECT_GE(left.size(), 4);
  player->pause();
  left.clear();
  run.step(1000);
  EXPECT_TRUE(left.isEmpty());
  EXPECT_TRUE(player->resume());
  // The sound is already playing again, so there is nothing left to resume.
  EXPECT_FALSE(player->resume());
  run.step(1000);
  EXPECT_FALSE(left.isEmpty());
  player->stop();
  left.clear();
  run.step(1000);
  EXPECT_TRUE(left.isEmpty());
}

TEST_F(SoundEngineTest, ASoundThatIsStillLoadingBeginsOnceItCan) {
  QStringList ends;
  // Plays the sound without stepping the clock, so the file is not loaded yet. The player can be
  // looked up at once, and what is asked of it must be remembered until loading ends.
  const auto early = [&](const QString& id) {
    BrisloSoundEngine::loadSound(kClick, id);
    const auto player = BrisloSoundEngine::getSound(id);
    player->addEventListener("complete", callback([&ends, id] { ends += id; }));
    player->play();
    return player;
  };
  // Two early plays still give one pass, so "twice" appears once in the list.
  early("twice")->play();
  const auto paused = early("paused");
  paused->pause();
  early("stopped")->stop();
  const auto jumped = early("jumped");
  jumped->stop();
  // A jump after a stop counts as a new start, while a stop alone drops the waiting play.
  jumped->jumpTo();
  run.step(2000);
  EXPECT_THAT(ends, testing::UnorderedElementsAre("twice", "jumped"));
  EXPECT_TRUE(paused->resume());
}

TEST_F(SoundEngineTest, ResumesOnlySoundsThatWerePlaying) {
  const auto over = load(kClick);
  const auto stopped = load(kTick);
  const auto present = load("static/sounds/wof_big_prize.mp3");
  const double length = present->sound()->length();
  QStringList ends;
  for (const auto& player : {over, stopped, present}) {
    player->play();
    player->addEventListener("complete", callback([&ends, id = player->id()] { ends += id; }));
  }
  stopped->stop();
  run.step(length / 2);
  // Drops the end of the short click, which was over before the pause. Only the long sound is
  // still playing at this point.
  ends.clear();
  for (int i = 0; i < 2; ++i) {
    // The second pause finds nothing playing and must not make the engine forget what the first
    // one paused.
    BrisloSoundEngine::pauseAll();
    run.step(1000);
  }
  BrisloSoundEngine::resumeAll();
  run.step(length / 2 + 100);
  EXPECT_THAT(ends, testing::ElementsAre(present->id()));
  // The jump starts a stopped sound, which resumeAll had left alone.
  stopped->jumpTo(0);
  run.step(1000);
  EXPECT_THAT(ends, testing::ElementsAre(present->id(), stopped->id()));

  // When the newer of two overlapping plays has ended, the older one still goes on.
  present->play();
  // Starts 100 ms before the end, so this play is over within the 300 ms while the older one is
  // still running.
  present->play(1, length - 100);
  run.step(300);
  present->pause();
  EXPECT_TRUE(present->resume());
}

TEST_F(SoundEngineTest, ANewFadeCompletesTheRunningOne) {
  const auto player = load(kClick);
  player->setVolume(0);
  // The target 1.4 is limited to 1, so half of the two seconds gives 0.5 and not 0.7.
  player->fadeTo(1.4, 2);
  run.step(1000);
  EXPECT_NEAR(player->volume(), 0.5, 0.05);
  player->fadeTo(0, 1);
  // The new fade first puts the volume at the old target, and then starts from there.
  EXPECT_EQ(player->volume(), 1);
  run.step(1100);
  EXPECT_EQ(player->volume(), 0);

  BrisloSoundEngine::fadeMasterTo(2, 1);
  run.step(200);
  EXPECT_EQ(BrisloSoundEngine::masterVolume(), 1);
}

TEST_F(SoundEngineTest, FindsSoundsByAddressAndTheLatestById) {
  const auto tick = load(kTick, "a");
  const auto click = load(kClick, "a");
  // Two addresses share one id here. The id leads to the sound loaded last, while each address
  // still leads to its own.
  EXPECT_EQ(BrisloSoundEngine::getSound("a"), click);
  EXPECT_EQ(BrisloSoundEngine::getSound(kTick), tick);
  EXPECT_THROW(BrisloSoundEngine::registerSound("a", tick->sound()), platform::Error);
  int known = 0;
  BrisloSoundEngine::loadSound(kClick, "a", callback([&] { ++known; }));
  // The sound is known already, so the callback runs within the call, before any time step.
  EXPECT_EQ(known, 1);
  // Removes both sounds with this id, not only the latest.
  BrisloSoundEngine::removeSound("a");
  EXPECT_FALSE(BrisloSoundEngine::getSound(kTick));
  EXPECT_FALSE(BrisloSoundEngine::play("a"));
}

TEST_F(SoundEngineTest, AMissingSoundIsRetriedAndBlocksNoBatch) {
  int failures = 0;
  // A failure is not remembered as a result: the second request tries again and reports its own
  // failure.
  for (int i = 1; i <= 2; ++i) {
    BrisloSoundEngine::loadSound("static/sounds/none.mp3", "none", callback([] { FAIL(); }),
                                 callback([&] { ++failures; }));
    run.step(1000);
    EXPECT_EQ(failures, i);
  }
  bool done = false;
  // The missing file stands in the middle, so the batch has to go on past it to load the last
  // sound and call back.
  BrisloSoundEngine::loadBatch({{kTick}, {"static/sounds/none.mp3"}, {kClick, "click"}},
                               callback([&] { done = true; }));
  run.stepUntil([&] { return done; });
  EXPECT_TRUE(done);
  EXPECT_TRUE(BrisloSoundEngine::play("click"));
}
