#include "client/rest/RestWebSocketProxy.h"

#include "client/rest/RestNotifications.h"
#include "platform/Uncaught.h"

namespace der2::rest {

namespace {
// In milliseconds.
constexpr double kLongestWait = 20'000;  // for an answer
constexpr double kPause = 60'000;        // after a request has broken three connections
constexpr std::int64_t kStale = 60'000;  // without an answer, if no request waits for one
constexpr std::int64_t kDead = 300'000;  // even if one waits: the phone has stopped the game
}  // namespace

RestWebSocketProxy::~RestWebSocketProxy() {
  for (const Line& line : lines_) {
    hangUp(*line.socket);
    line.socket->dispose();
  }
}

bool RestWebSocketProxy::nothingInFlight() const {
  return std::all_of(lines_.begin(), lines_.end(),
                     [](const Line& line) { return line.sent.isEmpty(); });
}

RestWebSocketProxy::Line& RestWebSocketProxy::lineTo(const QString& address) {
  if (!lines_.contains(address)) {
    const Ref<Socket> socket = make<Socket>();
    lines_.insert(address, Line{socket, {}, {}});
    socket->addEventListener(Socket::CONNECTED,
                             callback(this, &RestWebSocketProxy::handleConnected));
    socket->addEventListener(Socket::DISCONNECTED,
                             callback(this, &RestWebSocketProxy::handleDisconnected));
    socket->addEventListener(Socket::ALIVE, callback(this, &RestWebSocketProxy::handleAlive));
    socket->addEventListener(IncomingMessageEvent::NAME,
                             callback(this, &RestWebSocketProxy::handleMessage));
    socket->connect(address, Socket::LOBBY_SOCKET);
  }
  return lines_[address];
}

// An idle connection may die without a sign, for example while a phone sleeps. Many services close
// it after a minute. If the phone had stopped the game by then, the game learns that the player is
// back before it learns that the connection is closed.
void RestWebSocketProxy::closeIfStale(const QString& address) {
  const Line line = lines_.value(address);
  const std::int64_t limit = line.sent.isEmpty() ? kStale : kDead;
  const bool isStale = platform::wallClock() - line.heardAt > limit;
  if (isStale && line.socket && line.socket->connected()) line.socket->close();
}

void RestWebSocketProxy::ping() {
  const auto lines = lines_;
  for (const Line& line : lines) line.socket->ping();
}

void RestWebSocketProxy::callRequest(const Ref<RestWebSocketRequest>& request) {
  closeIfStale(request->serviceURL());
  if (nothingInFlight()) sendAndRoute(RestNotifications::QUEUE_NOT_EMPTY);
  Line& line = lineTo(request->serviceURL());
  if (!line.socket->connected()) {
    line.waiting += request;
    return;
  }
  const QString id = u'r' + QString::number(counter_++) + u'_' + request->templateName();
  const Value params = request->params().copy();
  params.set("requestId", id);
  const Ref<Socket> socket = line.socket;
  const auto giveUp = [socket] { socket->close(); };
  line.sent.append({id, request, platform::giveUpAfter(kLongestWait, callback(this, giveUp))});
  socket->sendMessage(request->templateName(), params);
}

QString RestWebSocketProxy::addressOf(const platform::Event& event) const {
  for (auto line = lines_.begin(); line != lines_.end(); ++line) {
    if (line->socket == event.targetAs<Socket>()) return line.key();
  }
  return {};
}

void RestWebSocketProxy::handleAlive(const platform::Event& event) {
  lines_[addressOf(event)].heardAt = platform::wallClock();
}

void RestWebSocketProxy::handleMessage(const IncomingMessageEvent& event) {
  const QString id = event.message["requestId"].toText(QString());
  Line& line = lines_[addressOf(event)];
  line.heardAt = platform::wallClock();
  for (qsizetype i = 0; i < line.sent.size(); ++i) {
    if (line.sent[i].id != id) continue;
    const auto [sentId, request, end] = line.sent.takeAt(i);
    platform::cancel(end);
    event.message.remove(u"requestId");
    platform::guarded([&] { request->response()->handleResponse(*request, event.message); });
    if (nothingInFlight()) sendAndRoute(RestNotifications::QUEUE_EMPTY);
    return;
  }
}

void RestWebSocketProxy::handleConnected(const platform::Event& event) {
  Line& line = lines_[addressOf(event)];
  line.heardAt = platform::wallClock();
  const Requests waiting = std::exchange(line.waiting, {});
  for (const Ref<RestWebSocketRequest>& request : std::exchange(lasting_, {}) + waiting)
    callRequest(request);
  sendAndRoute(REST_CONNECTED);
  sendAndRoute(RestNotifications::QUEUE_EMPTY);
}

void RestWebSocketProxy::hangUp(Socket& socket) {
  socket.removeEventListener(Socket::CONNECTED,
                             callback(this, &RestWebSocketProxy::handleConnected));
  socket.removeEventListener(Socket::DISCONNECTED,
                             callback(this, &RestWebSocketProxy::handleDisconnected));
  socket.removeEventListener(Socket::ALIVE, callback(this, &RestWebSocketProxy::handleAlive));
  socket.removeEventListener(IncomingMessageEvent::NAME,
                             callback(this, &RestWebSocketProxy::handleMessage));
}

void RestWebSocketProxy::handleDisconnected(const platform::Event& event) {
  const Line line = lines_.take(addressOf(event));
  hangUp(*line.socket);
  sendAndRoute(REST_DISCONNECTED);

  Requests cutOff;
  for (const Sent& sent : line.sent) {
    platform::cancel(sent.end);
    // Marks it as repeated, since the server may have done already what it asks for.
    if (sent.request->outlastsLine()) sent.request->setMaxRetries(sent.request->maxRetries() - 1);
    cutOff += sent.request;
  }
  // If the server hangs up at the same request each time, it is the oldest one without an answer.
  // After three broken connections, that request makes way for the others.
  const Ref<RestWebSocketRequest> suspect = cutOff.value(0);
  cutOff += line.waiting;
  for (const Ref<RestWebSocketRequest>& request : cutOff) {
    if (!request->outlastsLine())
      platform::guarded([&] { request->faultHandler()(Value::object({{"error", "ioError"}})); });
    else if (request == suspect && request->maxRetries() <= 0)
      platform::after(kPause, callback(this, [this, request] { callRequest(request); }));
    else
      lasting_ += request;
  }
  if (!cutOff.isEmpty() && nothingInFlight()) sendAndRoute(RestNotifications::QUEUE_EMPTY);
}

}  // namespace der2::rest
