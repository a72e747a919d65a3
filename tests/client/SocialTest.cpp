/*
 * Plays the game with a simulated social network and checks logins, connecting a guest, the inbox,
 * gifts, invitations and posts. The tests set up the network, the server's accounts or fault
 * rules, follow scripted steps, and compare the client's view with the account on the server. Most
 * log in first and finish the tutorial. Several run the application more than once, with the
 * device kept or wiped in between, to see what survives. Where requests are delayed or lost, the
 * point is that chips and gifts are counted once.
 */
#include "client/core/OptionsProxy.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/social/FacebookProxy.h"
#include "devlibs/devlib/storage/SharedObjectStorage.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

using common::IMVCActor;

class SocialTest : public PhoneGame {
 protected:
  // Dereferences the result of the lookup, so the account must exist: call it after a login with
  // this id.
  localserver::Account& accountOf(const char* facebookId) {
    return *server.world().accounts.byFacebook(facebookId);
  }

  inline static const QString kLogin = QStringLiteral("tap text \"LOGIN WITH FACEBOOK\"");
  inline static const QString kConnect = QStringLiteral("send FbConnect to Main");
};

}  // namespace

TEST_F(SocialTest, ALoginIsKeptUntilLogout) {
  play({kLogin, kReady});
  // The second run has no login step. Reaching the lobby and not being a guest shows that the
  // login was kept.
  start();
  follow({kReady, "pass 1"});
  EXPECT_FALSE(IMVCActor::session()->isGuest);
  IMVCActor::options()->logout();
  follow({"tap text OK", "pass 1"});
  end();
  play({"wait text \"GUEST LOGIN\""});
  // After the logout the choice of logins is back, and no further account has been created on the
  // way.
  EXPECT_EQ(server.world().accounts.all().size(), 1);
}

// The question whether to close the application waits for the end of the game.
TEST_F(SocialTest, ALateLogoutDoesNotInterruptAGame) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  // With the network silent, the logout is not finished at once, so its end falls into the game
  // that the next steps start.
  follow({"ads none", "social silent"});
  IMVCActor::options()->logout();
  follow({"tap text OK", "tap id assets_lobby_tile_tables", "tap id table1",
          "wait notification gameStart within 60", "pass 30", "gone text \"Close it now?\"",
          "tap id game_exit", "tap text OK", "wait text \"Close it now?\""});
}

TEST_F(SocialTest, ALoginThatTimesOutCanBeRepeated) {
  // While the network is silent the login buttons go away. They have to come back within 20
  // seconds, or the player could not try again.
  play({"social silent", kLogin, "gone text \"GUEST LOGIN\"", "wait text \"GUEST LOGIN\" within 20",
        "social accepts", kLogin, kReady});
  EXPECT_FALSE(account().facebookId.isEmpty());
}

// However an attempt to connect ends, the guest keeps everything, and the next one works.
struct Interruption {
  const char* name;
  // Empty if the trouble comes from the steps and not from the server.
  const char* fault;
  QStringList steps;
  // Whether the application ends, too.
  bool ends = false;
};

// GoogleTest finds this by the type of its argument and uses it to print the name of a failing
// case instead of its bytes.
void PrintTo(const Interruption& each, std::ostream* out) { *out << each.name; }

class InterruptedConnectTest : public SocialTest,
                               public testing::WithParamInterface<Interruption> {};

TEST_P(InterruptedConnectTest, KeepsTheGuestsAccountAndCanBeRepeated) {
  reachLobby();
  account().chips = 7000;
  if (*GetParam().fault) server.faults().add(GetParam().fault);
  follow(GetParam().steps);
  EXPECT_TRUE(IMVCActor::session()->isGuest);
  server.faults().clear();
  // For these cases the attempt is broken off by the end of the application. The next run starts
  // with what the device and the server have kept.
  if (GetParam().ends) {
    end();
    start();
    follow({kReady, "pass 2"});
  }
  follow({kConnect, "pass 5"});
  EXPECT_FALSE(IMVCActor::session()->isGuest);
  // A repeated attempt must find the guest's account again, even if the server had already
  // connected it. A second account here would mean that the guest's chips are left behind in the
  // first.
  EXPECT_EQ(server.world().accounts.all().size(), 1);
  EXPECT_EQ(account().facebookId, "100");
  EXPECT_GE(account().chips, 7000);
  EXPECT_EQ(IMVCActor::session()->player->chips, account().chips);
}

// The cases differ in what the server knows when the attempt ends. After "lost" it has handled the
// request though the client still plays as a guest; after "silence" the client has had no reply to
// build on.
INSTANTIATE_TEST_SUITE_P(
    Each, InterruptedConnectTest,
    testing::Values(
        Interruption{"refused",
                     "",
                     {"social refuses", "send FbConnect to Main", "pass 5", "social accepts"}},
        Interruption{"unanswered",
                     "",
                     {"social silent", "send FbConnect to Main", "pass 30", "tap text Cancel",
                      "pass 1", "social accepts"}},
        Interruption{"cut", "lobby:upgradeAccount=1*cut", {"send FbConnect to Main", "pass 5"}},
        Interruption{
            "answer lost", "lobby:upgradeAccount=1*lost", {"send FbConnect to Main", "pass 5"}},
        Interruption{"server refuses",
                     "lobby:upgradeAccount=1*error:Busy",
                     {"send FbConnect to Main", "pass 5"}},
        Interruption{"refused before the next run",
                     "lobby:upgradeAccount=1*error:Busy",
                     {"send FbConnect to Main", "pass 5"},
                     true},
        Interruption{"killed at the login",
                     "",
                     {"social silent", "send FbConnect to Main", "pass 2", "social accepts"},
                     true},
        Interruption{"killed before the answer",
                     "lobby:upgradeAccount=1*delay:30000",
                     {"send FbConnect to Main", "pass 2"},
                     true},
        Interruption{"killed before the server knew",
                     "lobby:upgradeAccount=1*silence",
                     {"send FbConnect to Main", "pass 2"},
                     true}));

TEST_F(SocialTest, AConnectedGuestGetsHisExistingAccount) {
  play({kLogin, kReady});
  localserver::Account& known = accountOf("100");
  // The existing account has 123000 chips, and the ticket put on the device below is worth 456.
  // After the switch the player must see 123,456, so the ticket has been claimed for the account
  // it belongs to.
  known.chips = 123000;
  known.games = 1;
  // Wiping the device makes the next start that of a new guest, while the known account stays on
  // the server.
  device.remove();
  reachLobby();
  // He has collected this on the same device, but the answer was lost.
  devlib::storage::SharedObjectStorage("der2.player." + known.id)
      .setProperty("unansweredTickets", server.world().giveTicket(known, 456, 0));
  follow({"send showGiftsInbox to Main", "pass 1", kConnect, "wait text \"Welcome back\""});
  EXPECT_EQ(IMVCActor::session()->userId(), known.id);
  follow({"tap text OK", "wait text \"123,456\""});
  // The last account is that of the guest. It must not get the Facebook id as well, since the id
  // already belongs to the known account.
  EXPECT_TRUE(server.world().accounts.all().last()->facebookId.isEmpty());
}

// The guest connects while the wheel still turns: its prize is his.
TEST_F(SocialTest, PrizesArePaidBeforeAGuestSwitchesAccounts) {
  play({kLogin, kReady});
  device.remove();
  reachLobby();
  // Keeps hold of the guest's own account, because the player is switched to another one before
  // the prize is checked.
  const localserver::Account& guest = account();
  const std::int64_t before = guest.chips;
  follow({"tap id footer_wof", "tap id wof_spin", "tap id wof_close", kConnect,
          "wait text \"Welcome back\" within 20"});
  EXPECT_GT(guest.chips, before);
}

TEST_F(SocialTest, AFirstNameAloneBecomesTheNick) {
  // With the last name missing, the nick must be the first name exactly, without a trailing space.
  phone.network->user.set("first_name", "Budi");
  phone.network->user.remove(u"last_name");
  play({kLogin, kReady});
  EXPECT_EQ(account().nick, "Budi");
}

TEST_F(SocialTest, AnExpiredLoginCanBeRenewed) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  // The request to post runs into the expired login. Agreeing to the question must renew it, which
  // the network's flag then shows.
  follow({"social expired", "send fbApi to Core {\"body\": \"me/feed\", \"method\": \"POST\"}",
          "wait text \"Please log in again\"", "tap text OK", "pass 1"});
  EXPECT_FALSE(phone.network->isExpired);
}

TEST_F(SocialTest, AMissingFriendListIsRequestedAgain) {
  auto& answers = phone.graph->answers;
  // An empty reply replaces the usual one. After clear() the usual friends are returned again, and
  // the client has to ask a second time without any action of the player.
  answers["/me/friends?fields=id,name,first_name,last_name,picture&"] = {};
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  EXPECT_EQ(social::FacebookProxy::current()->appUsers().size(), 0);
  answers.clear();
  follow({"pass 61"});
  EXPECT_EQ(social::FacebookProxy::current()->appUsers().size(), 8);
  EXPECT_EQ(social::FacebookProxy::current()->nonAppUsers().size(), 8);
}

TEST_F(SocialTest, ARefusedInboxIsRequestedAgain) {
  // Two refusals, so that opening the inbox meets one as well. It has to report the error and must
  // not claim that there are no gifts.
  server.faults().add("lobby:getInboxMessages=2*error:Busy");
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  follow({"send showGiftsInbox to Main", "tap text OK"});
  EXPECT_FALSE(shows("No gifts right now"));
  follow({"press back", "send showGiftsInbox to Main", "wait text Accept"});
}

TEST_F(SocialTest, AGiftStaysInTheInboxUntilCredited) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  auto& inbox = *main::view::gifts::InboxMessagesProxy::current();
  inbox.getInboxMessages();
  follow({"pass 1", "send showGiftsInbox to Main", "pass 1"});
  // The sums below rest on these eight gifts, so the test stops here if they are not there.
  ASSERT_EQ(inbox.numNewMessages(), 8);
  const int chips = accountOf("100").chips;
  server.faults().add("lobby:acceptInboxMessage=1*error:Busy");
  follow({"tap text Accept", "press back", "pass 1"});
  // The refused gift counts as new again. Accepting the rest therefore credits eight gifts of 200
  // chips, 1600 in all, and not seven.
  EXPECT_EQ(inbox.numNewMessages(), 8);
  follow({"tap text \"Accept all\"", "pass 1"});
  EXPECT_EQ(accountOf("100").chips, chips + 8 * 200);
  EXPECT_EQ(inbox.numNewMessages(), 0);
}

TEST_F(SocialTest, AReopenedInboxShowsGiftsBeingAccepted) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  main::view::gifts::InboxMessagesProxy::current()->getInboxMessages();
  const QString inbox = "send showGiftsInbox to Main";
  // The answers take three seconds, so the inbox is opened again while the gifts are still being
  // accepted. It must show them with the offer to send one back, not as an empty inbox.
  follow({"pass 1", inbox, "server faults lobby:*=delay:3000", "tap text \"Accept all\"",
          "press back", inbox, "pass 1", "gone text \"No gifts right now\" within 0.1",
          "wait text \"Send back\""});
}

class AbsenceTest : public SocialTest, public testing::WithParamInterface<const char*> {};

TEST_P(AbsenceTest, NewGiftsAreCountedAfterwards) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  // Friends have returned the newcomer's gifts since the inbox was loaded.
  follow({GetParam(), "pass 10"});
  EXPECT_EQ(main::view::gifts::InboxMessagesProxy::current()->numNewMessages(), 8);
}

// Three ways to be away: the window is inactive, the connection breaks, or the player comes back
// from a table.
INSTANTIATE_TEST_SUITE_P(Each, AbsenceTest,
                         testing::Values("inactive 30", "cut 1", "send hideGameTable to Main"));

TEST_F(SocialTest, AnEmptyInboxLooksForNewGiftsWhenItOpens) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  // The answer is delayed so that the inbox opens before it knows its gifts. Until the answer is
  // there, it must not say that it is empty.
  follow({"server faults lobby:*=delay:3000", "send showGiftsInbox to Main", "pass 1",
          "gone text \"No gifts right now\" within 0.1", "wait text \"sent you\""});
}

TEST_F(SocialTest, NewGiftsJoinAnOpenInboxAtItsEnd) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  localserver::Account& player = accountOf("100");
  const QList<Value> gifts = player.inbox.items();
  // The short limit means that the row has to be visible now, not after some later change. Gifts
  // are counted from 0.
  const auto wait = [&](int gift) {
    return QString("wait text \"%1 sent\" within 0.1").arg(gifts[gift]["user"]["nick"].toText());
  };
  const QString scroll = "drag text \"sent you\" #3 to text \"sent you\" over 0.5";
  player.inbox = Value::list(gifts.mid(0, 5));
  follow({"inactive 30", "pass 1"});
  player.inbox = Value::list(gifts.mid(0, 6));
  // The inbox opens with five gifts and is scrolled to the last one, gift 4. The answer with the
  // sixth arrives during "pass 4". Gift 4 must still be in view then, and another scroll reaches
  // gift 5.
  follow({"server faults lobby:*=delay:3000", "inactive 30", "send showGiftsInbox to Main", scroll,
          "pass 1", wait(4), "pass 4", wait(4), scroll, "pass 1", wait(5)});
}

TEST_F(SocialTest, ATappedAcceptStaysAwayWhileTheInboxLoads) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  accountOf("100").inbox = Value::list({accountOf("100").inbox.at(0)});
  // The list is requested when the inbox opens and takes one second. Accept is tapped after 0.7
  // seconds, and at 1.2 the answer, which may still contain the gift, must not have brought its
  // row back.
  follow({"inactive 30", "pass 1", "server faults lobby:*=delay:1000",
          "send showGiftsInbox to Main", "pass 0.7", "tap text Accept", "pass 0.5",
          "gone text Accept #2 within 0.1"});
}

TEST_F(SocialTest, ADoubleTapInTheInboxDoesOneThing) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  localserver::Account& player = accountOf("100");
  const QList<Value> gifts = player.inbox.items();
  player.inbox = Value::list(gifts.mid(0, 1));
  player.giftsSentTo = Value::list();
  // After Accept the row offers to send a gift back. The second tap, 0.2 seconds later at a fixed
  // position, must not press that, so nobody may have been sent a gift.
  follow({"inactive 30", "pass 1", "server faults lobby:*=delay:100", "send showGiftsInbox to Main",
          "pass 1", "tap text Accept", "pass 0.2", "tap at 957 295", "pass 1"});
  EXPECT_EQ(player.giftsSentTo.size(), 0);
  // A new gift takes the place of the deleted one.
  player.inbox = Value::list({player.inbox.at(0), gifts[1]});
  // When the first row is deleted, the second gift moves up to the same place. The second tap must
  // not delete it, too, so one of two gifts remains.
  follow({"tap text Delete", "pass 0.2", "tap at 791 295", "pass 1"});
  EXPECT_EQ(player.inbox.size(), 1);
}

TEST_F(SocialTest, SendingGiftsBackStopsAtTheLimit) {
  play({kLogin, kReady, "pass 1"});
  localserver::Account& player = accountOf("100");
  player.games = 1;
  // Seven friends have already received a gift, and the limit is ten, so just three of the eight
  // gifts in the inbox can be returned. Each of them is also accepted, which brings 3 * 200 chips.
  player.giftsSentTo = Value::list({"21", "22", "23", "24", "25", "26", "27"});
  const int chips = player.chips;
  start();
  follow(
      {kReady, "pass 2", "send showGiftsInbox to Main", "tap text \"Send back to all\"", "pass 2"});
  EXPECT_EQ(player.giftsSentTo.size(), 10);
  EXPECT_EQ(player.chips, chips + 3 * 200);
  // Five gifts are left, and the three friends have sent new ones.
  EXPECT_EQ(main::view::gifts::InboxMessagesProxy::current()->numNewMessages(), 5 + 3);
  // Of the eight gifts now in the inbox one is deleted and seven are accepted. With the three from
  // before this makes ten credits of 200 chips.
  follow({"press back", "send showGiftsInbox to Main", "tap text Delete", "tap text \"Accept all\"",
          "pass 1"});
  EXPECT_EQ(player.chips, chips + (3 + 7) * 200);
}

TEST_F(SocialTest, AServerThatHangsUpAtTheStoriesLeavesTheLobbyOpen) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  // The permission is given first, because the stories to publish are what the next fault is
  // about.
  follow({"send showPublishPermissionDialog to Main", "pass 1", "tap text Allow", "pass 1"});
  server.faults().add("lobby:facebook.getGraphRequests=cut");
  // The request fails again and again, but the message may come once. After OK, 20 seconds must
  // pass without it.
  follow({"send reloadMenuTiles to Main", "wait text \"We lost the connection\"", "pass 10",
          "tap text OK", "pass 20", "gone text \"We lost the connection\""});
}

TEST_F(SocialTest, ANewTableIsPostedToFriends) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  // The title contains a lone ampersand and a line break in HTML. The post must keep the first and
  // turn the second into a newline.
  follow(
      {"send parsePopupsQueue to Main [{\"name\":\"UNLOCKED_TABLE\",\"params\":"
       "{\"newAvailableTableDefinition\":{\"title\":\"Tea &<br>Dice\"}}}]",
       "tap text \"Play there now\"", "wait notification fbPostFeed"});
  // As plain text. The colons are there because no text has this id.
  EXPECT_EQ(phone.graph->posted["name"].toText(), "New table: :Tea &\nDice:");
}

namespace {

// Steps that bring the player chips, and how many. The server fails during one of them.
const struct {
  QStringList steps;
  // The exact sum, for example 1600 for eight gifts of 200.
  int chips;
} kRewards[]{{{"send showPublishPermissionDialog to Main", "pass 1", "tap text Allow"}, 500},
             {{"send showGiftsInbox to Main", "pass 1", "tap text \"Accept all\""}, 1600},
             {{"send inviteFriends to Main", "pass 1", "tap text Invite:"}, 800}};

// Lists the troubles for each reward. The index of the reward comes back as the step of the
// parameter.
std::vector<TroubleAt> troubles() {
  std::vector<TroubleAt> result;
  for (std::size_t reward = 0; reward < std::size(kRewards); ++reward) addTroubles(result, reward);
  return result;
}

class UnluckyDayTest : public SocialTest, public testing::WithParamInterface<TroubleAt> {
 protected:
  // Uses attempt(), because under a fault a step may find nothing to tap, which is not yet a
  // failure.
  void claim(std::size_t reward) {
    for (const QString& step : kRewards[reward].steps) attempt(step);
  }
};

}  // namespace

TEST_P(UnluckyDayTest, ReportsTheTroubleAndLosesNoChips) {
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  main::view::gifts::InboxMessagesProxy::current()->getInboxMessages();
  follow({"pass 1"});
  localserver::Account& player = accountOf("100");
  // The expected total. It grows by each reward in turn, so chips that are lost or paid twice show
  // up at the reward concerned.
  int chips = player.chips;
  for (std::size_t reward = 0; reward < std::size(kRewards); ++reward) {
    chips += kRewards[reward].chips;
    if (reward == GetParam().step) {
      server.faults().add("lobby:" + GetParam().rule);
      claim(reward);
      const auto isTold = [this] { return shows("connection") || shows("maintenance"); };
      EXPECT_TRUE(run->stepUntil(isTold, 30000));
      server.faults().clear();
      // Gives the client time to reconnect and repeat what was left unanswered, before the test
      // decides whether the reward has to be claimed again.
      follow({"pass 70"});
      attempt("tap text OK");
    }
    // If the chips have arrived in spite of the trouble, a second claim is skipped.
    if (player.chips < chips) claim(reward);
    follow({"pass 2"});
    EXPECT_EQ(player.chips, chips) << kRewards[reward].steps[0].toStdString();
    IMVCActor::session()->popupManager()->closeCurrentPopup();
  }
  follow({"pass 65"});
  // Up to here the server's account was checked. The client has to arrive at the same total.
  EXPECT_EQ(IMVCActor::session()->player->chips, chips);
}

INSTANTIATE_TEST_SUITE_P(Each, UnluckyDayTest, testing::ValuesIn(troubles()));

// The player tries again while the server has not answered.
TEST_F(SocialTest, NobodyIsInvitedOrGivenAGiftTwice) {
  phone.network->friends = 24;
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  localserver::Account& player = accountOf("100");
  // Clears the gifts already sent, so that friends can be chosen again. The next line makes the
  // client ask for the current receivers.
  player.giftsSentTo = Value::list();
  main::view::gifts::InboxMessagesProxy::current()->getCurrentReceivers();
  const int chips = player.chips;
  for (const char* method : {"setNumInvitationsSent", "userSentInviteToFriend", "send"})
    server.faults().add(QString("lobby:%1=silence").arg(method));
  const QStringList invite{"send inviteFriends to Main", "tap text Invite:", "pass 1"};
  follow(QStringList{"pass 1"} + invite + invite);
  // The two rounds above have covered 20 of the 24 friends. The third offers the remaining four at
  // 100 chips each, so nobody is offered twice even though no answer has come.
  follow({"send inviteFriends to Main", "wait text \"Invite: +400\"", "press back"});
  follow({"send sendGifts to Main", "tap id \"invite friends/sendbg\"", "pass 1",
          "send sendGifts to Main", "wait text \"0 of 0\"", "press back"});
  server.faults().clear();
  follow({"wait text \"Heads up!\" within 30", "tap text OK", "pass 70"});
  // The unanswered invitations have been repeated since the faults were cleared. They must be
  // credited once each: 20 * 100 chips.
  EXPECT_EQ(player.chips, chips + 20 * 100);
  EXPECT_EQ(player.invitedFriends.size(), 20);
  // The gifts got lost, so they can be sent again.
  follow({"send sendGifts to Main", "wait text \"0 of 10\""});
}

TEST_F(SocialTest, InvitationsStopAtTheLimit) {
  // Far more friends than may be invited, so that the limit of 50 decides and not the length of
  // the list.
  phone.network->friends = 1000;
  start();
  follow(QStringList{kLogin, kReady} + kEndTutorial);
  follow({"send inviteFriends to Main {\"limit\": 5}", "wait text \"Select none\""});
  // Counts down what is left of the limit: 40 beside those already picked, then none. "Select all"
  // therefore stops at 50 and does not take all the friends.
  follow({"send inviteFriends to Main", "wait text \"40 more to pick\"", "tap text \"Select all\"",
          "wait text \"0 more to pick\"", "tap text Invite:", "pass 1"});
  EXPECT_EQ(accountOf("100").invitationsSent, 50);
  follow({"send inviteFriends to Main", "wait text \"No invites left\""});
}

}  // namespace der2::test
