#pragma once

#include "localserver/Server.h"
#include "platform/Json.h"

namespace localserver::test {

// Takes single quotes, which keep JSON readable.
inline Value json(QString text) { return platform::json::parse(text.replace('\'', '"')); }

// Whether `actual` has all that is expected. It may have more.
inline bool has(const Value& actual, const Value& expected) {
  if (expected.isList()) {
    if (!actual.isList() || actual.size() != expected.size()) return false;
    for (qsizetype i = 0; i < expected.size(); ++i) {
      if (!has(actual.at(i), expected.at(i))) return false;
    }
    return true;
  }
  if (!expected.isObject()) return actual == expected;
  for (const QString& key : expected.keys()) {
    if (!has(actual[key], expected[key])) return false;
  }
  return actual.isObject();
}

// Keeps the messages that one client gets.
class TestClient : public Line {
 public:
  void send(const Value& message) override { received.append(message.copy()); }
  bool answers() const override { return !isSilent; }
  bool isGone() const override { return isSilent && !returnsSoon; }

  // The latest message of a kind; absent when there was none.
  Value last(const char* name) const {
    for (auto message = received.rbegin(); message != received.rend(); ++message) {
      if ((*message)["template"].toText() == name) return *message;
    }
    return {};
  }
  int count(const char* name) const {
    return static_cast<int>(
        std::count_if(received.begin(), received.end(),
                      [&](const Value& message) { return message["template"].toText() == name; }));
  }

  QList<Value> received;
  bool isSilent = false;
  bool returnsSoon = false;
};

// The lobby and the rooms without sockets, on a clock that the test moves.
class TestServer {
 public:
  explicit TestServer(const QString& accounts = {}, const Times& times = {})
      : world(clock, options(accounts), [this](const QString& line) { log.append(line); }),
        rooms(world, times),
        lobby(world, rooms) {}

  // The whole answer.
  Value ask(const char* method, const QString& parameters = "{}") {
    const Value request = json(parameters);
    request.set("template", method);
    request.set("requestId", "r0");
    if (!session.isEmpty()) request.set("userId", user);
    if (!session.isEmpty()) request.set("sessionId", session);
    TestClient client;
    lobby.hear(client, request);
    EXPECT_EQ(client.received.size(), 1);
    return client.received.value(0);
  }
  Value result(const char* method, const QString& parameters = "{}") {
    const Value answer = ask(method, parameters);
    EXPECT_TRUE(answer["success"].toFlag())
        << method << platform::json::write(answer).toStdString();
    return answer["result"];
  }
  void login(const Value& welcome) {
    user = welcome["userId"].toText();
    session = welcome["sessionId"].toText();
  }
  // Registers a new guest. The next requests are his.
  Account& enter(const char* device = "a1b2") {
    session.clear();
    login(result("registerPlayerNew", QString("{'guestId':'%1','locale':'en_US'}").arg(device)));
    return *world.accounts.byId(user);
  }

  QStringList log;
  SteppedClock clock;
  World world;
  Rooms rooms;
  Lobby lobby;
  QString user;
  QString session;

 private:
  static World::Options options(const QString& accounts) {
    World::Options options = Server::Options().world;
    options.accounts = accounts;
    options.seed = 1;
    return options;
  }
};

}  // namespace localserver::test
