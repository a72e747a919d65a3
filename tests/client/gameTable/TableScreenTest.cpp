/*
 * Runs the whole game table screen, first against messages that the tests write themselves and
 * then against a room of the local server. In TableScreen, enter opens a table, hear passes JSON
 * to its connector as if the room had sent it, and the checks read the proxy, the seats and the
 * display objects. The connector exists only after enter, so hear must come later. Time moves only
 * through run.step, and many checks sit just before and just after the moment when an animation or
 * timer should end. PlayedScreen builds the same view but gets its rooms from the server and plays
 * by clicking buttons.
 */
#include "client/assets/EmbeddedAssets.h"
#include "client/core/OptionsProxy.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/main/view/profile/ProfileMediator.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "devlibs/devlib/actions/SimpleActions.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Json.h"
#include "tests/client/OnlineRun.h"
#include "tests/client/main/MainRun.h"

namespace der2::test {
namespace {

using gameTable::Cards;
using gameTable::GameRoomVO;
using gameTable::GameTableProxy;
using gameTable::PlayerStateView;

// Searches depth first and tests a child before its contents, so the first match in drawing order
// wins. Visibility is not looked at: a hidden object is found too. The result is null if the id
// does not occur.
Ref<platform::DisplayObject> find(const platform::Container& place, const QString& id) {
  for (int i = 0; i < place.childCount(); ++i) {
    const Ref<platform::DisplayObject> child = place.childAt(i);
    if (child->id() == id) return child;
    const auto* inner = platform::as<platform::Container>(child.get());
    if (const auto found = inner ? find(*inner, id) : nullptr) return found;
  }
  return nullptr;
}

// The event goes straight to the object, whatever its position or visibility, so this does not
// prove that a player could tap it. If the id is not found, the assertion ends only this function
// and the test goes on.
void click(const QString& id) {
  const auto object = find(platform::Runtime::current().stage(), id);
  ASSERT_TRUE(object) << id.toStdString();
  object->dispatchEvent("click");
}

// The assets join the stage, where click can find their buttons by id. Registering the view with
// home lets it receive the notifications that the tests send there.
Ref<gameTable::GameTableView> addScreen(platform::Facade& home) {
  const auto assets = make<gameTable::GameTableAssets>();
  platform::Runtime::current().stage().addChild(assets);
  const auto screen = make<gameTable::GameTableView>(assets);
  home.registerMediator(screen);
  return screen;
}

// The table's screen without a server. The table gets its messages from the test.
class TableScreen : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    core->registerProxy(make<core::OptionsProxy>());
    main->registerMediator(alerts);
    session->setUserId("1001");
    session->player = make<common::PlayerVO>(Value::object({{"id", "1001"}, {"coins", 100}}));
    session->sessionStorage()->setProperty("grs_manual", "true");
    // The tests judge the screen by whether this queue moves, so nothing but the table may hold
    // it.
    session->unlockStartupWindowsActionsQueue();
    home->setRouter(core->router());
    table = make<GameTableProxy>(&stage);
    home->registerProxy(table);
    home->registerProxy(make<main::WalletProxy>());
    screen = addScreen(*home);
  }

  // May be called again in the same test to go on to another table, and the screen must then start
  // afresh.
  void enter() {
    home->sendNotification("showGameTable", make<GameRoomVO>("127.0.0.1"));
    run.step(100);
  }
  // Skips the network and enters at the connector, so the message has been handled by the time
  // this returns, apart from animations.
  void hear(const char* message) {
    table->gameServerConnector()->incommingMessage(platform::json::parse(QString(message)));
  }
  // Seats the player and one opponent, b1, and deals three cards. No turn has been given yet.
  void beginGame() {
    enter();
    hear(R"({"template":"players","total":2,"players":[{"id":"1001"},{"id":"b1"}]})");
    hear(R"({"template":"gameStart"})");
    hear(R"({"template":"cards","cards":["c3","s3","d4"]})");
  }
  // Whether the queue of dialogs goes on.
  bool dialogsMove() {
    // The flag is shared because a blocked action stays in the queue and may run long after this
    // function has returned.
    const auto moved = std::make_shared<bool>(false);
    session->popupsQueue()->pushAction(make<devlib::actions::CallFunctionAction>(
        callback([moved] { *moved = true; }), QList<Value>(), 0, 0, 0, 0));
    return *moved;
  }
  // The player's own seat is the first in the list, which is what makes the unchecked cast valid.
  PlayerStateView& own() const { return static_cast<PlayerStateView&>(*screen->players().first()); }

  const Ref<platform::Facade> home = platform::Facade::getInstance("GameTable/GameTable0");
  const Ref<Alerts> alerts = make<Alerts>();
  Ref<GameTableProxy> table;
  Ref<gameTable::GameTableView> screen;
};

TEST_F(TableScreen, EveryWayOfLeavingCleansUp) {
  // All ways are tried one after another on the same screen, so anything one of them leaves behind
  // would disturb the next.
  const auto tapExit = [] { click("game_exit"); };
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"exit button",
       [&] {
         tapExit();
         hear(R"({"template":"leaveRoom","success":true})");
       }},
      {"a price that is accepted",
       [&] {
         tapExit();
         hear(R"({"template":"leaveRoom","success":false,"chipsCredit":30,"errors":[]})");
         // The room has refused and named a price of 30 chips. Accepting it sends the request
         // again, and only the next message lets the player go.
         alerts->shown.last()->answer(common::AlertFeedVO::OK);
         hear(R"({"template":"leaveRoom","success":true,"chipsCredit":30})");
       }},
      {"back key while it connects", [] { setting::BackKey::press(); }},
      {"kicked", [&] { hear(R"({"template":"kicked"})"); }},
      {"lost connection",
       [&] {
         table->gameServerConnector()->close();
         run.step(100);
         alerts->shown.last()->answer(common::AlertFeedVO::OK);
       }},
      {"tutorial", [&] { main->routeNotification("hideGameTable"); }}};
  int exits = 0;
  // Stands in for the handler below the table. It is reached only if the table no longer claims
  // the key, so a rise in exits proves the release.
  setting::BackKey::take(setting::BackKey::EXIT, callback([&] { ++exits; }));
  for (const auto& [way, leave] : ways) {
    SCOPED_TRACE(way);
    enter();
    // Closing the connector first puts the screen in the state of not being connected, which this
    // way of leaving needs.
    if (QString(way).contains("back key")) table->gameServerConnector()->close();
    hear(R"({"template":"gameStart"})");
    hear(R"({"template":"playerWins"})");
    EXPECT_FALSE(dialogsMove()) << "dialogs wait until the winner was shown";
    // The flag is set only around this one notification, so that just this start is held back.
    // Leaving must forget it, or startHoldenGame below would open a connector again.
    session->sessionStorage()->setProperty("hold_game_start", "true");
    home->sendNotification("gameTableStart", make<GameRoomVO>("127.0.0.1"));
    session->sessionStorage()->setProperty("hold_game_start", "");
    leave();
    home->sendNotification("gameTableStop");
    EXPECT_TRUE(dialogsMove());
    const int before = exits;
    setting::BackKey::press();
    EXPECT_EQ(exits, before + 1) << "the table gives up the back key";
    EXPECT_FALSE(own().playerState());
    home->sendNotification("startHoldenGame");
    EXPECT_FALSE(table->gameServerConnector()) << "a game that was held back is dropped";
  }
}

TEST_F(TableScreen, ACombinationButtonCyclesThroughItsSets) {
  beginGame();
  hear(R"({"template":"definitions","combinations":[{"id":"single","name":"Single card"},
      {"id":"pair","name":"Pair"}]})");
  // Two sets for one kind and one for the other, so that both stepping through a kind and changing
  // kinds can be seen.
  hear(R"({"template":"turn","turn":1,"player":"1001","duration":15,
      "combinations":{"single":[["c3"],["s3"]],"pair":[["c3","s3"]]}})");
  const auto pick = [this](const char* kind) {
    // The button's id is built from the id of the kind. The answer is what lies selected in the
    // hand after the click, or an empty text if nothing does.
    click(QString("game_combination_") + kind);
    return gameTable::idsOf(own().hand().selectedHandCards()).join(u' ');
  };
  const auto canPlay = [this] { return own().getPlayerState()->playButtonEnabled; };
  EXPECT_FALSE(canPlay());
  EXPECT_EQ(pick("single"), "c3");
  EXPECT_TRUE(canPlay());
  EXPECT_EQ(pick("single"), "s3");
  // After the last set, one more click selects nothing and so disables Play. The click after that
  // begins again with c3.
  EXPECT_EQ(pick("single"), "");
  EXPECT_FALSE(canPlay());
  EXPECT_EQ(pick("single"), "c3");
  EXPECT_EQ(pick("pair"), "c3 s3");
  EXPECT_EQ(pick("single"), "c3") << "another kind begins with its first set";
  // Clearing the hand must also reset the cycle. Otherwise this click would go on from c3 to s3.
  own().hand().deselectAll();
  EXPECT_EQ(pick("single"), "c3");

  // Cards are still selected here, so it is this flag alone that turns the button off.
  own().playerState()->canPlay = false;
  EXPECT_FALSE(canPlay());
}

TEST_F(TableScreen, ControlsAreHiddenBetweenGames) {
  const auto& seat = *as<gameTable::GameTableAssets>(screen->view())->player;
  const auto canSort = [&] { return seat.actionSort->visible(); };
  // The pass button can be out of use in two ways, invisible or faded to nothing, and both count
  // as hidden.
  const auto canPass = [&] { return seat.actionPass->visible() && seat.actionPass->alpha() > 0; };
  beginGame();
  hear(R"({"template":"turn","turn":1,"player":"1001","duration":15})");
  EXPECT_TRUE(canSort() && canPass());
  click("game_exit");
  hear(R"({"template":"leaveRoom","success":false,"chipsCredit":30,"errors":[]})");
  // The scores arrive before the question about the price is answered. Cancelling it must not
  // bring back the controls of a game that is over.
  hear(R"({"template":"scores","scores":[{"player":"b1","scores":3,"place":1}]})");
  alerts->shown.last()->answer(common::AlertFeedVO::CANCEL);
  EXPECT_FALSE(canSort()) << "the game ended while the question was open";
  EXPECT_EQ(table->players()[1]->status(), gameTable::PlayerState::WINNER);

  hear(R"({"template":"phaseEnd","phase":"score"})");
  EXPECT_EQ(table->players()[1]->status(), gameTable::PlayerState::IDLE);
  hear(R"({"template":"gameStart"})");
  EXPECT_TRUE(canSort());
  EXPECT_FALSE(canPass()) << "it is nobody's turn yet";
  table->setMoveToHigherStakeTableOnGameEnd(true);
  hear(R"({"template":"kicked"})");
  EXPECT_FALSE(canSort()) << "the player is on his way to the higher table";
  // Entering the next table is not enough to show the controls; they wait for its gameStart.
  enter();
  EXPECT_FALSE(canSort());
}

TEST_F(TableScreen, LeavingAFinishedGameShowsNoPrice) {
  beginGame();
  click("game_exit");
  hear(R"({"template":"scores","scores":[{"player":"b1","scores":3,"place":1}]})");
  const char* refused = R"({"template":"leaveRoom","success":false,"chipsCredit":30,"errors":[]})";
  // The request to leave was made during the game, but this refusal arrives after the scores. The
  // game is over by then, so no price may be asked.
  hear(refused);
  EXPECT_TRUE(alerts->shown.isEmpty());
  hear(refused);
  EXPECT_EQ(alerts->shown.size(), 1) << "this answers a second request to leave";
}

TEST_F(TableScreen, WinningsAreCountedWhenTheChipsArrive) {
  enter();
  session->player->chips = 1000;
  hear(R"({"template":"players","players":[{"id":"1001","chips":1000},{"id":"b1","chips":700}]})");
  hear(R"({"template":"gameStart"})");
  // The player's own sum comes first, then that of b1.
  const auto sums = [this] {
    return std::pair(own().playerState()->player()->chips, table->players()[1]->player()->chips);
  };
  using Sums = std::pair<std::int64_t, std::int64_t>;
  hear(R"({"template":"onPlayerChipsChange","newValue":1500})");
  EXPECT_EQ(sums(), Sums(1500, 700)) << "chips bought at the table show at once";
  hear(R"({"template":"playerWins","player":"1001"})");
  hear(R"({"template":"scores","scores":[{"player":"1001","chips":60,"place":1},
      {"player":"b1","chips":-60,"place":2}]})");
  // The new total of 1760 holds the 60 won and 200 more. The screen must not jump to it: it shows
  // 1500 while the chips move, then 1560, and then 1760.
  hear(R"({"template":"onPlayerChipsChange","newValue":1760})");
  run.step(1500);
  // The loser's sum falls as soon as the chips leave, 700 - 60 = 640, while the winner's waits for
  // them to arrive.
  EXPECT_EQ(sums(), Sums(1500, 640)) << "the won chips are still moving";
  run.step(1200);
  EXPECT_EQ(sums(), Sums(1560, 640));
  run.step(2000);
  EXPECT_EQ(sums(), Sums(1760, 640)) << "the chips for a new level come last";

  hear(R"({"template":"phaseEnd","phase":"score"})");
  hear(R"({"template":"gameStart"})");
  hear(R"({"template":"scores","scores":[{"player":"b1","chips":40,"place":1},
      {"player":"1001","chips":-40,"place":2}]})");
  // These sums already contain the result: 1760 - 40 = 1720 and 640 + 40 = 680. The animation that
  // is still running must not add or take the 40 a second time.
  hear(R"({"template":"players","players":[{"id":"1001","chips":1720},{"id":"b1","chips":680}]})");
  run.step(3500);
  EXPECT_EQ(sums(), Sums(1720, 680)) << "the room may tell the new sums at once";
}

TEST_F(TableScreen, ABoostIsUnlockedOnlyInItsGame) {
  beginGame();
  hear(R"({"template":"boosts","boosts":[{"id":"Show2Spade","locked":true,"unlockCoins":60,
      "coins":5,"active":true}]})");
  const Ref<gameTable::Boost> boost = table->gamePhase().boosts().first();
  // Sends the event that the list would send for a tap, and returns the question it raises.
  const auto pick = [&] {
    own().boostsList().dispatchEvent(make<gameTable::BoostsListEvent>(boost));
    return alerts->shown.last();
  };
  // This first question is left open while two more are asked, so that it can be answered after
  // the game has ended.
  const auto late = pick();
  pick()->answer(common::AlertFeedVO::CANCEL);
  EXPECT_TRUE(boost->locked);
  pick()->answer(common::AlertFeedVO::OK);
  EXPECT_FALSE(boost->locked);
  // The price of 60 is taken from the 100 coins once, although three questions were asked.
  EXPECT_EQ(session->player->coins, 40);

  EXPECT_TRUE(late->isTrue());
  // The scores end the game in which the question was asked, and from then on it no longer holds.
  // Answering OK must then take nothing from the 100 coins.
  hear(R"({"template":"scores","scores":[]})");
  EXPECT_FALSE(late->isTrue()) << "a new level may have opened the boost";
  session->player->coins = 100;
  late->answer(common::AlertFeedVO::OK);
  EXPECT_EQ(session->player->coins, 100) << "a late answer costs nothing";
}

TEST_F(TableScreen, TheResultAnimationEndsForEveryOutcome) {
  // The seconds tell how long the result keeps the dialogs waiting, and the two piles are the
  // chips left at the end. A pile starts with ten, gives no more than it has and no more than was
  // lost: a loss of 3 leaves 7, a loss of 600 leaves 0. The winner's pile grows only by chips that
  // another player gave, so winning 600 against a loss of 4 gives 14.
  const struct {
    const char* name;
    int own;
    int other;
    double seconds;
    int ownPile;
    int otherPile;
  } cases[] = {{"a few chips change hands", -3, 3, 4, 7, 13},
               {"many chips change hands", 600, -600, 4, 20, 0},
               {"more is won than lost", 600, -4, 4, 14, 6},
               {"nobody lost", 5, 0, 1.7, 10, 10},
               {"nobody won", -5, 0, 3.2, 5, 10},
               {"a game without chips", 0, 0, 1.7, 10, 10}};
  // Inside the loop, own is the number from the table above and hides the method of the same name.
  for (const auto& [name, own, other, seconds, ownPile, otherPile] : cases) {
    SCOPED_TRACE(name);
    // Entering anew sets the piles back to ten, so the cases do not build on each other.
    beginGame();
    hear(R"({"template":"playerWins"})");
    hear(QString(R"({"template":"scores","scores":[{"player":"1001","chips":%1,"place":1},
        {"player":"b1","chips":%2,"place":2}]})")
             .arg(own)
             .arg(other)
             .toUtf8()
             .constData());
    // Set by an action that waits in the queue behind the result. For 4 seconds it must still be
    // waiting at 3800 ms and have run by 4200 ms.
    bool free = false;
    session->popupsQueue()->pushAction(make<devlib::actions::CallFunctionAction>(
        callback([&] { free = true; }), QList<Value>(), 0, 0, 0, 0));
    run.step(1000 * seconds - 200);
    EXPECT_FALSE(free);
    run.step(400);
    EXPECT_TRUE(free);
    const auto pile = [this](int seat) {
      return screen->players()[seat]->chips().view().pile->childCount();
    };
    EXPECT_EQ(pile(0), ownPile);
    EXPECT_EQ(pile(1), otherPile);
  }
}

TEST_F(TableScreen, TheWinnerGetsAllChipsAndAMedal) {
  enter();
  hear(R"({"template":"players","players":[{"id":"1001"},{"id":"b1"},{"id":"b2"},{"id":"b3"}]})");
  hear(R"({"template":"gameStart"})");
  hear(R"({"template":"scores","scores":[{"player":"1001","chips":90,"place":1},
      {"player":"b1","chips":-30},{"player":"b2","chips":-30},{"player":"b3","chips":-30}]})");
  const auto& assets = *as<gameTable::GameTableAssets>(screen->view());
  // A medal that is on show has exactly one child, and its light is filled; a medal that was
  // cleared has no children.
  const auto shines = [](const gameTable::PlaceAssets& medal) {
    return medal.childCount() == 1 && medal.light->childCount() > 0;
  };
  run.step(1200);
  // Three losers give a full pile of ten each, though each lost 30 chips. The flying chips are
  // therefore 30, not 90.
  EXPECT_EQ(assets.resultAnimation->childCount(), 30);
  run.step(1500);
  EXPECT_EQ(assets.resultAnimation->childCount(), 0);
  EXPECT_TRUE(shines(*assets.player->place));
  EXPECT_FALSE(shines(*assets.opponent0->place));
  run.step(1500);
  EXPECT_EQ(assets.player->place->childCount(), 0);
  // Removing the medal fades it. If the holder kept the alpha of 0, a medal put there later could
  // not be seen.
  EXPECT_EQ(assets.player->place->alpha(), 1) << "the next medal must be visible";
}

TEST_F(TableScreen, AResultIsClearedAtTheNextTable) {
  const auto& seat = *as<gameTable::GameTableAssets>(screen->view())->player;
  // Any one of the three traces of a result is enough: the medal, the action text or the change in
  // chips.
  const auto shows = [&] {
    return seat.place->childCount() > 0 || seat.action->visible() || seat.chips->change->visible();
  };
  beginGame();
  hear(R"({"template":"scores","scores":[{"player":"1001","chips":9,"place":1}]})");
  // Stops in the middle of the result, so that the next table has to break off a running animation
  // and not just clear a finished one.
  run.step(200);
  EXPECT_TRUE(shows());
  enter();
  EXPECT_FALSE(shows());
}

TEST_F(TableScreen, SeatsShowNamesAndChatAsPlainText) {
  beginGame();
  // The names test three dangers: text that looks like markup, a name too wide for its seat, and a
  // right-to-left name that begins with a direction override.
  hear(R"({"template":"players","players":[{"id":"1001"},{"id":"b1","nick":"Bo <b>1"},
      {"id":"b2","nick":"Maria Magdalena of the Seven Seas"},{"id":"b3","nick":"\u202Eדנה"}]})");
  hear(R"({"template":"chatroom","player":"b1","message":"5 < 6 & 7 > 6"})");
  home->sendNotification("playersUpdate");
  const auto& assets = *as<gameTable::GameTableAssets>(screen->view());
  // The words are the second child of the bubble.
  const auto words = [](const gameTable::ChatMessageAssets& bubble) {
    return as<platform::TextField>(bubble.childAt(1))->text();
  };
  EXPECT_EQ(assets.opponent0->nickF->text(), "Bo <b>1");
  EXPECT_TRUE(assets.opponent1->nickF->text().endsWith("..."));
  EXPECT_LE(assets.opponent1->nickF->width(), 130);
  EXPECT_EQ(words(*assets.opponent0->chatMessage), "5 < 6 & 7 > 6");
  EXPECT_EQ(assets.chat->input->textF->text().trimmed(), "Bo <b>1: 5 < 6 & 7 > 6");
  hear(R"({"template":"chatroom","player":"b3","message":"5 chips!"})");
  // The name stands between isolate marks, without the override. This keeps its direction from
  // turning round the colon and the message that follow.
  EXPECT_TRUE(assets.chat->input->textF->text().trimmed().endsWith("\u2068דנה\u2069: 5 chips!"));
  hear(R"({"template":"chatroom","player":"b1","message":"דנה www.a.b"})");
  EXPECT_TRUE(assets.chat->input->textF->htmlText().contains("\"http://www.a.b\""));
  // These words just fit their line.
  hear(R"({"template":"chatroom","player":"b3","message":"גצזקב גט סזגעגרפג צ שחב"})");
  EXPECT_TRUE(assets.chat->input->textF->lines().last().text.contains("שחב"));

  hear(R"({"template":"chatroom","player":"b1",
      "message":"A line that is much too long to be shown in a bubble of three lines, whatever it is"})");
  // The bubble cuts a long message and ends it with three dots.
  EXPECT_TRUE(words(*assets.opponent0->chatMessage).endsWith("..."));
  // A click puts the bubble away, but only for this message: the next one from the same player
  // shows it again.
  assets.opponent0->chatMessage->dispatchEvent("click");
  EXPECT_FALSE(assets.opponent0->chatMessage->visible());

  hear(R"({"template":"chatroom","player":"b1","message":"Mine!"})");
  EXPECT_TRUE(assets.opponent0->chatMessage->visible());
  hear(R"({"template":"scores","scores":[{"player":"b1","scores":3,"place":1}]})");
  EXPECT_FALSE(assets.opponent0->chatMessage->visible()) << "the bubble makes room for the result";
}

TEST_F(TableScreen, TheMouseShowsAHandOverWhatCanBeTapped) {
  beginGame();
  // Three players leave the last of the three opponent seats empty, and b2 is a bot. This gives
  // one seat of each sort to compare.
  hear(R"({"template":"players","players":[{"id":"1001"},{"id":"b1"},{"id":"b2","bot":true}]})");
  home->sendNotification("playersUpdate");
  hear(R"({"template":"chatroom","player":"b1","message":"Hi"})");
  hear(R"({"template":"boosts","boosts":[{"id":"Show2Spade","active":true},
      {"id":"CardExplosion","active":false}]})");
  // Moves the pointer for real, so the answer depends on what the stage finds at the centre of the
  // object, not on a property of the object alone.
  const auto hasHand = [this](const platform::DisplayObject& object) {
    stage.pointerMove(object.getBounds(&stage).center());
    return stage.isOverButton();
  };
  const auto& all = *as<gameTable::GameTableAssets>(screen->view());
  EXPECT_TRUE(hasHand(*all.leaveTable));
  EXPECT_TRUE(hasHand(*all.opponent0->chatMessage));
  EXPECT_TRUE(hasHand(*all.opponent0->avatar));
  EXPECT_FALSE(hasHand(*all.opponent1->avatar)) << "a bot has no profile";
  EXPECT_FALSE(hasHand(*all.opponent2->avatar)) << "the seat is empty";
  EXPECT_TRUE(hasHand(*all.player->boosts->items[0]));
  EXPECT_FALSE(hasHand(*all.player->boosts->items[1]));
}

TEST_F(TableScreen, AProfileShowsTheFaceOfItsPlayer) {
  const auto dialog = make<main::view::profile::ProfileDialogAssets>();
  main->registerMediator(make<main::view::profile::ProfileMediator>(dialog));
  main->registerCommand<main::view::profile::ShowProfileCommand>("showProfile");
  // Compares the picture in the dialog with the guest image of the given number, taken from the
  // same atlas that holds the small faces.
  const auto shows = [&](const QString& number) {
    const auto face = kit::guiModule::textures::AssetsManager::getImg(
        "guestImage/x50/neutral" + number, assets::EmbeddedAssets::MAIN_SCREEN_ATLAS);
    return dialog->avatarContainer->avatarBg->pixels() == face->pixels();
  };
  beginGame();
  hear(R"({"template":"players","players":[{"id":"1001"},{"id":"b1"},{"id":"b2"},{"id":"b3"}]})");
  home->sendNotification("playersUpdate");
  const auto& seats = *as<gameTable::GameTableAssets>(screen->view());
  // One dialog serves the three seats in turn, so a face left over from the player before would
  // fail here.
  for (const auto& seat : {seats.opponent0, seats.opponent1, seats.opponent2}) {
    seat->avatar->dispatchEvent("click");
    EXPECT_TRUE(shows(seat->avatar->guestImageNum));
  }
  // For the player himself the number comes from the settings, as he is not opened from a seat.
  main->sendNotification("showProfile", session->player);
  EXPECT_TRUE(shows(setting::GameSettings::avatarCurrentUserImageNum()));
}

TEST_F(TableScreen, HelpReopenedWhileClosingStaysOpen) {
  enter();
  const auto& help = *as<gameTable::GameTableAssets>(screen->view())->help;
  // The same button opens and closes the help, so its effect depends on the state at that moment.
  // The name hides the fixture's own tap within this test.
  const auto tap = [&] { help.closeButton->dispatchEvent("click"); };
  tap();
  run.step(100);
  click("help_next");
  EXPECT_EQ(help.page(), 2);
  tap();
  run.step(100);
  platform::Stage& stage = platform::Runtime::current().stage();
  const QPointF onPrevious = help.prevButton->getBounds(&stage).center();
  // Goes through the stage because click would reach the button even on a page that takes no taps.
  stage.pointerDown(onPrevious);
  stage.pointerUp(onPrevious);
  EXPECT_EQ(help.page(), 2) << "a page that fades out takes no taps";
  // Reopens the help 100 ms into its fading. The fade must be dropped, or it would hide the page
  // later; after a full second the help is opaque and back on page 1.
  tap();
  run.step(1000);
  EXPECT_TRUE(help.container->visible());
  EXPECT_EQ(help.container->alpha(), 1);
  EXPECT_EQ(help.page(), 1);
  setting::BackKey::press();
  run.step(1000);
  EXPECT_FALSE(help.container->visible());
  EXPECT_TRUE(table->gameServerConnector()) << "the back key must not leave the table";
}

TEST_F(TableScreen, TheRulesCloseWhileThereIsTimeToPlay) {
  beginGame();
  const auto& help = *as<gameTable::GameTableAssets>(screen->view())->help;
  const auto isOpen = [&] { return help.container->visible(); };
  help.closeButton->dispatchEvent("click");
  // Without a combination there is nothing to play, so the help may stay open almost to the end of
  // the 15 seconds.
  hear(R"({"template":"turn","turn":1,"player":"1001","duration":15,"combinations":{}})");
  run.step(14'000);
  EXPECT_TRUE(isOpen()) << "the rules stay open if the player can only pass";
  hear(R"({"template":"turn","turn":2,"player":"1001","duration":15,
      "combinations":{"single":[["c3"]]}})");
  // With a set to play, the help is still open at 9.5 seconds and closed at 10.5. That leaves the
  // player the last third of his turn.
  run.step(9500);
  EXPECT_TRUE(isOpen());
  run.step(1000);
  EXPECT_FALSE(isOpen());
  help.closeButton->dispatchEvent("click");
  // This is 12.5 seconds into the same turn. The automatic closing has been used up and must not
  // act again.
  run.step(2000);
  EXPECT_TRUE(isOpen()) << "the rules stay open if the player opens them again";
}

TEST_F(TableScreen, ChatKeepsThirtyLinesAndItsScrollPosition) {
  beginGame();
  click("chat_button");
  auto& log = *as<gameTable::GameTableAssets>(screen->view())->chat->input->textF;
  const auto say = [&](int line) {
    hear(QString(R"({"template":"chatroom","player":"b1","message":"line %1."})")
             .arg(line)
             .toUtf8()
             .constData());
  };
  // One line more than the log keeps, so exactly the first is dropped. The log follows the newest
  // line as long as the player has not scrolled.
  for (int line = 1; line <= 31; ++line) say(line);
  EXPECT_FALSE(log.text().contains("line 1."));
  EXPECT_TRUE(log.text().contains("line 2."));
  EXPECT_EQ(log.scrollV(), log.maxScrollV());
  // The next message pushes out one line at the top. The text at position 3 thereby moves to 2,
  // and the scroll position has to move with it.
  log.setScrollV(3);
  say(32);
  EXPECT_EQ(log.scrollV(), 2) << "the first line has gone, and the player still reads the same one";
}

TEST(MessageComposer, RecallsSentMessagesAndRejectsRepeats) {
  gameTable::MessageComposer composer;
  // The third message equals the first, but it is accepted because another came between: only the
  // message just before counts as a repeat.
  for (const char* line : {"a b", "c", "a b"}) EXPECT_TRUE(composer.compose(line));
  // Spaces are ignored in the comparison, so this repeats "a b". A rejected message is not kept
  // either, as the recall below shows.
  EXPECT_FALSE(composer.compose("ab"));
  EXPECT_EQ(composer.prevOutgoing(), "a b");
  EXPECT_EQ(composer.prevOutgoing(), "c");
  EXPECT_EQ(composer.nextOutgoing(), "a b");
  // Going forward past the newest message gives an empty line to write in.
  EXPECT_EQ(composer.nextOutgoing(), "");
}

// The same screen with a room of the local server.
class PlayedScreen : public OnlineRun {
 protected:
  void SetUp() override {
    ASSERT_TRUE(startKit(run));
    assets::EmbeddedAssets::init();
    core->registerProxy(make<core::OptionsProxy>());
    home->setRouter(router);
    home->registerProxy(table);
    // Takes the wallet that main already has, so that both facades work on the same one.
    home->registerProxy(main->retrieveProxy(main::WalletProxy::NAME));
    screen = addScreen(*home);
  }

  // The server chooses the room and its answer is passed on as the screen expects it. The clock is
  // not stepped afterwards, so a caller sees the screen before the room has spoken.
  void enter(int tableId) {
    const Value wish = Value::object({{"cubeId", "2"}, {"tableId", tableId}});
    home->sendNotification("showGameTable", GameRoomVO::fromObject(ask("enterCube", wish)));
  }
  // Taps as a beginner does: the first kind of hand on offer and Play, or else Pass.
  void act() {
    // Called again and again while the game runs, so it leaves at once if the player has no seat,
    // if it is not his turn, or if he has already acted in this turn.
    const Ref<gameTable::PlayerState> own = table->getPlayer(table->playerId());
    if (!own || own->status() != gameTable::PlayerState::WAITING || acted_ == table->turn()) return;
    acted_ = table->turn();
    const auto& kinds = table->gamePhase().combinations();
    if (kinds.isEmpty()) return click("pass_button");
    // The ids of the buttons are in lower case, whatever the case of the kind's id.
    click("game_combination_" + kinds.first()->id.toLower());
    click("game_play");
  }

  const Ref<platform::Facade> home = platform::Facade::getInstance("GameTable/GameTable0");
  const Ref<GameTableProxy> table = make<GameTableProxy>(&stage);
  Ref<gameTable::GameTableView> screen;

 private:
  // The last turn that was answered. Without it, the same turn would be clicked again while the
  // room's reply is on its way.
  int acted_ = 0;
};

TEST_F(PlayedScreen, EachTableHasItsOwnClothBeforeTheRoomAnswers) {
  localserver::Account& account = *server.world().accounts.byId(session->userId());
  account.chips = 1'000'000;
  account.experience = 100'000;
  const auto* assets = platform::as<gameTable::GameTableAssets>(stage.childAt(0).get());
  QSet<std::uint32_t> cloths;
  for (int id = 1; id <= 6; ++id) {
    enter(id);
    const platform::Container& background = *assets->background;
    // The cloth is the topmost child of the background, above anything left from the table before.
    const auto top = background.childAt(background.childCount() - 1);
    const auto picture = platform::as<platform::Bitmap>(top)->pixels();
    cloths += picture->pixel(picture->width() / 4, picture->height() / 2);
  }
  // The set drops equal colours, so two tables with the same cloth at this point would leave fewer
  // than six.
  EXPECT_EQ(cloths.size(), 6);
}

TEST_F(PlayedScreen, PlaysGameAfterGame) {
  localserver::Account& account = *server.world().accounts.byId(session->userId());
  account.chips = 1'000'000;
  enter(1);
  for (int game = 1; game <= 5; ++game) {
    SCOPED_TRACE(game);
    const auto next = [&] {
      act();
      // The first gameStart belongs to game 1, so that game is over when a second one has been
      // counted.
      return count("GameTable.gameStart") > game;
    };
    ASSERT_TRUE(run.stepUntil(next, 300'000));
    EXPECT_EQ(count("GameTable.actionErrors"), 0);
    // The client's sum must match the server's account after each game, so a chip lost or counted
    // twice shows in the game where it happened.
    EXPECT_EQ(session->player->chips, account.chips);
  }
  // By now a sixth game has started, but only the five finished ones count.
  EXPECT_EQ(account.games, 5);
}

}  // namespace
}  // namespace der2::test
