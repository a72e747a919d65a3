/*
 * Runs real servers inside the test process and talks to them over actual sockets: WebSockets for
 * the lobby and the rooms, HTTP for the web host. The tests also reach into the server's world, to
 * prepare accounts and sessions and to read what a request changed there. Nothing arrives unless
 * the event loop runs, so every expectation on an answer goes through `waitFor`, directly or by
 * way of `RawClient` and `fetch`.
 */
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QDir>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QTemporaryDir>
#include <QWebSocket>

#include "tests/localserver/Helpers.h"

namespace localserver::test {
namespace {

// Runs the event loop until the condition holds or 60 seconds have passed. The condition is called
// many times and once more at the end, so it must not have side effects.
bool waitFor(const std::function<bool()>& condition) {
  const QDeadlineTimer limit(60'000);
  while (!condition() && !limit.hasExpired()) QCoreApplication::processEvents();
  // Asked again because the last round of events before the time limit may have fulfilled the
  // condition.
  return condition();
}

// A real connection, on which the test writes and reads the texts itself.
class RawClient {
 public:
  // Returns once the connection stands or has closed again, so a test can call `say` at once. The
  // handlers are connected before `open`, so that no early text or disconnection is missed.
  explicit RawClient(const QString& address, const QString& origin = "*") : socket_(origin) {
    QObject::connect(&socket_, &QWebSocket::textMessageReceived, &socket_,
                     [this](const QString& text) { heard_.append(text); });
    QObject::connect(&socket_, &QWebSocket::disconnected, &socket_, [this] { closed_ = true; });
    socket_.open(QUrl(address));
    // A connection that opens and closes within one round of events is never seen as connected;
    // `closed_` ends the wait for it.
    waitFor([&] { return closed_ || socket_.state() == QAbstractSocket::ConnectedState; });
  }
  // `socket_` is declared first and so destroyed last, when `heard_` and `closed_` are already
  // gone. Without this line, a signal from the dying socket would write to them.
  ~RawClient() { socket_.disconnect(&socket_); }

  // Single quotes become double ones, so that tests can write JSON without escapes. A text that
  // needs a real apostrophe cannot be sent this way.
  void say(const QString& text) { socket_.sendTextMessage(QString(text).replace('\'', '"')); }
  // The next text; empty when none comes.
  QString next() {
    // Texts that came before the connection closed are still handed out one by one. Only a closed
    // connection with an empty list, or the time limit, gives an empty string.
    if (!waitFor([&] { return closed_ || !heard_.isEmpty(); }) || heard_.isEmpty()) return {};
    return heard_.takeFirst().replace('"', '\'');
  }
  // `close` performs the closing handshake of the WebSocket protocol, while `abort` drops the line
  // without it. The other side can tell the two apart.
  void end(bool closesNormally) { closesNormally ? socket_.close() : socket_.abort(); }
  bool closes() {
    return waitFor([&] { return closed_; });
  }

 private:
  QWebSocket socket_;
  QStringList heard_;
  bool closed_ = false;
};

TEST(Server, AnswersJsonInLobbyAndRoom) {
  QStringList log;
  Server::Options options;
  // The server keeps a reference to `log` through this lambda, so `log` is declared before the
  // server and outlives it.
  options.log = [&](const QString& line) { log.append(line); };
  Server server(options);
  RawClient lobby(server.lobbyAddress());
  // This text gets no answer and does not end the connection: the first text read below already
  // belongs to the ping.
  lobby.say("no JSON");
  lobby.say("{'template':'ping','requestId':'r0_ping'}");
  EXPECT_EQ(lobby.next(),
            "{'requestId':'r0_ping','success':true,'result':{'maintenanceMode':false}}");
  // Both the receipt and the guest id are `a1b2`, so one search of the log covers the two. A
  // refusal carries a list with a code as its result, not an object.
  lobby.say("{'template':'loginPlayer','responseObject':'a1b2','guestId':'a1b2','requestId':'r1'}");
  EXPECT_EQ(lobby.next(), "{'requestId':'r1','success':false,'result':['NOT_REGISTERED']}");
  EXPECT_FALSE(log.join('\n').contains("a1b2")) << "ids and receipts stay out of the log";

  RawClient room("ws://" + server.rooms().address() + "/websocket");
  room.say("{'template':'testConnection','userId':'1001','sessionId':'S1'}");
  EXPECT_EQ(room.next(), "{'template':'testConnection'}");
  // This server was given no session `S1`, so the request to join is answered with `kicked`. The
  // connection test above passes with the same ids, as it does not depend on a login.
  room.say("{'template':'JOINROOM','tableId':1,'userId':'1001','sessionId':'S1'}");
  EXPECT_EQ(room.next(), "{'template':'kicked','message':'Please log in again.'}");
}

// A player who closes the game leaves the table; one whose connection breaks plays on.
TEST(Server, DistinguishesClosingFromALostConnection) {
  // Each way of ending gets a new server, so that the count of games starts at 0 both times.
  for (const bool closesNormally : {true, false}) {
    Server server;
    Account& player = server.world().accounts.add({});
    player.chips = 5000;
    server.world().accounts.addSession(player, "S1");
    RawClient room("ws://" + server.rooms().address() + "/websocket");
    room.say("{'template':'JOINROOM','tableId':1,'userId':'" + player.id + "','sessionId':'S1'}");
    while (player.staked == 0) ASSERT_NE(room.next(), "");
    room.end(closesNormally);
    // The stake returns to 0 in both cases, so this alone does not tell them apart. `games` does:
    // it stays 0 for the player who left, and becomes 1 when the round was played to its end
    // without a connection.
    EXPECT_TRUE(waitFor([&] { return player.staked == 0; }));
    EXPECT_EQ(player.games, closesNormally ? 0 : 1);
  }
}

// Stops a server while a player has chips at stake, then starts a second one from the same
// options. The two share nothing but `accounts.json`.
TEST(Server, ReturnsStakesWhenItShutsDown) {
  const QTemporaryDir folder;
  Server::Options options;
  options.world.accounts = folder.filePath("accounts.json");
  std::optional<Server> server(options);
  Account& player = server->world().accounts.add({});
  player.chips = 5000;
  server->world().accounts.addSession(player, "S1");
  // A copy, because `player` refers into the first server and dangles after `reset`.
  const QString id = player.id;
  RawClient room("ws://" + server->rooms().address() + "/websocket");
  room.say("{'template':'JOINROOM','tableId':1,'userId':'" + id + "','sessionId':'S1'}");
  while (player.staked == 0) ASSERT_NE(room.next(), "");
  server.reset();
  server.emplace(options);
  // The second server knows the player only from the file, so 5000 shows that the stake was given
  // back before the accounts were stored.
  EXPECT_EQ(server->world().accounts.byId(id)->chips, 5000);
}

// Browsers send the address of the page as the origin, or `null` for pages without one, such as
// sandboxed frames. Both are turned away, while the `*` that `RawClient` sends by default is
// accepted.
TEST(Server, RejectsConnectionsFromWebPages) {
  Server server;
  for (const char* page : {"http://example.org", "null"}) {
    RawClient lobby(server.lobbyAddress(), page);
    EXPECT_TRUE(lobby.closes()) << page;
  }
}

// A rule names a place, a request or `*`, an optional number of uses and an action:
// `lobby:ping=1*cut` cuts the connection at the next ping and is then used up.
TEST(Server, SimulatesFaultsOnDemand) {
  Server server;
  // A fault and the answer that it brings. If the answer is empty, the connection closes.
  const char* cases[][2] = {
      {"lobby:ping=1*error:NotEnoughChips?CV=1000",
       "{'requestId':'r','success':false,'result':['NotEnoughChips?CV=1000']}"},
      {"lobby:*=1*with:{\"result\":{\"maintenanceMode\":true}}",
       "{'requestId':'r','success':true,'result':{'maintenanceMode':true}}"},
      {"lobby:ping=1*raw:no JSON", "no JSON"},
      {"lobby:ping=1*delay:20",
       "{'requestId':'r','success':true,'result':{'maintenanceMode':false}}"},
      {"lobby:ping=1*cut", ""},
      {"lobby:ping=1*lost", ""},
      {"lobby:connect=1*cut", ""},
  };
  // Nothing clears the rules between the cases. Each has the count `1*` and is spent by its own
  // client, so it cannot spoil the next case.
  for (const auto& [rule, answer] : cases) {
    server.faults().add(rule);
    RawClient client(server.lobbyAddress());
    // In the `connect` case the line is cut before any request, so this text goes nowhere and
    // `next` returns empty.
    client.say("{'template':'ping','requestId':'r'}");
    EXPECT_EQ(client.next(), answer) << rule;
  }
  // The `*` also covers `loginPlayer`, but the login of an unknown guest is refused and the
  // refusal must arrive unchanged.
  server.faults().add("lobby:*=2*with:{\"result\":{\"maintenanceMode\":true}}");
  RawClient newcomer(server.lobbyAddress());
  newcomer.say("{'template':'loginPlayer','guestId':'new','requestId':'r'}");
  EXPECT_EQ(newcomer.next(), "{'requestId':'r','success':false,'result':['NOT_REGISTERED']}")
      << "\"with\" does not change refusals";
  // The rule above allows two uses and would otherwise replace the answers to the pings below.
  server.faults().clear();
  server.faults().add("lobby:ping=1*silence");
  RawClient client(server.lobbyAddress());
  client.say("{'template':'ping','requestId':'r1'}");
  client.say("{'template':'ping','requestId':'r2'}");
  // The first text to arrive answers `r2`, so `r1` was swallowed while the connection stayed
  // usable.
  EXPECT_TRUE(client.next().contains("r2"));
  // In turn: an empty rule, one without an action, an unknown place and an unknown action.
  for (const char* rule : {"", "lobby:ping", "cellar:ping=cut", "lobby:ping=dance"}) {
    EXPECT_THROW(server.faults().add(rule), platform::Error) << rule;
  }
}

// Serves a temporary folder in which `secret.txt` lies beside `static`, not in it, so a request
// that climbs out of `static` would find something to return. `folder_` is declared first because
// the server works in it and must be destroyed before it.
class WebHostTest : public testing::Test {
 protected:
  WebHostTest() {
    QDir(folder_.path()).mkpath("static");
    write("secret.txt", "secret");
    write("static/version.xml", "<version/>");
    write("static/english.json", R"({"Alert_OK":"OK"})");
    Server::Options options;
    options.web.files = options.world.texts = folder_.filePath("static");
    options.web.gameLogs = folder_.filePath("logs");
    server_ = std::make_unique<Server>(options);
  }

  void write(const char* name, const char* text) {
    QFile file(folder_.filePath(name));
    // ASSERT leaves only this function, not the test; a file that could not be written shows up as
    // a failure here and again in the test that needs it.
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(text);
  }

  // The body, or the status when it is an error.
  QString fetch(const QString& path, const std::optional<QByteArray>& form = {}) {
    // The path is appended as it stands, so `/static//version.xml` reaches the server with a
    // double slash at its start as well.
    QNetworkRequest request(QUrl(server_->webAddress() + path));
    request.setHeader(QNetworkRequest::ContentTypeHeader, "application/x-www-form-urlencoded");
    // Any form makes this a POST, even an empty one: `fetch(path, "")` posts an empty body,
    // whereas `fetch(path)` is a GET.
    const std::unique_ptr<QNetworkReply> reply(form ? network_.post(request, *form)
                                                    : network_.get(request));
    EXPECT_TRUE(waitFor([&] { return reply->isFinished(); }));
    const QString status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toString();
    return status == "200" ? QString::fromUtf8(reply->readAll()) : status;
  }

  QTemporaryDir folder_;
  std::unique_ptr<Server> server_;
  QNetworkAccessManager network_;
};

TEST_F(WebHostTest, AnswersFileAndScriptRequests) {
  // The paths cover queries that begin with `?&` or a bare `&`, doubled slashes, and attempts to
  // leave the folder with an encoded slash (`%2F`) or encoded dots (`%2E%2E`). The data of the
  // last case decodes to `[{}]`.
  const std::pair<const char*, const char*> cases[] = {
      {"static/version.xml?&v=0.1.7", "<version/>"},
      {"/static//version.xml", "<version/>"},
      {"static/version.xml&width=74&height=74", "<version/>"},
      {"static/missing.png", "404"},
      {"static/..%2Fsecret.txt", "404"},
      {"static/%2E%2E/secret.txt", "404"},
      {"static//etc/passwd", "404"},
      {"utils/maintenance.php", "OFF"},
      {"get_extended_access_token.php?access_token=T", "T-long"},
      {"API/Clicks?Token=T&Data=%5B%7B%7D%5D", "{}"},
  };
  for (const auto& [path, body] : cases) EXPECT_EQ(fetch(path), body) << path;
  EXPECT_EQ(fetch("static/getLocalisations", "v=1&locale=en_US"),
            R"({"success":true,"result":{"localisation":{"Alert_OK":"OK"}}})");
  // The locale decodes to `../secret`. It is refused as a bad request instead of being used as
  // part of a file name.
  EXPECT_EQ(fetch("static/getLocalisations", "v=1&locale=..%2Fsecret"),
            R"({"success":false,"result":["BadRequest"]})");
}

TEST_F(WebHostTest, ServesNoLogsUnlessConfigured) {
  // These options name no folder for logs. An empty path would mean the current directory, which
  // the test therefore moves to where `secret.txt` lies.
  server_ = std::make_unique<Server>();
  const QString before = QDir::currentPath();
  QDir::setCurrent(folder_.path());
  EXPECT_EQ(fetch("logs/secret.txt"), "404");
  // The current directory belongs to the whole process, and this folder is deleted after the test.
  // The check above is an EXPECT, so this line is reached even when it fails.
  QDir::setCurrent(before);
}

TEST_F(WebHostTest, AcceptsFaultRulesAtRunTime) {
  // An empty string from `fetch` stands for status 200 with an empty body, so the rule was
  // accepted.
  EXPECT_EQ(fetch("control/faults", "http:maintenance.php=1*raw:ON"), "");
  EXPECT_EQ(fetch("utils/maintenance.php"), "ON");
  EXPECT_EQ(fetch("utils/maintenance.php"), "OFF");
  // Without a count the rule stays in force until it is cleared. It must not apply to
  // `control/faults` itself, or the next request could not remove it.
  EXPECT_EQ(fetch("control/faults", "http:*=error:503"), "");
  EXPECT_EQ(fetch("static/version.xml"), "503");
  // An empty body clears all rules, although `faults().add("")` throws.
  EXPECT_EQ(fetch("control/faults", ""), "");
  EXPECT_EQ(fetch("static/version.xml"), "<version/>");
  EXPECT_EQ(fetch("control/faults", "nonsense"), "400");
  EXPECT_EQ(fetch("control/faults"), "403")
      << "GET must be refused: a picture on a web page could send it";
}

TEST_F(WebHostTest, ChangesPlayers) {
  Account& player = server_->world().accounts.add({});
  player.nick = "Ann";
  // The request names no player; the change goes to the only account there is. Fields that it
  // leaves out, such as the nick, keep their values.
  EXPECT_EQ(fetch("control/players", R"({"chips":500,"games":1})"), "");
  EXPECT_EQ(player.chips, 500);
  EXPECT_EQ(player.games, 1);
  EXPECT_EQ(player.nick, "Ann");
  // One unknown key, here `chps`, rejects the whole request: the valid `chips` beside it is not
  // applied either.
  EXPECT_EQ(fetch("control/players", R"({"chips":1,"chps":500})"), "400");
  EXPECT_EQ(player.chips, 500);
}

TEST_F(WebHostTest, ServesTheLogsOfGames) {
  RawClient room("ws://" + server_->rooms().address() + "/websocket");
  room.say("{'template':'testConnection'}");
  // Waits for the answer, so that the server has handled the text before the test looks for its
  // log.
  room.next();
  const QStringList logs = QDir(folder_.filePath("logs")).entryList(QDir::Files);
  // An ASSERT, because `logs[0]` below would read past the end of an empty list.
  ASSERT_EQ(logs.size(), 1);
  const QString log = fetch("logs/" + logs[0]);
  EXPECT_TRUE(log.startsWith("[websocket] [")) << log.toStdString();
  EXPECT_TRUE(log.endsWith("] [DEBUG] in << {\"template\":\"testConnection\"}\n"));
}

}  // namespace
}  // namespace localserver::test
