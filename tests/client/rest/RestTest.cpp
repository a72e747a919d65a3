/*
 * Checks how requests to the lobby and to the static server are queued, fail, time out and report
 * their errors. The tests hand requests to Core with "restRequest", and end() notes in `ends` how
 * each one finished, in order. Faults are given to the server beforehand, and the run is then
 * stepped until enough requests have ended. Besides the results, the tests count the notifications
 * about lost connections and empty queues, and look at the alerts shown to the player.
 */
#include "client/rest/RestHTTPRequest.h"
#include "client/rest/StaticServerResponse.h"
#include "tests/client/OnlineRun.h"

namespace der2::test {
namespace {

class Rest : public OnlineRun {
 protected:
  // Notes how a request ends.
  platform::Callback end(const char* method) {
    // An answer without an error is noted as "ping ok" and a failed one as, for example, "ping
    // ioError".
    return callback([this, method](const Value& answer) {
      ends += QString(method) + u' ' + answer["error"].toText("ok");
    });
  }
  void send(const char* method) {
    // The same kind of callback is given for success and for failure, so a request that reported
    // both would appear twice in `ends`.
    core->sendNotification(
        "restRequest", make<rest::LobbyServerRequest>(method, end(method), Value(), end(method)));
  }
  void askForTexts() {
    const char* method = "getLocalisations";
    core->sendNotification("restRequest", make<rest::StaticServerRequest>(
                                              method, end(method), end(method),
                                              Value::object({{"v", "1"}, {"locale", "en_US"}})));
  }
  bool waitForEnds(int number) {
    // Counts the ends since the test began or since `ends` was last cleared, so later calls need
    // higher numbers. It gives false if they don't come.
    return run.stepUntil([&] { return ends.size() >= number; });
  }

  QStringList ends;
};

TEST_F(Rest, EachRequestFailsOnceOnALostConnection) {
  // One request gets no answer and the next one breaks the connection. Both must fail, but the
  // loss is announced only once.
  server.faults().add("lobby:getQuest=1*silence");
  server.faults().add("lobby:ping=1*cut");
  heard.clear();
  for (const char* method : {"getQuest", "ping"}) send(method);
  ASSERT_TRUE(waitForEnds(2));
  EXPECT_EQ(ends, QStringList({"getQuest ioError", "ping ioError"}));
  EXPECT_EQ(count("Core.restDisconnected"), 1);
  EXPECT_EQ(count("Core.restQueueEmpty"), 1);

  // The connection can't be opened, and requests wait for it.
  server.faults().add("lobby:connect=1*cut");
  for (const char* method : {"getQuest", "ping"}) send(method);
  ASSERT_TRUE(waitForEnds(4));
  // The first two entries belong to the connection that was lost before.
  EXPECT_EQ(ends.mid(2), QStringList({"getQuest ioError", "ping ioError"}));

  send("ping");
  ASSERT_TRUE(waitForEnds(5));
  EXPECT_EQ(ends.last(), "ping ok");
  // The callers were told of these errors themselves, so no alert comes up.
  EXPECT_TRUE(alerts->shown.isEmpty());
}

TEST_F(Rest, RequestsTimeOutOnASilentConnection) {
  server.faults().add("lobby:getQuest=1*silence");
  send("getQuest");
  // The silent request is 19 seconds old at the first check and 21 at the second, and it fails in
  // between. If the answer to the ping had started its time afresh, it would still be waiting.
  run.step(15'000);
  // Another answer gives the silent request no more time.
  send("ping");
  ASSERT_TRUE(waitForEnds(1));
  run.step(4'000);
  EXPECT_EQ(ends, QStringList("ping ok"));
  run.step(2'000);
  EXPECT_EQ(ends.value(1), "getQuest ioError");
  send("ping");
  ASSERT_TRUE(waitForEnds(3));
  // The one lost connection comes from the request that timed out. 40 idle seconds add none.
  run.step(40'000);
  EXPECT_EQ(count("Core.restDisconnected"), 1) << "silence is no fault while no request waits";
  // But after a minute the connection may be closed, so the next request gets a new one.
  run.step(30'000);
  send("ping");
  ASSERT_TRUE(waitForEnds(4));
  EXPECT_EQ(ends.last(), "ping ok");
  EXPECT_EQ(count("Core.restDisconnected"), 2);
}

TEST_F(Rest, RequestsTakeTheirIdsWhenSent) {
  // Takes the session's id away for the first sending and keeps it for the second.
  const QString id = std::exchange(session->sessionId, QString());
  const auto request = make<rest::LobbyServerRequest>(
      "ping", end("ping"), Value::object({{"userId", "mine"}, {"n", 1}}));
  core->sendNotification("restRequest", request);
  session->sessionId = id;
  // The same object is sent again, so the ids can't be fixed when it is made. Without a session
  // the caller's "mine" is used and no session id is added. With one, the player's own id takes
  // its place.
  core->sendNotification("restRequest", request);
  ASSERT_TRUE(waitForEnds(2));
  const QStringList sent = lines.filter("lobby > ").filter("ping");
  EXPECT_TRUE(sent.value(0).contains(R"("userId":"mine","n":1,"requestId":"r2_ping"})"));
  EXPECT_TRUE(sent.value(1).contains(R"("userId":"1001","n":1,"sessionId")"));
}

TEST_F(Rest, AFailedRequestShowsItsErrorText) {
  using common::AlertFeedVO;
  // `options` are flags for the alert's buttons. A lack of chips also offers to buy some, and its
  // text takes the 1000 from the error's parameters. An unknown error is shown by name without its
  // parameters, and a failure that names no error still brings an alert.
  const struct {
    const char* fault;
    const char* error;
    const char* alert;
    unsigned options;
  } cases[] = {
      {"error:NotEnoughChips?CV=1000", "NotEnoughChips?CV=1000", "You need 1000 chips.",
       AlertFeedVO::OK | AlertFeedVO::BUY},
      {"error:Strange?a=1&b", "Strange?a=1&b", "Error: Strange", AlertFeedVO::OK},
      {R"(with:{"success":false,"result":{}})", "", "Error: ", AlertFeedVO::OK},
  };
  for (const auto& [fault, error, alert, options] : cases) {
    alerts->shown.clear();
    server.faults().add(QString("lobby:ping=1*") + fault);
    EXPECT_EQ(ask("ping")["error"].toText(), error);
    ASSERT_EQ(alerts->shown.size(), 1) << fault;
    EXPECT_EQ(alerts->shown[0]->message(), alert);
    EXPECT_EQ(alerts->shown[0]->options, options);
  }
  server.faults().add("lobby:ping=1*error:NOT_REGISTERED");
  // The last argument lists the errors that the caller deals with. The one alert counted here is
  // left from the last case.
  ask("ping", {}, {"NOT_REGISTERED"});
  EXPECT_EQ(alerts->shown.size(), 1) << "the caller handles this error";

  // Errors before the texts are loaded.
  alerts->shown.clear();
  // Replaces the loaded texts by a proxy that has none, as at the start of the program.
  core->registerProxy(make<platform::Proxy>(core::Localization::PROXY_NAME));
  server.faults().add("lobby:ping=1*error:NotEnoughChips?CV=1");
  server.faults().add(
      "http:getLocalisations=1*raw:"
      R"({"success":false,"result":["Busy?a=1"]})");
  ask("ping");
  askForTexts();
  ASSERT_TRUE(waitForEnds(1));
  // Without texts the alert ends with the raw error. The lobby's loses its parameters, the static
  // server's keeps them, and neither offers to buy.
  const char* const told[] = {"NotEnoughChips)", "Busy?a=1)"};
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(alerts->shown.value(i)->message().endsWith(told[i])) << told[i];
    EXPECT_EQ(alerts->shown[i]->options, AlertFeedVO::OK);
  }
}

TEST_F(Rest, TheCallbackRunsBeforeTheWalletChanges) {
  server.faults().add(R"(lobby:ping=1*with:{"result":{"wallet":{"chips":500,"coins":3}}})");
  const auto before = session->player->chips;
  std::int64_t seen = 0;
  // The callback notes the chips at the moment it runs, which shows whether the wallet in the same
  // answer has been applied yet.
  core->sendNotification(
      "restRequest",
      make<rest::LobbyServerRequest>("ping", callback([&] { seen = session->player->chips; })));
  ASSERT_TRUE(run.stepUntil([&] { return session->player->chips == 500; }));
  EXPECT_EQ(seen, before);
  EXPECT_EQ(session->player->coins, 3);
}

TEST_F(Rest, TheLogContainsNoSessionOrGuestIds) {
  const auto log = std::make_shared<LogLines>();
  logger::Logger::getInstance().enable();
  logger::Logger::getInstance().addListener(log);
  const Value welcome = ask("loginPlayer", Value::object({{"guestId", "a1b2"}}));
  const QString secret = welcome["sessionId"].toText(QString());
  ASSERT_FALSE(secret.isEmpty());
  // The request must be in the log at all, or the checks for missing ids would prove nothing.
  EXPECT_FALSE(log->lines.filter("loginPlayer").isEmpty());
  // The new session id, the current one and the guest's id must all be missing from the log.
  for (const QString& word : {secret, session->sessionId, QString("a1b2")}) {
    EXPECT_TRUE(log->lines.filter(word).isEmpty()) << word.toStdString();
  }
}

TEST_F(Rest, TextsAreRequestedUpToFourTimes) {
  // Three failures are the most that a single request can get over, since the fourth attempt is
  // the last.
  server.faults().add("http:getLocalisations=3*error:500");
  askForTexts();
  ASSERT_TRUE(waitForEnds(1));
  EXPECT_EQ(ends, QStringList("getLocalisations ok"));

  // If the texts can't be loaded, the maintenance file says why.
  QList<int> modes;
  rest::StaticServerResponse::MAINTENANCE_MODE_HANDLER() =
      callback([&](int mode) { modes += mode; });
  // The first value makes all four attempts fail, by an error or by a page that can't be read as
  // an answer. The second is what the maintenance file gives: "ON" leads to mode 1, and a file
  // that can't be loaded leads to mode 2.
  const std::pair<const char*, const char*> cases[] = {{"4*error:500", "1*raw:ON"},
                                                       {"4*raw:<html>", "cut"}};
  for (const auto& [fault, maintenance] : cases) {
    server.faults().add(QString("http:getLocalisations=") + fault);
    server.faults().add(QString("http:maintenance.php=") + maintenance);
    ends.clear();
    heard.clear();
    // The first request uses up the four faults and fails, then the second one succeeds. The queue
    // is reported empty only after both.
    askForTexts();
    askForTexts();
    ASSERT_TRUE(waitForEnds(2));
    EXPECT_EQ(ends, QStringList({"getLocalisations ioError", "getLocalisations ok"})) << fault;
    EXPECT_EQ(count("Core.restQueueEmpty"), 1);
  }
  EXPECT_TRUE(run.stepUntil([&] { return modes.size() == 2; }));
  EXPECT_EQ(modes, QList<int>({1, 2}));
}

}  // namespace
}  // namespace der2::test
