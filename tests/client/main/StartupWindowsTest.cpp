/*
 * Checks what the client does between loading and the first dialog: which windows it queues, which
 * tutorial or dialog it asks for, and which requests it sends. The tests run commands directly on
 * the Main facade with just the proxies and mediators they register, then look at the session's
 * popup queue or at the notifications kept in `sent`. Session, launch variables and storage are
 * shared state, so a test that goes through several cases sets them anew for each one. A missing
 * proxy is often part of the case, so the place where one is registered matters.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <ctime>

#include "MainRun.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/LaunchVars.h"
#include "client/common/StartupRows.h"
#include "client/common/actions/GameActions.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/InitialDataCommands.h"
#include "client/main/MainProxy.h"
#include "client/main/ParsePopupsQueueCommand.h"
#include "client/main/PreloadingFinishedCommand.h"
#include "client/main/QuestProxy.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/main/view/inviteFriends/FacebookInvitationsProxy.h"
#include "client/main/view/wheel/WheelOfFortuneProxy.h"
#include "client/rest/AbstractRestRequest.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/social/FacebookProxy.h"
#include "platform/Date.h"

using namespace der2::common;
using der2::main::PreloadingFinishedCommand;
using platform::make;
using platform::Value;

namespace {

class StartupTest : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    main->registerCommand<der2::main::ParsePopupsQueueCommand>("parsePopupsQueue");
    // The windows in the server's list are shown by mediators looked up by name. Plain popups with
    // empty views are enough here, since the tests look at the queue and not at the contents.
    for (const char* dialog :
         {"InboxMediator", "InviteFriendsPopupMediator", "WheelOfFortuneMediator",
          "TableUnlockedPopup", "BoostUnlockedPopup", "DailyBonusPopupMediator",
          "BrokeOfferMediator", "FTDOfferMediator"}) {
      main->registerMediator(make<AbstractPopupMediator>(dialog, make<platform::Container>()));
    }
  }
  // The server's list of windows. `names` is like "DAILY_BONUS HIGHER_STAKE".
  static Value windows(const QString& names) {
    // Each window gets the same parameters, which hold the records for several kinds of window at
    // once. A test therefore only has to name the windows.
    const Value record = Value::object();
    const Value params = Value::object({{"boostId", "b"},
                                        {"bonusReward", record},
                                        {"newAvailableTableDefinition", record},
                                        {"premiumPackages", Value::list()}});
    const Value list = Value::list({});
    for (const QString& name : names.split(u' ')) {
      list.append(Value::object({{"name", name}, {"params", params}}));
    }
    return list;
  }
  // The waiting dialogs and their priorities.
  QStringList queue() const {
    // Each waiting action must be a ShowPopupAction whose popup is a mediator, because both are
    // used as such. An action that is already running is not among them.
    QStringList entries;
    for (const auto& waiting : session->popupsQueue()->actions()) {
      const auto action = platform::as<actions::ShowPopupAction>(waiting->action());
      const auto dialog = platform::as<platform::Mediator>(action->popup());
      entries += dialog->mediatorName() + u' ' + QString::number(action->priority());
    }
    return entries;
  }
};

}  // namespace

TEST_F(StartupTest, WindowsAreQueuedInTheServersOrder) {
  // Both special offers are left out, since the test has no store.
  main->sendNotification("parsePopupsQueue",
                         windows("DAILY_BONUS INVITE LIKE_DIALOG RADIQUEL_SPIN RADIQUEL_SPIN "
                                 "NEWS FTD_SPECIAL_OFFER SPECIAL_OFFER_FOR_BROKE UNLOCKED_TABLE"));
  // The first window that is queued gets priority 10 and each later one gets one less. Names that
  // add nothing, such as INVITE without friends or the second RADIQUEL_SPIN, use up no number, so
  // the table comes third with 8.
  EXPECT_EQ(queue(), QStringList({"DailyBonusPopupMediator 10", "WheelOfFortuneMediator 9",
                                  "TableUnlockedPopup 8"}));
  main->sendNotification("parsePopupsQueue", windows("RADIQUEL_SPIN UNLOCKED_BOOST INBOX_DIALOG"));
  // A new list counts from 10 again. The wheel is already waiting and is skipped, so the boost
  // gets 10 and the inbox 9. Among equal priorities the earlier entry stays in front.
  EXPECT_EQ(queue(),
            QStringList({"DailyBonusPopupMediator 10", "BoostUnlockedPopup 10",
                         "WheelOfFortuneMediator 9", "InboxMediator 9", "TableUnlockedPopup 8"}));
  // No list, and windows without their records.
  main->sendNotification("parsePopupsQueue");
  main->sendNotification("parsePopupsQueue",
                         Value::list({Value::object({{"name", "DAILY_BONUS"}}),
                                      Value::object({{"name", "HIGHER_STAKE"}})}));
  // Still the five entries from before: a missing list and windows without parameters neither add
  // nor remove any.
  EXPECT_EQ(queue().size(), 5);
}

TEST_F(StartupTest, AnOpenWheelIsNotQueuedAgain) {
  // Once unlocked, the queue starts its first action at once, so the wheel is open when its second
  // entry in the list is read.
  session->unlockStartupWindowsActionsQueue();
  main->sendNotification("parsePopupsQueue", windows("RADIQUEL_SPIN RADIQUEL_SPIN"));
  // The running action still counts for empty(), while queue() lists only those that wait.
  // Together the two checks say that one wheel is open and no second one follows.
  EXPECT_FALSE(session->popupsQueue()->empty());
  EXPECT_TRUE(queue().isEmpty());
}

TEST_F(StartupTest, InvitationsAreQueuedOnlyForPlayersWithFriends) {
  // There is no friend to invite yet, so no dialog is queued, but the reward of 500 is stored in
  // the session all the same.
  const Value list = Value::list({Value::object(
      {{"name", "INVITE"}, {"params", Value::object({{"chipsRewardForInvitingUsers", 500}})}})});
  main->sendNotification("parsePopupsQueue", list);
  EXPECT_TRUE(queue().isEmpty());
  EXPECT_EQ(session->chipsRewardForInvitingUsers, 500);
  // One friend who does not use the game yet is enough for the invitation to make sense.
  struct Popular : der2::social::FacebookProxy {
    const Users& nonAppUsers() const override { return friends; }
    const Users friends{der2::social::SocialUserVO(Value::object({{"id", "1"}}))};
  };
  // The friends are looked up in Core and the invitations in Main. Both proxies have to be there
  // before the same list is sent again.
  core->registerProxy(make<Popular>());
  main->registerProxy(make<der2::main::view::inviteFriends::FacebookInvitationsProxy>());
  main->sendNotification("parsePopupsQueue", list);
  EXPECT_EQ(queue(), QStringList("InviteFriendsPopupMediator 10"));
}

TEST_F(StartupTest, TheFirstDialogDependsOnThePlayer) {
  // The first three fields and `mode` describe the player. `asked` holds the notifications with
  // "show" in their names that must be sent, and `windows` says whether the server's windows are
  // queued. For example, a new guest without a mode gets "showTutorialOnce" and no windows, but
  // with the mode "tutorial" he gets "showTutorial" and the windows too.
  const struct {
    bool noob, guest, completed;
    const char* mode;
    QStringList asked;
    bool windows;
  } cases[] = {
      {true, true, false, "", {"showTutorialOnce"}, false},
      {true, true, false, "tutorial", {"showTutorial"}, true},
      // The test has no social network that the guest could connect to.
      {false, true, true, "", {}, true},
      {false, true, false, "", {"showTutorialOnce"}, false},
      {false, false, true, "", {"showPublishPermissionDialog"}, true},
  };
  for (const auto& each : cases) {
    // The cases share one session, so an open dialog or a waiting window from the last case would
    // falsify the next one.
    session->popupManager()->closeCurrentPopup();
    session->resetPopupsQueue();
    session->isNoob = each.noob;
    session->isGuest = each.guest;
    session->ftueCompleted = each.completed;
    // One window is enough as a marker: after the command the queue is filled only if the list was
    // used.
    session->startupWindows = windows("INBOX_DIALOG");
    // Set even when empty, or else the "tutorial" of the second case would still hold in the
    // third.
    LaunchVars::setNewValue("mode", each.mode);
    sent.clear();
    main->executeCommand<PreloadingFinishedCommand>();
    EXPECT_EQ(sent.filter("show"), each.asked) << each.asked.join(' ').toStdString();
    EXPECT_EQ(!session->popupsQueue()->empty(), each.windows);
  }
}

TEST_F(StartupTest, ARewardDialogStaysQueuedDuringTheTutorial) {
  // Does to the queue what matters here about a tutorial: it resets it with `false` and then adds
  // an action that blocks it.
  class Tutorial : public AbstractCommand {
   public:
    void execute(const platform::Notification&) override {
      session()->resetPopupsQueue(false);
      session()->popupsQueue()->pushAction(make<actions::BlockingAction>(30));
    }
  };
  main->registerCommand<Tutorial>("showTutorialOnce");
  session->isNoob = true;
  session->startupWindows = windows("INBOX_DIALOG");
  const auto reward =
      make<AbstractPopupMediator>("RewardPopupMediator", make<platform::Container>());
  // The reward is queued before the command runs, so it has to survive the reset made by the
  // tutorial.
  session->popupsQueue()->pushAction(make<actions::ShowPopupAction>(reward, Value(), 20));
  main->executeCommand<PreloadingFinishedCommand>();
  // The reward still waits and is not shown. The inbox is missing, because a new player who is
  // sent to the tutorial gets no windows.
  EXPECT_EQ(queue(), QStringList("RewardPopupMediator 20"));
}

TEST_F(StartupTest, ThePlayersSecondDayIsReportedOnce) {
  // Claims to be supported, so that events are posted, and keeps their names for counting.
  class Tracker : public platform::InstallTracker {
   public:
    bool isSupported() const override { return true; }
    void post(const QString& name) override { posts += name; }
    QStringList posts;
  };
  const auto tracker = make<Tracker>();
  run.services().installTracker = tracker;
  // Summer time starts on day 20 of the year in this rule, which makes that day 23 hours long. The
  // cases below thus check that days are told apart by the calendar even across such a change.
  qputenv("TZ", "CET-1CEST,J20,J300");  // clocks went forward yesterday
  // The C library reads a changed TZ only when asked to.
  tzset();
  const auto daysAgo = [](int days) {
    // Goes back in steps of 24 hours and keeps only the date, in the same text form in which the
    // first login is stored.
    return platform::Date(platform::wallClock() - days * 86'400'000LL).toDateText();
  };
  // A new player with nothing stored gets today's date. That date stays for the rest of the day,
  // gives one post on the next day, and is then replaced by "checked". A first login two days ago
  // is too old for a post, and "checked" is final, so a later start can't report again.
  const struct {
    QString stored;
    bool noob;
    QString kept;
    int posts;
  } cases[] = {{"", true, daysAgo(0), 0},          {"", false, "checked", 0},
               {daysAgo(0), false, daysAgo(0), 0}, {daysAgo(1), false, "checked", 1},
               {daysAgo(2), false, "checked", 0},  {"checked", false, "checked", 0}};
  for (const auto& each : cases) {
    tracker->posts.clear();
    session->isNoob = each.noob;
    session->globalStorage()->setProperty("firstLoginDate", each.stored);
    main->executeCommand<PreloadingFinishedCommand>();
    EXPECT_EQ(session->globalStorage()->getProperty("firstLoginDate").toText(), each.kept);
    EXPECT_EQ(tracker->posts.size(), each.posts) << each.stored.toStdString();
  }
  // The time zone belongs to the whole process, so it is set back for the tests that follow.
  qputenv("TZ", "UTC0");
  tzset();
}

TEST_F(StartupTest, ABonusKeyIsKeptUntilClaimed) {
  using der2::main::GetMainInitialDataCommand;
  // Without a MainProxy nothing can claim the bonus, so the first run of the command must leave
  // the key alone.
  LaunchVars::setNewValue("bonusKey", "b1");
  main->executeCommand<GetMainInitialDataCommand>();
  EXPECT_EQ(LaunchVars::get("bonusKey").toText(), "b1");
  main->registerProxy(make<der2::main::MainProxy>());
  // The first of these two runs sends the request and removes the key. The second finds no key,
  // which is why just one request is counted.
  main->executeCommand<GetMainInitialDataCommand>();
  main->executeCommand<GetMainInitialDataCommand>();
  EXPECT_TRUE(LaunchVars::get("bonusKey").isNone());
  EXPECT_EQ(sent.count("restRequest"), 1);
}

TEST_F(StartupTest, TheFirstRequestsAreSentInOrder) {
  // Collects the names of the requests as they reach Core, in the order of their notifications.
  class Requests : public platform::Mediator {
   public:
    Requests() : Mediator("Requests") { respond("restRequest", &Requests::keep); }
    void keep(const Value& request) {
      names += request.as<der2::rest::AbstractRestRequest>()->templateName();
    }
    QStringList names;
  };
  const auto requests = make<Requests>();
  core->registerMediator(requests);
  // Registered in another order than the one expected below, so the order of the requests can't
  // come from the registration.
  main->registerProxy(make<der2::main::view::inviteFriends::FacebookInvitationsProxy>());
  main->registerProxy(make<der2::main::view::wheel::WheelOfFortuneProxy>());
  main->registerProxy(make<der2::main::view::gifts::InboxMessagesProxy>());
  main->registerProxy(make<der2::main::QuestProxy>());
  main->registerProxy(make<der2::main::MainProxy>());
  LaunchVars::setNewValue("bonusKey", "b1");
  main->executeCommand<der2::main::GetMainInitialDataCommand>();
  EXPECT_EQ(requests->names.join(u' '),
            "getQuest getCurrentReceivers getInboxMessages wheelConfig getUserInvitedFriends "
            "getTicketInfo");
}

TEST_F(StartupTest, DataIsRefreshedRegularlyOutsideGames) {
  // The lobby shares Main's router, as the facades of one program do, so its notifications can
  // reach the others.
  const auto lobby = platform::Facade::getInstance("Lobby/Lobby0");
  lobby->setRouter(main->router());
  lobby->registerProxy(make<der2::lobby::LobbyServiceProxy>());
  main->registerProxy(make<der2::main::view::gifts::InboxMessagesProxy>());
  core->registerProxy(make<der2::rest::RestWebSocketProxy>());
  main->executeCommand<PreloadingFinishedCommand>();
  // Drops what the command itself has sent, so that only the regular requests are counted.
  sent.clear();
  // In milliseconds. The test covers seven periods: three outside a game, one during a game and
  // three after it. The tiles are requested in the six periods outside and not in the one that is
  // played.
  constexpr double kPeriod = 50'000;
  run.step(3 * kPeriod);
  session->playing = true;
  run.step(kPeriod);
  session->playing = false;
  run.step(3 * kPeriod);
  EXPECT_EQ(sent.count("restRequest"), 6 + 2) << "6 for the tiles, 2 for the inbox";
}
