// Sounds without a device: they load and play all the same, in silence.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "tests/kit/KitRun.h"

using namespace dorvanuke::sound;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;
using testing::ElementsAre;

namespace {

// Both kinds of loading event feed one list, so a test can wait for the final 0 and also check the
// order of the groups before it.
class SoundManagerTest : public KitRun {
 protected:
  void SetUp() override {
    // This override hides the base version, so the base set-up has to be called explicitly, and
    // first.
    KitRun::SetUp();
    for (const QString& type : {SoundsLoadingProgressEvent::PRIORITY_GROUP_LOADED,
                                SoundsLoadingProgressEvent::COMPLETE}) {
      manager->addEventListener(type, callback([this](SoundsLoadingProgressEvent& event) {
                                  loaded += event.priorityGroup;
                                }));
    }
  }

  // Builds a sound at half volume and registers it with the manager. The priority decides the
  // group it is loaded in; the default file exists, so a test that wants a failure passes another
  // name.
  Ref<SoundIdentifier> add(const QString& id, const QString& mode = PlaybackModes::OVERLAP,
                           int priority = 1, const QString& file = "boost_xp_mul.mp3") {
    const auto sound =
        make<SoundIdentifier>(id, make<ExternalSoundResource>("static/sounds/" + file, priority),
                              PlaybackProperties(Value::object({{"volume", 0.5}}), mode));
    manager->registerSound(sound);
    return sound;
  }

  // Starts loading and steps the run until the end marker arrives, for at most 5000 ms. Sounds
  // that should be part of this loading must be added before the call.
  void load() {
    manager->startLoading();
    ASSERT_TRUE(run.stepUntil([&] { return loaded.contains(0); }, 5000));
  }

  const Ref<SoundManager> manager = SoundManager::getInstance();
  // The groups as they were loaded, then 0 for the end.
  QList<int> loaded;
};

}  // namespace

// Higher priorities load first. Group 2 holds just a missing file, yet it is still reported and
// does not hold up group 1.
TEST_F(SoundManagerTest, LoadsGroupsInOrderDespiteFailures) {
  const auto last = add("last", PlaybackModes::OVERLAP, 1);
  const auto missing = add("missing", PlaybackModes::OVERLAP, 2, "missing.mp3");
  const auto first = add("first", PlaybackModes::OVERLAP, 3);
  bool readyInTime = false;
  manager->addEventListener(SoundsLoadingProgressEvent::PRIORITY_GROUP_LOADED,
                            callback([&](SoundsLoadingProgressEvent& event) {
                              // Readiness is sampled inside the event, because by the end of
                              // loading both sounds would be ready and the order could no longer
                              // be seen.
                              if (event.priorityGroup == 3)
                                readyInTime = first->ready() && !last->ready();
                            }));
  // Playing a sound that has not been loaded fails quietly with an empty result.
  EXPECT_FALSE(first->play());
  load();
  EXPECT_THAT(loaded, ElementsAre(3, 2, 1, 0));
  EXPECT_TRUE(readyInTime);
  EXPECT_FALSE(missing->play());
  EXPECT_TRUE(last->play());
  manager->startLoading();
  // A sound that is added later loads at once.
  const auto late = add("late");
  EXPECT_TRUE(run.stepUntil([&] { return late->ready(); }, 2000));
}

TEST_F(SoundManagerTest, AnEmptyListIsLoadedAtOnce) {
  manager->startLoading();
  // With no groups to wait for, the end is reported inside startLoading(), before any time is
  // stepped.
  EXPECT_THAT(loaded, ElementsAre(0));
}

TEST_F(SoundManagerTest, PlaybackModesLimitOverlappingSounds) {
  const auto overlap = add("overlap");
  const auto one = add("one", PlaybackModes::ONE_INSTANCE);
  load();
  const auto first = overlap->play();
  EXPECT_TRUE(overlap->play(std::nullopt, false));
  EXPECT_TRUE(one->play(std::nullopt, false));
  EXPECT_FALSE(one->play(std::nullopt, false));
  // Killing the running instance frees the single place, so the next play succeeds.
  manager->killSound("one");
  EXPECT_TRUE(one->play(std::nullopt, false));
  int ended = 0;
  for (const auto& sound : {overlap, one})
    sound->addEventListener("soundComplete", callback([&] { ++ended; }));
  run.step(20000);
  // Two plays of the overlapping sound and the last play of the other one make three. The killed
  // instance ended before the listeners were added.
  EXPECT_EQ(ended, 3);
  // A natural end frees the place just as killSound() does.
  EXPECT_TRUE(one->play(std::nullopt, false));
}

// Sixteen channels are all there are.
TEST_F(SoundManagerTest, ASoundWithoutAFreeChannelCanPlayLater) {
  const auto noise = add("noise");
  const auto one = add("one", PlaybackModes::ONE_INSTANCE);
  // The group has its own limit of one instance, separate from that of the sound inside it.
  const auto group =
      make<SoundGroupIdentifier>("group", PlaybackProperties(Value(), PlaybackModes::ONE_INSTANCE));
  group->addSound(one);
  load();
  // Plays until no channel is left; the empty result ends the loop.
  while (noise->play(std::nullopt, false)) {
  }
  // Both attempts fail for want of a channel. Neither may mark the sound or the group as playing,
  // or the calls after killAll() would be refused.
  EXPECT_FALSE(one->play());
  group->playRandom();
  noise->killAll();
  int ended = 0;
  group->addEventListener("soundComplete", callback([&] { ++ended; }));
  group->playRandom();
  // The second call finds the group already playing and starts nothing, so one end is counted.
  group->playRandom();
  run.step(20000);
  EXPECT_EQ(ended, 1);
  EXPECT_TRUE(one->play(std::nullopt, false));
}

TEST_F(SoundManagerTest, MutingSilencesSoundsAndBlocksNewOnes) {
  const auto music = add("music");
  load();
  const auto playing = music->play();
  // Reads the transform afresh on every call, since muting changes the channel of a sound that is
  // already playing.
  const auto volume = [&] { return playing->soundChannel->soundTransform().volume; };
  EXPECT_EQ(volume(), 0.5);
  manager->mute();
  // Muting twice must neither need two unmutes nor remember 0 as the volume to restore: a single
  // unmute() below brings back 0.5.
  manager->mute();
  EXPECT_EQ(volume(), 0);
  EXPECT_FALSE(music->play());
  EXPECT_FALSE(add("late")->play());
  // Returning to the application does not switch on sounds that the player has switched off.
  stage.deactivate();
  stage.activate();
  EXPECT_EQ(volume(), 0);
  manager->unmute();
  EXPECT_EQ(volume(), 0.5);
  // When the sounds are not muted, leaving the application silences them and returning restores
  // their volume.
  stage.deactivate();
  EXPECT_EQ(volume(), 0);
  stage.activate();
  EXPECT_EQ(volume(), 0.5);
}

TEST_F(SoundManagerTest, ASequencePlaysToItsEnd) {
  const auto sequence =
      make<SoundSequenceIdentifier>("all", QList<Ref<SoundIdentifier>>{add("a"), add("b")});
  manager->registerSequence(sequence);
  load();
  int ended = 0;
  sequence->addEventListener("soundComplete", callback([&] { ++ended; }));
  manager->getSequence("all")->play();
  run.step(20000);
  // The sequence reports its end once, not once for each of its two sounds.
  EXPECT_EQ(ended, 1);
}

// The server's list of sounds may leave out the volume or give 0.
TEST(PlaybackPropertiesTest, AVolumeOfZeroMeansFullVolume) {
  EXPECT_EQ(PlaybackProperties(Value::object({{"volume", 0}})).volume, 1);
  EXPECT_EQ(PlaybackProperties(Value::object({{"volume", 0.25}})).volume, 0.25);
}
