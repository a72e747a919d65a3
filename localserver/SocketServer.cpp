#include "localserver/SocketServer.h"

#include <QTcpSocket>
#include <QTimer>
#include <QWebSocket>
#include <QWebSocketCorsAuthenticator>

#include "localserver/GameLog.h"
#include "platform/Error.h"
#include "platform/Json.h"

namespace localserver {

namespace {

constexpr quint64 kLongestMessage = 1 << 20;
constexpr int kPulse = 5000;  // milliseconds between pings

// Merges objects member by member. Any other value is replaced by that of `extra`.
Value merged(const Value& value, const Value& extra) {
  if (!value.isObject() || !extra.isObject()) return extra;
  const Value result = Value::object();
  for (const QString& key : value.keys()) result.set(key, value[key]);
  for (const QString& key : extra.keys()) result.set(key, merged(value[key], extra[key]));
  return result;
}

}  // namespace

class SocketServer::Connection : public QObject, public Line {
 public:
  Connection(SocketServer& server, QWebSocket* socket)
      : QObject(&server), server_(server), socket_(socket) {
    socket->setParent(this);
    if (!server.records_.isEmpty()) record_ = std::make_unique<GameLog>(server.records_);
    connect(socket, &QWebSocket::pong, this, &Connection::noteSign);
    // No pings in the lobby: nobody waits for the player there, and each ping wakes a phone's
    // radio.
    if (server.place_ != "room") return;
    auto* pulse = new QTimer(this);
    connect(pulse, &QTimer::timeout, this, &Connection::ping);
    pulse->start(kPulse);
  }

  void send(const Value& message) override {
    const auto fault = faultFor(message);
    if (!fault) return write(message);
    const bool refused = message["success"] == Value(false);
    switch (fault->kind) {
      case Fault::Kind::Cut:
      case Fault::Kind::Lost:
        return cut();
      case Fault::Kind::Silence:
        return;
      case Fault::Kind::Delay:
        return later(*fault, [=, this] { write(message); });
      case Fault::Kind::With:
        return write(refused ? message : merged(message, platform::json::parse(fault->detail)));
      default:
        socket_->sendTextMessage(fault->detail);
    }
  }

  // Applies a fault to the next message that is sent.
  void change(const Fault& fault) { change_ = fault; }
  void later(const Fault& fault, const std::function<void()>& call) {
    auto* message = new QObject(this);
    Clock& clock = server_.clock_;
    connect(message, &QObject::destroyed, [=, &clock] { clock.forget(message); });
    clock.after(message, fault.detail.toInt(), [=] {
      message->deleteLater();
      call();
    });
  }
  // Deferred: closing at once would call the listener back while it is still sending.
  void cut() {
    QTimer::singleShot(0, this, [this] {
      noteBreak();
      socket_->abort();
    });
  }
  void noteBreak() { broken_ = true; }
  bool answers() const override { return owedPongs_ < 2; }
  bool isGone() const override { return owedPongs_ > 3; }
  void noteSign() { owedPongs_ = 0; }
  // Tells the listener whether the client left on purpose. The close code alone does not say, so
  // breaks are noted.
  void end() {
    const bool closed =
        !broken_ && !server_.ends_ && socket_->closeCode() == QWebSocketProtocol::CloseCodeNormal;
    closed ? server_.listener_.closed(*this) : server_.listener_.lost(*this);
  }

 private:
  // Detects dead connections. A client that is silent because of a fault does not count as dead.
  void ping() {
    if (server_.faults_.silences(server_.place_)) return;
    ++owedPongs_;
    socket_->ping();
  }

  std::optional<Fault> faultFor(const Value& message) {
    // Answers of the lobby have no name: their fault was chosen when the request came.
    if (change_ || !message.has(u"template")) return std::exchange(change_, std::nullopt);
    return server_.faults_.take(server_.place_, message["template"].toText(), true);
  }

  void write(const Value& message) {
    server_.log("<", message);
    const QString text = platform::json::write(message);
    if (record_) record_->write(text);
    socket_->sendTextMessage(text);
  }

  SocketServer& server_;
  QWebSocket* socket_;
  std::unique_ptr<GameLog> record_;
  std::optional<Fault> change_;
  int owedPongs_ = 0;
  bool broken_ = false;
};

SocketServer::SocketServer(QString place, Listener& listener, Faults& faults, Clock& clock, Log log)
    : place_(std::move(place)),
      listener_(listener),
      faults_(faults),
      clock_(clock),
      log_(std::move(log)),
      server_("Der 2", QWebSocketServer::NonSecureMode) {
  connect(&server_, &QWebSocketServer::originAuthenticationRequired, this,
          [this](QWebSocketCorsAuthenticator* visitor) {
            visitor->setAllowed(!isWebPage(visitor->origin()) && !faults_.take(place_, "connect"));
          });
  connect(&port_, &QTcpServer::newConnection, this, [this] {
    while (QTcpSocket* socket = port_.nextPendingConnection()) {
      // Sends small messages at once: otherwise each game would take half a second longer.
      socket->setSocketOption(QAbstractSocket::LowDelayOption, 1);
      // Total silence includes pongs, which Qt sends when it reads a ping: pings are dropped
      // unread.
      connect(socket, &QTcpSocket::readyRead, this, [=, this] {
        if (faults_.silences(place_) && socket->peek(4) != "GET ") socket->readAll();
      });
      server_.handleConnection(socket);
    }
  });
  connect(&server_, &QWebSocketServer::newConnection, this, [this] {
    while (QWebSocket* socket = server_.nextPendingConnection()) accept(socket);
  });
}

void SocketServer::listen(quint16 port) {
  if (!port_.listen(QHostAddress::LocalHost, port)) {
    throw platform::Error(
        QString("No %1 on port %2: %3").arg(place_).arg(port).arg(port_.errorString()));
  }
}

void SocketServer::accept(QWebSocket* socket) {
  auto* connection = new Connection(*this, socket);
  socket->setMaxAllowedIncomingMessageSize(kLongestMessage);
  connect(socket, &QWebSocket::textMessageReceived, connection, [=, this](const QString& text) {
    receive(*connection, text);
    connection->noteSign();
  });
  connect(socket, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error), connection,
          &Connection::noteBreak);
  connect(socket, &QWebSocket::disconnected, connection, [connection] {
    connection->end();
    connection->deleteLater();
  });
}

void SocketServer::receive(Connection& connection, const QString& text) {
  Value message;
  try {
    message = platform::json::parse(text);
  } catch (const platform::Error&) {
    return;
  }
  if (!message.isObject()) return;
  log(">", message);
  const auto hear = [=, &connection, this] { listener_.hear(connection, message); };
  const auto fault = faults_.take(place_, message["template"].toText());
  if (!fault) return hear();
  switch (fault->kind) {
    case Fault::Kind::Cut:
      return connection.cut();
    case Fault::Kind::Silence:
      return;
    case Fault::Kind::Error:
      return listener_.refuse(connection, message, fault->detail);
    case Fault::Kind::Delay:
      // A room answers with several messages. Delaying the request keeps them in order.
      if (place_ == "room") return connection.later(*fault, hear);
      [[fallthrough]];
    case Fault::Kind::Lost:
    case Fault::Kind::With:
    case Fault::Kind::Raw:
      connection.change(*fault);
      hear();
  }
}

void SocketServer::log(const char* direction, const Value& message) const {
  if (log_)
    log_(QString("%1 %2 %3").arg(place_, direction, platform::json::write(masked(message))));
}

}  // namespace localserver
