#include <gmock/gmock.h>

#include "client/core/Sounds.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "tests/client/WholeGame.h"

// What comes when, from screen to screen.
namespace der2::test {
namespace {

using core::Sounds;
using testing::ElementsAre;

class FlowTest : public PhoneGame {
 protected:
  void SetUp() override { reachLobby(); }
  static QStringList music() {
    QStringList playing;
    for (const QString& each : {Sounds::LOBBY_MUSIC, Sounds::GAME_MUSIC}) {
      if (dorvanuke::sound::SoundManager::getInstance()->isPlaying(each)) playing += each;
    }
    return playing;
  }

  const QStringList toTable{"tap id assets_lobby_tile_tables", "tap id table1"};
  const QStringList leave{"tap id game_exit", "tap text OK"};
};

}  // namespace

TEST_F(FlowTest, EachScreenHasItsMusic) {
  EXPECT_THAT(music(), ElementsAre(Sounds::LOBBY_MUSIC));
  follow(toTable + QStringList{"wait notification gameStart within 60"});
  EXPECT_THAT(music(), ElementsAre(Sounds::GAME_MUSIC));
  follow(leave);
  EXPECT_THAT(music(), ElementsAre(Sounds::LOBBY_MUSIC));
  // The loading screen ends while he is elsewhere.
  end();
  start();
  follow({"pass 2.5"});
  EXPECT_THAT(music(), ElementsAre());
  follow({"inactive 30", "pass 1"});
  EXPECT_THAT(music(), ElementsAre(Sounds::LOBBY_MUSIC));
}

TEST_F(FlowTest, WhatNobodyAskedForInterruptsNothing) {
  follow(toTable + QStringList{"wait notification gameStart within 60", "tap id header_getChips",
                               "press back", "pass 1", "gone text \"for only 9.99 USD\""});
  // An ad may lie above the offer until it ends.
  follow(leave + QStringList{"wait text \"for only 9.99 USD\"", "pass 10", "press back", "pass 5"});
  follow({"rating due"});
  follow(toTable + QStringList{"pass 5", "tap id header_getChips", "pass 1",
                               R"(server say {"template":"kicked","message":""})", "pass 5",
                               "wait text Shop", "press back", "wait id rateUs/neverbtn"});
}

// The higher table cannot be reached. He plays on at the lower one, and moves after that game.
TEST_F(FlowTest, AnotherTryEndsNoGame) {
  account().chips = 5000;
  follow(toTable + QStringList{"wait notification gameStart within 60",
                               R"(send moveOnToHigherStakes to GameTable {"id":2,"unit":20})",
                               "pass 1", "server faults lobby:enterCube=1*cut",
                               R"(server say {"template":"kicked","message":""})",
                               "wait text \"Try again?\" within 20",
                               "wait notification gameStart within 60", "tap text OK", "pass 1",
                               "gone text OK", "tap id game_exit", "wait text \"Leaving now\""});
}

}  // namespace der2::test
