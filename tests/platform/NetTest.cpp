/*
 * Tests addresses, HTTP loads and WebSockets against servers that run inside the test on the local
 * host. The servers answer only while `run` steps, so a test starts something, steps, and then
 * compares. Events are collected in lists and compared whole, which also catches an event that is
 * doubled or out of order. Whether the network is reachable is shared state, so a test that
 * switches it off does so after the steps that need it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QHttpServer>
#include <QWebSocket>
#include <QWebSocketServer>

#include "TestRun.h"
#include "platform/net/Address.h"
#include "platform/net/HttpLoader.h"
#include "platform/net/Network.h"
#include "platform/net/WebSocket.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class NetTest : public TestRun {
 protected:
  NetTest() {
    sockets.listen(QHostAddress::LocalHost);
    QObject::connect(&sockets, &QWebSocketServer::newConnection, [this] {
      // Holds only the latest connection; a new one deletes the one before.
      peer.reset(sockets.nextPendingConnection());
      QObject::connect(peer.get(), &QWebSocket::textMessageReceived,
                       [this](const QString& text) { peer->sendTextMessage("echo " + text); });
    });
  }

  Ref<WebSocket> connected() {
    const Ref<WebSocket> socket = make<WebSocket>(sockets.serverUrl().toString());
    // The listeners are added before connect(), so no event is missed. The socket is returned
    // while still connecting.
    for (const char* type : {"open", "connectionFail", "abnormalClose", "closed"}) {
      socket->addEventListener(type, callback([this](Event& event) { heard += event.type(); }));
    }
    socket->addEventListener("message",
                             callback([this](MessageEvent& event) { heard += event.text; }));
    socket->connect();
    return socket;
  }

  // What comes of a load: status, end and text.
  QStringList load(const HttpRequest& request) {
    QStringList result;
    const Ref<HttpLoader> loader = make<HttpLoader>();
    for (const char* type : {"complete", "ioError"}) {
      loader->addEventListener(type, callback([&](Event& event) { result += event.type(); }));
    }
    loader->load(request);
    // The end must not be reported from within load(), before a caller could react to it.
    EXPECT_TRUE(result.isEmpty());
    run.stepUntil([&] { return !result.isEmpty(); }, 60000);
    // Steps on after the first end, so that a second one would show up in the result.
    run.step(100);
    return result += loader->data();
  }

  QWebSocketServer sockets{"test", QWebSocketServer::NonSecureMode};
  // Declared after `sockets` and so destroyed before it. The server is the parent of its
  // connections and would otherwise delete this one first, leaving it to be deleted twice.
  std::unique_ptr<QWebSocket> peer;
  QStringList heard;
};

}  // namespace

TEST_F(NetTest, AddressesNameFilesOrTheNetwork) {
  const auto file = [&](const QString& text) { return Address::resolve(text).location; };
  const QString version = run.options().resources + "/static/version.xml";
  // A query is dropped whether it starts with "?" or just "&", and a leading slash still means the
  // resources folder.
  for (const char* text : {"static/version.xml", "/static/version.xml", "static/version.xml?&v=1",
                           "static/version.xml&width=74", "static/x/../version.xml"}) {
    EXPECT_EQ(file(text), version) << text;
  }
  EXPECT_EQ(Address::resolve("HTTPS://a.b/c").kind, Address::Kind::Network);
  // Refused are paths that climb out of the resources, paths that end at the folder itself, and
  // schemes not meant for loading.
  for (const char* text :
       {"", "..", "static/../../x", "file:///etc/passwd", "ftp://a.b/c", "a/.."}) {
    EXPECT_EQ(Address::resolve(text).kind, Address::Kind::Invalid) << text;
  }
}

TEST_F(NetTest, EveryLoadEndsOnce) {
  QHttpServer web;
  web.route("/echo", [](const QHttpServerRequest& request) { return request.body(); });
  web.route("/fault", [] {
    return QHttpServerResponse("text/plain", "reason", QHttpServerResponse::StatusCode::NotFound);
  });
  const QString root = QString("http://127.0.0.1:%1/").arg(web.listen(QHostAddress::LocalHost));
  // A space becomes %20 rather than a plus, and the "&" within a value becomes %26, so it cannot
  // be taken for a separator.
  const Value form = Value::object({{"a b", "1&2"}, {"c", 3}});
  EXPECT_THAT(load({root + "echo", "POST", form}), ElementsAre("complete", "a%20b=1%262&c=3"));
  // The body of an error reply is still handed over.
  EXPECT_THAT(load({root + "fault"}), ElementsAre("ioError", "reason"));
  EXPECT_THAT(load({"no such file"}), ElementsAre("ioError", ""));
  Network::get().setReachable(false);
  EXPECT_THAT(load({root + "echo"}), ElementsAre("ioError", ""));
}

TEST_F(NetTest, ASocketClosedInItsOwnMessageIsSilentAfterwards) {
  const Ref<WebSocket> socket = connected();
  socket->addEventListener("open", callback([&] {
                             socket->sendText("1");
                             socket->sendText("2");
                           }));
  // Both texts are echoed, but the socket closes on the first, so "echo 2" must not be heard.
  socket->addEventListener("message", callback([&] { socket->close(); }));
  run.step(500);
  EXPECT_THAT(heard, ElementsAre("open", "echo 1", "closed"));
}

TEST_F(NetTest, ALostConnectionIsAnErrorAndACloseIsNone) {
  const auto after = [&](const std::function<void()>& what) {
    heard.clear();
    const Ref<WebSocket> socket = connected();
    // Waits for both ends, since the client may be open before `peer` is set, or the other way
    // round.
    run.stepUntil([&] { return socket->isOpen() && peer; });
    what();
    run.stepUntil([&] { return heard.contains("closed"); });
    return heard;
  };
  EXPECT_THAT(after([&] { peer->close(); }), ElementsAre("open", "closed"));
  // Without this the old peer would satisfy the wait in the next round before the new connection
  // arrives.
  peer.reset();
  EXPECT_THAT(after([&] { peer->abort(); }), ElementsAre("open", "abnormalClose", "closed"));
  peer.reset();
  EXPECT_THAT(after([] { Network::get().setReachable(false); }),
              ElementsAre("open", "abnormalClose", "closed"));
  heard.clear();
  // The network is still unreachable, so the socket never opens. Nobody keeps the returned
  // reference, yet its events arrive.
  connected();
  run.step(10);
  EXPECT_THAT(heard, ElementsAre("connectionFail", "closed"));
}
