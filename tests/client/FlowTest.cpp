/*
 * Plays the whole game by scripted taps, server messages and faults, and checks what the player
 * sees and hears when screens change, connections break or answers come late. The tests start in
 * the lobby, and many go on to a table with the shared step lists. Results are read from several
 * sides: the account on the server, the session in the client, the texts on the screen, and the
 * ads and payments that the phone has recorded. Where a test changes the account directly, the
 * client learns of it through a later step, such as comeBack() or a refresh.
 */
#include <gmock/gmock.h>

#include "client/core/Sounds.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "tests/client/WholeGame.h"

// The order of screens, dialogs, ads and music.
namespace der2::test {
namespace {

using core::Sounds;
using testing::ElementsAre;

class FlowTest : public PhoneGame {
 protected:
  void SetUp() override { reachLobby(); }
  // Asks for the lobby track first and the game track second, so the result has a fixed order.
  // ElementsAre can then detect a missing track as well as two that play at once.
  static QStringList music() {
    QStringList playing;
    for (const QString& each : {Sounds::LOBBY_MUSIC, Sounds::GAME_MUSIC}) {
      if (dorvanuke::sound::SoundManager::getInstance()->isPlaying(each)) playing += each;
    }
    return playing;
  }

  // Ends with the tap on the table, not with a running game. Tests that need one append a wait for
  // gameStart.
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
  // Another application is in front when loading ends.
  end();
  start();
  follow({"pass 2.5"});
  // Silence is expected at this point. The lobby track is due only after the "inactive 30" step
  // that follows.
  EXPECT_THAT(music(), ElementsAre());
  follow({"inactive 30", "pass 1"});
  EXPECT_THAT(music(), ElementsAre(Sounds::LOBBY_MUSIC));
}

TEST_F(FlowTest, SoundsCanBeSwitchedOff) {
  // Plays the popup sound itself and asks at once whether it is playing, so a call does not depend
  // on a dialog being opened.
  const auto isHeard = [] {
    Sounds::play(Sounds::POPUP);
    return dorvanuke::sound::SoundManager::getInstance()->isPlaying(Sounds::POPUP);
  };
  EXPECT_TRUE(isHeard());
  // The five seconds also give the sound of the first check time to run out. If it were still
  // playing, the second check could be true for the wrong reason.
  follow({"tap id settings_button", "tap id Main_options_sound", "pass 5"});
  EXPECT_FALSE(isHeard());
}

TEST_F(FlowTest, LobbyMusicFollowsAKickInTheBackground) {
  follow(toTable + QStringList{"wait notification gameStart within 60", "ads none"});
  platform::Stage& stage = platform::Runtime::current().stage();
  // The kick arrives between deactivate() and activate(), so the change of screens happens in the
  // background. On return the lobby track alone must play, not the game track that was on before.
  stage.deactivate();
  follow({R"(server say {"template":"kicked"})", "pass 1"});
  stage.activate();
  EXPECT_THAT(music(), ElementsAre(Sounds::LOBBY_MUSIC));
}

TEST_F(FlowTest, NoMessageRemainsAfterMaintenance) {
  // The star matches any lobby method, and without a count the rule holds until clear().
  // Afterwards the ping meets one cut and one Maintenance error, two faults whose messages could
  // be left over when maintenance ends.
  server.faults().add(R"(lobby:*=with:{"result":{"maintenanceMode":true}})");
  follow({"wait text maintenance within 70"});
  server.faults().clear();
  server.faults().add("lobby:ping=1*cut");
  server.faults().add("lobby:ping=1*error:Maintenance");
  follow({"gone text maintenance within 60", "pass 1"});
  EXPECT_FALSE(shows("Heads up") || shows("Reconnecting"));
}

TEST_F(FlowTest, RefusalsShowOnceAndAnExpiredLoginRestarts) {
  const QStringList refresh{"send reloadMenuTiles to Main", "pass 1"};
  server.faults().add("lobby:getCubes_V2=2*error:Busy");
  // Two refreshes are refused, yet a single tap on OK has to be enough: a second dialog would fail
  // the last step.
  follow(refresh + refresh + QStringList{"tap text OK", "pass 1", "gone text OK"});
  server.faults().add("lobby:getCubes_V2=1*error:gametable_loginExpired");
  follow(refresh + QStringList{"tap text OK", "wait exit"});
}

TEST_F(FlowTest, TheLobbyNeedsNoNewConnectionAfterALongGame) {
  // The room does not answer the attempt to join, so the player spends 200 seconds at a table
  // without a game. The lobby connection must survive that time.
  server.faults().add("room:JOINROOM=silence");
  follow(toTable + QStringList{"pass 200", "tap id game_exit"});
  // attempt() tells whether a step succeeded, so it can be used to show that a notification does
  // not come.
  EXPECT_FALSE(attempt("wait notification restDisconnected within 5"));
  EXPECT_FALSE(common::IMVCActor::session()->playing);
}

TEST_F(FlowTest, ALostConnectionIsReportedDuringAPurchase) {
  // It is no loss if nothing was going on and the next one can be opened.
  follow({"cut 1", "pass 8"});
  EXPECT_FALSE(shows("lost the connection"));
  // This time the connection breaks while a request is open, so the player has to be told.
  server.faults().add("lobby:placeGoogleOrder=1*cut");
  follow({"tap id header_getChips", "tap text 4.99USD", "wait phrase lobby_socketDisconnected"});
}

TEST_F(FlowTest, TablesShowTheReconnectingBannerOverDialogs) {
  follow(toTable + QStringList{"wait notification gameStart within 60", "pass 1"});
  // Both rules are needed. If requests alone were cut, a new connection could be opened and the
  // banner might vanish before the dialog is closed.
  for (const char* rule : {"lobby:*=cut", "lobby:connect=cut"}) server.faults().add(rule);
  const QString plus = "tap at 700 42";
  follow({plus, "tap text 4.99USD", "wait phrase reconnecting_to_lobby", "press back",
          "gone phrase reconnecting_to_lobby"});
}

TEST_F(FlowTest, AnInterruptedPurchaseArrivesAtTheTable) {
  // The total is awaited in two forms after the interrupted confirmation: 12,950 in full, then
  // 12.9k, which is cut off and not rounded up to 13.0k.
  account().chips = 3000;
  comeBack();
  follow(toTable + QStringList{"wait notification gameStart within 60",
                               "server faults lobby:confirmGoogleOrder=1*cut",
                               "tap id header_getChips", "tap text 4.99USD",
                               "wait phrase Alert_PurchaseSafe", "wait text 12,950 within 15",
                               "gone phrase Alert_PurchaseSafe", "wait text 12.9k"});
}

TEST_F(FlowTest, EachVideoIsPaidOnceThoughTheConnectionBreaks) {
  const std::int64_t before = account().chips;
  // The first video is credited but its answer gets lost. The rule below has no count, so it cuts
  // the requests that follow until the faults are cleared.
  server.faults().add("lobby:videoAdsReward/callback=1*lost");
  server.faults().add("lobby:videoAdsReward/callback=cut");
  for (int videos = 0; videos < 3; ++videos) {
    follow({"tap phrase Lobby_header_free_chips", "pass 4"});
    // The result is ignored, because a message need not be there after each video.
    attempt("tap text OK");
    closeDialogs();
  }
  // A video is worth 200 chips. Of three videos the first one alone has been credited so far. Once
  // the faults are gone, the other two add 400, which makes 600. Paying the first one again would
  // make 800.
  EXPECT_EQ(account().chips, before + 200);
  server.faults().clear();
  comeBack();
  EXPECT_EQ(account().chips, before + 600);
}

TEST_F(FlowTest, UnrequestedDialogsWaitForAFreeLobby) {
  // Closing the shop at the table must not bring up the offer. It has to wait until the player is
  // back in the lobby.
  follow(toTable + QStringList{"wait notification gameStart within 60", "tap id header_getChips",
                               "press back", "pass 1", "gone text \"for only 9.99 USD\""});
  // An ad may cover the offer at first.
  follow(leave + QStringList{"wait text \"for only 9.99 USD\"", "pass 10", "press back", "pass 5"});
  follow({"rating due"});
  // The kick leads to the lobby while the shop is still open. The rating question must stay behind
  // it and appear after the shop is closed.
  follow(toTable + QStringList{"pass 5", "tap id header_getChips", "pass 1",
                               R"(server say {"template":"kicked","message":""})", "pass 5",
                               "wait text Shop", "press back", "wait id rateUs/neverbtn"});
}

TEST_F(FlowTest, ANewDayInTheLobbyBringsNoAd) {
  // Reloads the lobby with a daily reward that is due in the given number of seconds. The rule is
  // good for one answer, so it is added anew for each call.
  const auto refresh = [this](int secondsLeft) {
    const char* day = R"(lobby:getCubes_V2=1*with:{"result":{"cubes":[
                         {"type":"DailyReward","timeLeftToRewardUser":%1}]}})";
    server.faults().add(QString(day).arg(secondsLeft));
    follow({"send reloadMenuTiles to Main", "pass 1"});
  };
  // The time left jumps from 60 seconds to 86'400, a full day, as it does when a new day begins
  // while the player sits in the lobby.
  refresh(60);
  refresh(86'400);
  EXPECT_THAT(phone.ads->shown, ElementsAre());
}

TEST_F(FlowTest, NoDialogInterruptsMovingToANewTable) {
  account().chips = 9000;
  // The dialog for the new table outlives the kick, and its button starts the move. The rating
  // question and the publish dialog are both due by then, so either could get in the way before
  // the next game starts.
  follow(toTable + QStringList{"wait notification gameStart within 60", "rating due",
                               R"(send parsePopupsQueue to Main [{"name":"UNLOCKED_TABLE","params":
                                  {"newAvailableTableDefinition":{"cubeId":"2","tableId":2,"id":2,
                                  "unit":20,"title":"Table_2_Title","reward":{"chips":70}}}}])",
                               "wait phrase UnlockTable_GoNow",
                               R"(server say {"template":"kicked","message":""})", "pass 8",
                               "send showPublishPermissionDialog to Main",
                               "tap phrase UnlockTable_GoNow",
                               "wait notification gameStart within 60"});
  EXPECT_FALSE(shows("Having fun") || shows("May we post"));
  // The rating question was postponed and not dropped: it has to appear once the player has left
  // the second table.
  follow(leave + QStringList{"wait id rateUs/neverbtn within 20"});
}

TEST_F(FlowTest, ALateAnswerDoesNothingOnAnotherScreen) {
  const QString playing = "wait notification gameStart within 60";
  const QString wheel = "send parsePopupsQueue to Main [{\"name\": \"RADIQUEL_SPIN\"}]";
  const QString quickBuy = "tap id \"quick buy/btn1\"";
  // The steps in request leave something unanswered, through a pending purchase or a delayed
  // enterCube. Those in next take the player elsewhere, let enough time pass for the answer, and
  // check that he is not pulled away. In the first case "= 10" shows that he still sits at the
  // table he chose himself. The last case differs: the seat is held back while he reads, and taken
  // after "press back".
  const struct {
    const char* name;
    int chips;
    QStringList request;
    QStringList next;
  } cases[]{
      {"a seat, once the chips are paid for",
       1500,
       {"send enterCubeExt to Lobby {\"tableId\": 2}", "wait text \"You need\"", "store pending",
        quickBuy},
       toTable + QStringList{playing, "pass 8", "wait text \"= 10\""}},
      {"the wheel, once the Fenniks are paid for",
       1500,
       {wheel, "tap id wof_spin", "store pending", quickBuy},
       toTable + QStringList{playing, "pass 8", "gone id wof_spin"}},
      {"the shop that closes when all is paid",
       1500,
       {"send buyPremium to Main", "store pending", "tap text 4.99USD", "press back", "pass 1",
        "gone text \"first deal\""},
       {"send buyPremium to Main", "pass 8", "wait text Shop"}},
      {"a higher table",
       5000,
       toTable + QStringList{playing,
                             R"(send moveOnToHigherStakes to GameTable {"id":2,"unit":20})",
                             "pass 1", "server faults lobby:enterCube=1*delay:5000",
                             R"(server say {"template":"kicked","message":""})", "pass 1"},
       {"tap id game_exit", "pass 10", "gone id game_exit"}},
      {"a seat, while he reads something",
       500,
       {"send enterCubeExt to Lobby {\"tableId\": 2}", "wait text \"You need\"", "store pending",
        quickBuy},
       {"tap id own_avatar", "pass 10", "gone id game_exit", "press back", "wait id game_exit"}},
  };
  for (const auto& [name, chips, request, next] : cases) {
    SCOPED_TRACE(name);
    account().chips = chips;
    account().coins = 0;
    // Puts the next free spin out of reach. Together with zero coins this makes the wheel ask for
    // a purchase, which its case needs.
    account().nextFreeSpin = std::numeric_limits<qint64>::max();
    comeBack();
    follow(QStringList{"ads none"} + request + next);
    // HasFailure() also counts failed expectations that do not end the test, so the first failing
    // case stops the loop.
    if (HasFailure()) return;
  }
}

TEST_F(FlowTest, AQuestionClosesWithItsScreen) {
  // The question belongs to the game, so it must disappear when the kick takes the player to the
  // lobby.
  follow(toTable + QStringList{"wait notification gameStart within 60",
                               "tap id game_boost_cardexplosion", "wait text Cancel",
                               R"(server say {"template":"kicked","message":""})",
                               "wait id assets_lobby_tile_tables", "gone text Cancel"});
}

TEST_F(FlowTest, ABalanceChangedOnAnotherDeviceIsNoticed) {
  account().chips = 66666;
  follow({"inactive 1", "wait text 66,666"});
  // No step refreshes the balance before the request, so the last total that the client has shown
  // is 66,666. Asking for a seat must still end in an offer of chips.
  account().chips = 10;
  follow({R"(send enterCubeExt to Lobby {"tableId": 4})", "wait text \"25000 for\""});
}

TEST_F(FlowTest, TheClickThatActivatesTheWindowCounts) {
  // With a silent lobby server the tap cannot rely on an answer. The list of tables has to open
  // within a second all the same.
  follow({"server faults lobby:*=silence", "inactive 10", "tap id assets_lobby_tile_tables",
          "wait id lobby_menu_right within 1"});
}

TEST_F(FlowTest, AServerThatHangsUpAtTheInboxOpensATable) {
  // The inbox request is cut whenever it is made, as the rule has no count. That must not keep the
  // player from being seated by quick play.
  follow({"server faults lobby:getInboxMessages=cut", "inactive 30", "tap text OK", "pass 0.2",
          "tap phrase Cube_QuickPlay_Name", "wait notification gameStart within 30"});
}

TEST_F(FlowTest, ThePendingPurchaseNoticeClosesOnDelivery) {
  // The second purchase is tried while the first one is pending, which brings up the notice. It
  // has to close by itself when the first one is delivered.
  follow({"store pending", "tap id header_getChips", "tap text 4.99USD", "pass 1",
          "tap text 9.99USD", "wait phrase Alert_PurchaseOpen",
          "gone phrase Alert_PurchaseOpen within 6", "wait text 12,000"});
  // Connecting now would change the account, and the purchase would lose its buyer.
  follow({"store silent", "tap id header_getChips", "tap text 4.99USD", "send FbConnect to Main",
          "wait phrase Alert_ConnectAfterPurchase"});
}

TEST_F(FlowTest, ABoostThatCostsTooMuchCanBePaidAtOnce) {
  account().coins = 0;
  comeBack();
  follow(toTable + QStringList{"wait notification gameStart within 60",
                               "tap id game_boost_xpmultiplier", "wait text \"You need 20\"",
                               "tap id \"quick buy/btn1\"", "pass 1"});
  // The purchase brings 50 coins and the boost takes 20 of them at once, so 30 are left without a
  // second tap on the boost.
  EXPECT_EQ(account().coins, 50 - 20);
}

TEST_F(FlowTest, BuyingTheShopsOfferOpensTheTable) {
  account().chips = 10;
  comeBack();
  // A look into the shop and back must leave the offer open. Accepting it then seats the player
  // without another tap on quick play.
  follow({"tap id assets_lobby_tile_quickplay", "wait text \"You need\"",
          "tap text \"Get more\" #2", "wait text Shop", "press back", "tap text \"I want it!\"",
          "wait id game_exit"});
}

// The dialogs were held back during the game.
TEST_F(FlowTest, TheAdComesBeforeTheDialogs) {
  follow(toTable +
         QStringList{"wait notification gameStart within 60", "send playerWon to GameTable",
                     R"(send parsePopupsQueue to Main [{"name":"UNLOCKED_BOOST",
                        "params":{"boostId":"CardExplosion"}}])"} +
         leave + QStringList{"wait text \"An ad\""});
  // The new boost was announced during the game. While the ad is on the screen its dialog has to
  // wait, and it follows when the ad is gone.
  EXPECT_FALSE(shows("New boost!"));
  follow({"gone text \"An ad\"", "wait text \"New boost!\""});
}

TEST_F(FlowTest, NoAdComesLongAfterTheTable) {
  follow(
      toTable +
      QStringList{"wait notification gameStart within 60", "server faults lobby:enterLobby=1*cut"} +
      leave + QStringList{"tap text OK", "wait notification restConnected within 60", "pass 5"});
  // The cut delays the return to the lobby until the connection is restored. An ad would now come
  // out of nowhere, so it has to be dropped and not shown late.
  EXPECT_THAT(phone.ads->shown, ElementsAre());
}

TEST_F(FlowTest, ALostConnectionIsReportedOnce) {
  // Room and lobby fall silent together. The loss of the table is told in a dialog; the loss of
  // the lobby may then show the reconnecting text, but no second dialog.
  follow(toTable + QStringList{"wait notification gameStart within 60",
                               "server faults room:*=silence", "server faults lobby:*=silence",
                               "wait text \"connection to your table\" within 60", "tap text OK",
                               "wait text Reconnecting within 60", "gone text OK"});
}

TEST_F(FlowTest, ALanguageChosenOfflineIsSavedLater) {
  server.faults().add("lobby:setLocale=1*cut");
  // The first setLocale is cut and its message closed with OK. The player does nothing more, so
  // the notice about the new language shows that the request was repeated.
  follow({"tap id settings_button", "tap id language", "tap text Polski", "pass 2", "tap text OK",
          "wait phrase Mobile_AfterLocaleChange within 60"});
  EXPECT_EQ(account().locale, "pl_PL");
}

TEST_F(FlowTest, ARefusedOptionIsReportedOnceAndRetried) {
  server.faults().add("lobby:setOptions=3*error:Busy");
  // Three refusals are prepared, but one message is allowed. The client goes on trying by itself:
  // after the first 130 seconds the server still has the music switched on, and after another 130
  // the change has arrived.
  follow({"tap id settings_button", "tap id Main_options_music", "wait text Busy",
          "tap phrase Alert_OK", "pass 130", "gone text Busy"});
  EXPECT_TRUE(account().options["music"].toFlag());
  follow({"pass 130"});
  EXPECT_FALSE(account().options["music"].toFlag());
}

TEST_F(FlowTest, AdsWaitUntilThePlayerChangesTables) {
  account().chips = 5000;
  // The question for a higher table may come with the answer that seats the player.
  server.faults().add(R"(lobby:enterCube=1*with:{"result":{"showWindows":[{"name":"HIGHER_STAKE",
      "params":{"textId":"HigherStake_Question","higherTableDefinition":{"id":2,"unit":20}}}]}})");
  follow(toTable + QStringList{"wait notification gameStart within 60", "wait text \"on a roll\"",
                               "tap text OK", "pass 1"});
  EXPECT_THAT(phone.ads->shown, ElementsAre());
  // A second yes changes nothing once the player is on his way.
  server.faults().add("lobby:enterCube=1*delay:1000");
  // The delayed enterCube keeps the player on his way for a while, so that the repeated request
  // for the higher table falls into the move.
  follow({R"(server say {"template":"kicked","message":""})", "pass 0.5",
          R"(send moveOnToHigherStakes to GameTable {"id":2,"unit":20})",
          "wait notification gameStart within 60"});
  // The change of tables brings one video. The matcher compares the whole list, so a second ad
  // would fail here, too.
  EXPECT_THAT(phone.ads->shown, ElementsAre("a video"));
}

TEST_F(FlowTest, AYesToAHigherTableCountsWhileTheTableConnects) {
  account().chips = 5000;
  // The exit button is there before the delayed connection test has been answered. The yes falls
  // into that gap and must be remembered: "= 20" belongs to the table with unit 20.
  server.faults().add("room:testConnection=1*delay:3000");
  follow(toTable + QStringList{"wait id game_exit",
                               R"(send moveOnToHigherStakes to GameTable {"id":2,"unit":20})",
                               "wait text \"= 20\" within 20"});
}

// The higher table can't be reached: the player stays at the lower one for a game, then moves.
TEST_F(FlowTest, RetryingAMoveDoesNotEndTheGame) {
  account().chips = 5000;
  // The last two steps are the proof: the exit button still asks about leaving, so the OK to "Try
  // again?" has not ended the game that had started meanwhile.
  follow(toTable + QStringList{"wait notification gameStart within 60",
                               R"(send moveOnToHigherStakes to GameTable {"id":2,"unit":20})",
                               "pass 1", "server faults lobby:enterCube=1*cut",
                               R"(server say {"template":"kicked","message":""})",
                               "wait text \"Try again?\" within 20",
                               "wait notification gameStart within 60", "tap text OK", "pass 1",
                               "gone text OK", "tap id game_exit", "wait text \"Leaving now\""});
}

TEST_F(FlowTest, LeavingASilentTableReportsNoLostConnection) {
  // The room falls silent after the question has appeared, so leaving gets no answer. Eight
  // seconds later the player must be away from the table, with no dialog waiting for an OK.
  follow(toTable + QStringList{"wait notification gameStart within 60", "tap id game_exit",
                               "wait text \"Leaving now\"", "server faults room:*=silence",
                               "tap text OK", "pass 8", "gone text OK", "gone id game_exit"});
}

TEST_F(FlowTest, ClosingTheWindowInAGameAsksFirst) {
  // Sends the stage the event that comes before the window closes. False means that the game has
  // held the closing back.
  const auto mayClose = [this] {
    return run->stage().dispatchEvent(make<platform::Event>("closing", false, true));
  };
  EXPECT_TRUE(mayClose());
  follow(toTable + QStringList{"wait notification gameStart within 60"});
  EXPECT_FALSE(mayClose());
  follow({"wait text \"Leaving now\""});
  EXPECT_FALSE(mayClose()) << "the second click of a double click";
  follow({"pass 1"});
  // The question is still open. A second after it appeared, a further attempt to close counts as a
  // yes, while the immediate one above did not.
  EXPECT_TRUE(mayClose());
  follow({"tap phrase Alert_Cancel", "wait id game_sort"});
  // Another alert makes way for the question, and comes back.
  follow({R"(server say {"template":"showMessage","message":"Good luck"})",
          "wait text \"Good luck\""});
  EXPECT_FALSE(mayClose());
  follow({"wait text \"Leaving now\"", "tap phrase Alert_Cancel", "wait text \"Good luck\""});
  EXPECT_FALSE(mayClose());
  follow({"wait text \"Leaving now\"", "pass 1", "tap text OK", "wait exit"});
}

TEST_F(FlowTest, AnotherAccountGetsNoDialogsOfTheFirst) {
  server.faults().add(
      R"(lobby:enterLobby=1*with:{"result":{"showWindows":[{"name":"RADIQUEL_SPIN"}]}})");
  follow(toTable + QStringList{"wait notification gameStart within 60"} + leave);
  follow({"wait text \"An ad\""});
  closeDialogs();
  common::Session& session = *common::IMVCActor::session();
  // The wheel's dialog came with the answer to enterLobby for the first account and has been
  // waiting behind the ad. Changing the user must discard it.
  session.setUserId("2002");
  session.changePlace();
  follow({"pass 5", "gone id wof_spin"});
}

TEST_F(FlowTest, NoAdCoversWhyATableWasLeft) {
  // The unanswered leaveRoom ends in a message about the connection. An ad at this moment would
  // hide the reason why the player is no longer at the table.
  follow(toTable + QStringList{"wait notification gameStart within 60",
                               "server faults room:leaveRoom=1*silence", "tap id game_exit",
                               "wait phrase gametable_socketDisconnected", "pass 1"});
  EXPECT_THAT(phone.ads->shown, ElementsAre());
}

TEST_F(FlowTest, NoAdCoversTheShop) {
  // The kick finds the shop open. Waiting for menuCubesLoaded makes sure that the lobby has loaded
  // before the test looks for an ad, which would otherwise be too early to prove anything.
  follow(toTable + QStringList{"wait notification gameStart within 60", "tap id header_getChips",
                               R"(server say {"template":"kicked","message":""})",
                               "wait notification menuCubesLoaded", "wait text Shop"});
  EXPECT_THAT(phone.ads->shown, ElementsAre());
}

TEST_F(FlowTest, AFinishedGameHidesControlsAndQuestions) {
  // The question about leaving makes no sense once the scores are in, so it has to close
  // unanswered, and the sort button goes with it.
  follow(toTable + QStringList{"wait notification gameStart within 60", "tap id game_exit",
                               "wait text \"Leaving now\"",
                               R"(server say {"template":"scores","scores":[]})",
                               "gone text \"Leaving now\"", "gone id game_sort"});
}

// The second tap must not press what the first one has brought under the finger.
TEST_F(FlowTest, ADoubleTapPressesOnlyOneButton) {
  using driver::Name;
  // The steps in before lead to the button, where is tapped twice, and after returns to a free
  // lobby for the next case, since the cases share one game.
  struct Case {
    int chips;
    QStringList before;
    Name where;
    QStringList after;
  };
  const auto id = [](const char* words) { return Name{.kind = Name::Kind::Id, .words = words}; };
  const auto text = [](const char* words) {
    return Name{.kind = Name::Kind::Text, .words = words};
  };
  // Makes the step that opens a dialog by name. The parameters are inserted as they are, so they
  // must be valid JSON.
  const auto window = [](const char* name, const char* params) {
    return QString(R"(send parsePopupsQueue to Main [{"name":"%1","params":%2}])")
        .arg(name, params);
  };
  const QString tables = toTable[0];
  constexpr int kRich = 50'000;
  const QStringList play = toTable + QStringList{"wait notification gameStart"};
  const Case cases[] = {
      // A table's card. The alert that it opens has its buy button at the same place.
      {0, {tables}, {.point = {430, 480}}, {"tap phrase Alert_Cancel", "press back"}},
      {kRich, {tables}, id("table3"), {"press back"}},
      {kRich, {}, text("Tables"), {"press back"}},
      {kRich, {"tap id settings_button"}, id("settings_close"), {}},
      {kRich, {"link chips", "wait text Claim"}, text("Claim"), {}},
      {kRich, {"link nonsense", "wait text OK"}, text("OK"), {}},
      {kRich, {window("UNLOCKED_BOOST", R"({"boostId":"XPmultiplier"})")}, text("Got it!"), {}},
      {kRich,
       {window("DAILY_BONUS", R"({"bonusReward":{"chips":300},"level":3})"), "pass 5"},
       text("Collect"),
       {}},
      // Leaving at once, without an ad or a question.
      {kRich,
       QStringList{"ads none"} + play + leave +
           QStringList{
               "pass 3",
               R"(server faults room:leaveRoom=raw:{"template":"leaveRoom","success":true})"} +
           toTable + QStringList{"wait id game_exit"},
       id("game_exit"),
       {"server faults"}},
      {kRich, play + QStringList{"tap id game_exit"}, text("OK"), {}}};
  for (const Case& each : cases) {
    SCOPED_TRACE(each.where.describe().toStdString());
    account().chips = each.chips;
    account().coins = 100;
    // The balance has been changed on the server alone. The card of a table reacts differently to
    // 0 and to 50'000 chips, so the client must know the new amount before the first tap.
    follow({"send reloadMenuTiles to Main", "wait notification menuCubesLoaded"});
    follow(each.before + QStringList{"pass 1"});
    driver->tap(each.where);
    driver->letPass(0.2);
    // Taps wherever the pointer was left, 0.2 seconds later. The button is not looked up again, so
    // the tap hits whatever has appeared there meanwhile.
    driver->tap({.point = run->stage().pointer()});
    follow({"pass 3"});
    // These are the ways in which a stray second tap would show: a seat at a table, a video with a
    // reward, or a purchase.
    EXPECT_FALSE(common::IMVCActor::session()->playing);
    EXPECT_FALSE(phone.ads->shown.contains("a video with a reward"));
    EXPECT_TRUE(phone.store->payments.isEmpty());
    // Opening and closing the settings shows that the lobby reacts to taps again.
    follow(each.after + QStringList{"tap id settings_button", "tap id settings_close"});
  }
}

}  // namespace der2::test
