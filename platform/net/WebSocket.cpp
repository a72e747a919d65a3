#include "platform/net/WebSocket.h"

#include <QWebSocket>

#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/net/Awaited.h"
#include "platform/net/Network.h"

namespace platform {

// The network's side of a socket, which holds ours until it is over.
struct WebSocket::Connection : Object {
  struct Running {
    QList<Ref<Connection>> connections;
    ~Running() {
      for (const Ref<Connection>& connection : std::exchange(connections, {})) connection->drop();
    }
  };

  static Running& running() {
    static PerRun<Running> all;
    return *all;
  }

  Connection(WebSocket* owner, const QString& origin)
      : socket(owner), wire(new QWebSocket(origin)) {}

  void drop() {
    const Ref<Connection> self(this);
    if (!wire) return;
    QWebSocket* gone = std::exchange(wire, nullptr);
    gone->disconnect();
    gone->close();
    gone->deleteLater();
    awaited.reset();
    running().connections.removeOne(self);
    socket.reset();
  }

  Ref<WebSocket> socket;
  QWebSocket* wire;
  bool opened = false;
  std::optional<Awaited> awaited;
};

WebSocket::WebSocket(const QString& address, const QString& origin)
    : address_(address), origin_(origin) {}
WebSocket::~WebSocket() = default;

bool WebSocket::isOpen() const { return connection_ && connection_->opened; }

void WebSocket::connect() {
  if (connection_) return;
  connection_ = make<Connection>(this, origin_);
  Connection::running().connections += connection_;
  connection_->awaited.emplace();
  QWebSocket* wire = connection_->wire;
  QObject::connect(wire, &QWebSocket::connected, [this] {
    connection_->opened = true;
    connection_->awaited.reset();
    dispatchEvent("open");
  });
  QObject::connect(wire, &QWebSocket::textMessageReceived, [this](const QString& text) {
    connection_->awaited.reset();
    dispatchEvent(make<MessageEvent>(text, false));
  });
  QObject::connect(wire, &QWebSocket::binaryMessageReceived, [this](const QByteArray& data) {
    dispatchEvent(make<MessageEvent>(QString::fromLatin1(data), true));
  });
  QObject::connect(wire, &QWebSocket::disconnected, [this] { end(QString()); });
  QObject::connect(wire, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error),
                   [this, wire](QAbstractSocket::SocketError) { end(wire->errorString()); });
  Network::get().addEventListener("lost", callback(this, &WebSocket::lose));
  if (Network::get().isReachable())
    wire->open(QUrl(address_));
  else
    after(0, callback(this, &WebSocket::lose));
}

void WebSocket::lose() { end("The connection is lost"); }

// The first end that is reported counts; what the network says afterwards reaches nobody.
void WebSocket::end(const QString& error) {
  const Ref<WebSocket> self(this);
  const Ref<Connection> connection = std::exchange(connection_, nullptr);
  if (!connection) return;
  const bool opened = connection->opened;
  connection->drop();
  // Only a closing frame ends a connection without an error.
  if (!opened) dispatchEvent(make<ErrorEvent>("connectionFail", error));
  if (opened && !error.isNull()) dispatchEvent(make<ErrorEvent>("abnormalClose", error));
  dispatchEvent("closed");
}

void WebSocket::sendText(const QString& text) {
  if (!isOpen()) return;
  connection_->awaited.emplace();
  connection_->wire->sendTextMessage(text);
}

void WebSocket::close() {
  const Ref<WebSocket> self(this);
  const Ref<Connection> connection = std::exchange(connection_, nullptr);
  if (!connection) return;
  const bool opened = connection->opened;
  connection->drop();
  if (opened) dispatchEvent("closed");
}

}  // namespace platform
