#include "platform/net/WebSocket.h"

#include <QTimer>
#include <QWebSocket>

#include "platform/Clock.h"
#include "platform/Hold.h"
#include "platform/net/Awaited.h"
#include "platform/net/Network.h"

namespace platform {

namespace {
constexpr int kLongestWait = 20000;       // milliseconds to connect
constexpr quint64 kMostBytes = 16 << 20;  // of a message
}  // namespace

// The network's side of a socket that is connecting or open.
struct WebSocket::Line {
  explicit Line(const QString& origin) : wire(new QWebSocket(origin)), pinged(new QTimer(wire)) {
    // Qt answers pings silently; only the part of its socket that reads frames has a signal.
    for (const QObject* part : wire->findChildren<QObject*>()) {
      if (part->metaObject()->indexOfSignal("pingReceived(QByteArray)") >= 0) {
        QObject::connect(part, SIGNAL(pingReceived(QByteArray)), pinged, SLOT(start()));
      }
    }
    pinged->setSingleShot(true);
  }
  ~Line() {
    cancel(timer);
    // Nothing arrives any more, but the closing frame still goes out.
    wire->disconnect();
    pinged->disconnect();
    if (isOpen)
      wire->close(saysFarewell ? QWebSocketProtocol::CloseCodeNormal
                               : QWebSocketProtocol::CloseCodeGoingAway);
    wire->deleteLater();
  }

  QWebSocket* const wire;
  // Fires right after a ping.
  QTimer* const pinged;
  TimerHandle timer = 0;
  bool isOpen = false;
  bool saysFarewell = true;
  std::optional<Awaited> awaited;
  std::optional<OpenLine> line;
};

WebSocket::WebSocket(const QString& address, const QString& origin)
    : address_(address), origin_(origin) {}
WebSocket::~WebSocket() = default;

bool WebSocket::isOpen() const { return line_ && line_->isOpen; }

void WebSocket::connect() {
  if (line_) return;
  hold(this);
  line_ = std::make_unique<Line>(origin_);
  QWebSocket* wire = line_->wire;
  wire->setMaxAllowedIncomingFrameSize(kMostBytes);
  wire->setMaxAllowedIncomingMessageSize(kMostBytes);
  QObject::connect(wire, &QWebSocket::connected, [this] {
    line_->isOpen = true;
    line_->awaited.reset();
    line_->line.emplace();
    cancel(line_->timer);
    dispatchEvent("open");
  });
  QObject::connect(wire, &QWebSocket::textMessageReceived,
                   [this](const QString& text) { receive(text, false); });
  QObject::connect(wire, &QWebSocket::binaryMessageReceived,
                   [this](const QByteArray& data) { receive(QString::fromLatin1(data), true); });
  QObject::connect(wire, &QWebSocket::pong, [this] {
    line_->awaited.reset();
    dispatchEvent("pong");
  });
  QObject::connect(wire, &QWebSocket::disconnected, [this] { end(QString()); });
  QObject::connect(wire, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error),
                   [this, wire](QAbstractSocket::SocketError) { end(wire->errorString()); });
  QObject::connect(line_->pinged, &QTimer::timeout, [this] { dispatchEvent("ping"); });
  Network::get().addEventListener("lost", callback(this, &WebSocket::checkNetwork));
  // An invalid address fails at once, which must not happen inside this call.
  line_->timer = after(0, callback(this, &WebSocket::dial));
}

void WebSocket::dial() {
  if (!Network::get().reaches(address_)) return lose();
  line_->timer = giveUpAfter(kLongestWait, callback(this, [this] { end("No answer in time"); }));
  line_->awaited.emplace();
  line_->wire->open(QUrl(address_));
}

void WebSocket::checkNetwork() {
  if (!Network::get().reaches(address_)) lose();
}

void WebSocket::lose() { end("The connection is lost"); }

void WebSocket::receive(const QString& text, bool binary) {
  line_->awaited.reset();
  dispatchEvent(make<MessageEvent>(text, binary));
}

void WebSocket::sendText(const QString& text) {
  if (!isOpen()) return;
  line_->awaited.emplace();
  line_->wire->sendTextMessage(text);
}

void WebSocket::ping() {
  if (!isOpen()) return;
  line_->awaited.emplace();
  line_->wire->ping();
}

// Nothing arrives afterwards.
void WebSocket::hangUp() {
  line_.reset();
  Network::get().removeEventListener("lost", callback(this, &WebSocket::checkNetwork));
  letGo(this);
}

void WebSocket::end(const QString& error) {
  const Ref<WebSocket> self(this);
  // The socket may report its end more than once; only the first report counts.
  if (!line_) return;
  const bool wasOpen = std::exchange(line_->isOpen, false);
  hangUp();
  // Only a closing frame ends a connection without an error.
  if (!wasOpen) dispatchEvent(make<ErrorEvent>("connectionFail", error));
  if (wasOpen && !error.isNull()) dispatchEvent(make<ErrorEvent>("abnormalClose", error));
  dispatchEvent("closed");
}

void WebSocket::sayNoFarewell() {
  if (line_) line_->saysFarewell = false;
}

void WebSocket::close() {
  const Ref<WebSocket> self(this);
  const bool wasOpen = isOpen();
  if (line_) hangUp();
  if (wasOpen) dispatchEvent("closed");
}

}  // namespace platform
