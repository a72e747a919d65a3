/*
 * Checks a web socket client against a real server in the same process. Stepping the run lets both
 * ends work, and the client's events are written into one list. Each check waits until enough
 * events have come, compares the whole list and empties it for the next one. The tests cover
 * messages, closing from either side, lost lines, refused connections and the life of the socket.
 */
#include <gtest/gtest.h>

#include <QDeadlineTimer>
#include <QTcpServer>
#include <QTcpSocket>
#include <QWebSocket>
#include <QWebSocketServer>

#include "TestRun.h"
#include "platform/net/Network.h"
#include "platform/net/WebSocket.h"

using namespace platform;

namespace {

// The server's end of the connection is in the same process.
class WebSocketTest : public TestRun {
 protected:
  WebSocketTest() {
    QObject::connect(&server, &QWebSocketServer::newConnection, [this] {
      // A new connection replaces the previous peer, which lets one test open the same socket
      // several times.
      peer.reset(server.nextPendingConnection());
      QObject::connect(peer.get(), &QWebSocket::textMessageReceived,
                       [this](const QString& text) { peer->sendTextMessage("got " + text); });
    });
    listen();
  }

  void listen() {
    for (const char* type :
         {"open", "ping", "pong", "ioError", "connectionFail", "abnormalClose", "closed"}) {
      socket->addEventListener(type, callback([this, type] { heard += type; }));
    }
    socket->addEventListener("message", callback([this](MessageEvent& event) {
                               heard += (event.binary ? "binary " : "") + event.text;
                             }));
  }
  void open() {
    socket->connect();
    // Connecting only starts here; the result must not be reported before the run is stepped.
    EXPECT_TRUE(heard.isEmpty());
    expect({"open"});
  }
  // The system carries the data: they arrive soon, but not after a known number of steps.
  void waitFor(const std::function<bool()>& condition) {
    // A limit in real time, so that a missing event fails the test instead of hanging it.
    const QDeadlineTimer limit(60'000);
    while (!condition() && !limit.hasExpired()) run.step(0);
  }
  void expect(const QStringList& events) {
    waitFor([&] { return heard.size() >= events.size(); });
    // Runs a little longer after the expected number has arrived, so that a surplus event also
    // shows up in the comparison.
    run.step(100);
    EXPECT_EQ(heard, events);
    heard.clear();
  }
  // The code with which the connection was closed, as the other end has received it.
  QWebSocketProtocol::CloseCode farewell() {
    waitFor([&] { return peer->state() == QAbstractSocket::UnconnectedState; });
    return peer->closeCode();
  }

  QWebSocketServer server{"test", QWebSocketServer::NonSecureMode};
  // Members are set up in the order of their declaration. The server has to listen before the
  // socket below asks it for its address.
  const bool listening = server.listen(QHostAddress::LocalHost);
  std::unique_ptr<QWebSocket> peer;
  QStringList heard;
  Ref<WebSocket> socket = make<WebSocket>(server.serverUrl().toString());
};

}  // namespace

TEST_F(WebSocketTest, SendsAndReceivesMessages) {
  open();
  EXPECT_EQ(peer->origin(), "*");
  socket->sendText(QString::fromUtf8("{\"é\":1}"));
  expect({QString::fromUtf8("got {\"é\":1}")});
  bool answered = false;
  QObject::connect(peer.get(), &QWebSocket::pong, [&] { answered = true; });
  // The client answers by itself; the test sends no pong.
  peer->ping();
  expect({"ping"});
  EXPECT_TRUE(answered);
  socket->ping();
  expect({"pong"});
  // Splits the next messages into frames of 3 bytes, which the client must put together again and
  // report as one message each.
  peer->setOutgoingFrameSize(3);
  peer->sendTextMessage("in several pieces");
  peer->sendBinaryMessage("\x01\x02");
  expect({"in several pieces", "binary \x01\x02"});
}

TEST_F(WebSocketTest, ReportsClosingOnceAndImmediately) {
  open();
  // Sent before the close, but the run is not stepped in between, so the client has not yet read
  // it and must not report it afterwards.
  peer->sendTextMessage("too late");
  socket->close();
  EXPECT_EQ(heard, QStringList{"closed"});
  EXPECT_FALSE(socket->isOpen());
  // Closing again and sending on a closed socket are both silent, which is why the list below
  // still holds a single "closed".
  socket->close();
  socket->sendText("nowhere");
  EXPECT_EQ(farewell(), QWebSocketProtocol::CloseCodeNormal);
  expect({"closed"});

  socket->connect();
  // Given up before it was ever open, the connection reports nothing at all.
  socket->close();
  expect({});
}

TEST_F(WebSocketTest, ALineThatIsGivenUpSaysNoFarewell) {
  open();
  socket->sayNoFarewell();
  socket->close();
  // The other end reads this code when a connection ends without a closing message.
  EXPECT_EQ(farewell(), QWebSocketProtocol::CloseCodeGoingAway);
}

TEST_F(WebSocketTest, ClosingInAListenerStopsFurtherMessages) {
  // Runs after the listener that writes messages down, so "one" is still noted. The second message
  // may already have arrived by then and must be dropped.
  socket->addEventListener("message", callback([&] { socket->close(); }));
  open();
  peer->sendTextMessage("one");
  peer->sendTextMessage("two");
  expect({"one", "closed"});
}

TEST_F(WebSocketTest, ReportsHowTheConnectionEnded) {
  open();
  peer->close(QWebSocketProtocol::CloseCodeGoingAway);
  expect({"closed"});
  open();
  // Cuts the line without a closing message; the socket reports that first and then the usual
  // "closed".
  peer->abort();
  expect({"abnormalClose", "closed"});
  open();
  // Ends the open connection and also makes the next attempt fail, as the last two lines show.
  Network::get().setReachable(false);
  expect({"abnormalClose", "closed"});
  socket->connect();
  expect({"connectionFail", "closed"});
}

TEST_F(WebSocketTest, ReportsFailedConnections) {
  QTcpServer host;
  host.listen(QHostAddress::LocalHost);
  // Accepts the connection but answers the handshake with a refusal.
  QObject::connect(&host, &QTcpServer::newConnection, [&] {
    host.nextPendingConnection()->write("HTTP/1.1 403 Forbidden\r\nContent-Length: 0\r\n\r\n");
  });
  const QString port = QString::number(host.serverPort());
  // Covers a refused handshake, encryption that the host does not speak, a port of the system's
  // own range, a wrong scheme, a missing host and an empty address. All must end in the same two
  // events.
  for (const QString& address :
       {"ws://127.0.0.1:" + port, "wss://127.0.0.1:" + port, QString("ws://127.0.0.1:1"),
        "http://127.0.0.1:" + port, QString("ws://"), QString()}) {
    socket = make<WebSocket>(address);
    // The listeners belong to the old socket, so the new one needs its own.
    listen();
    socket->connect();
    // Even an address that can be rejected at once is reported later, never from within connect().
    EXPECT_TRUE(heard.isEmpty()) << address.toStdString();
    expect({"connectionFail", "closed"});
  }
}

TEST_F(WebSocketTest, StaysAliveUntilClosed) {
  open();
  // Gives up the test's only strong reference and keeps a weak one. The open connection must hold
  // the socket until "closed" has been sent, and then let it go.
  const Weak<WebSocket> running = std::exchange(socket, nullptr).get();
  ASSERT_TRUE(running);
  peer->sendTextMessage("still there");
  expect({"still there"});
  peer->close();
  expect({"closed"});
  EXPECT_FALSE(running);
}
