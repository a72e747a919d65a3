#include "client/rest/GameServerSocket.h"

#include "client/common/StartupMonitor.h"
#include "devlibs/logger/Logger.h"
#include "platform/Json.h"

namespace der2::rest {

using common::StartupMonitor;
using logger::Logger;
using platform::WebSocket;

GameServerSocket::~GameServerSocket() {
  if (!socket_) return;
  listen(false);
  socket_->close();
}

void GameServerSocket::listen(bool on) {
  const std::pair<const char*, platform::Callback> events[] = {
      {"open", callback(this, &GameServerSocket::handleOpen)},
      {"closed", callback(this, &GameServerSocket::handleClosed)},
      {"message", callback(this, &GameServerSocket::handleMessage)},
      {"ping", callback(this, &GameServerSocket::handlePing)},
      {"pong", callback(this, &GameServerSocket::handlePong)},
      {"ioError", callback(this, &GameServerSocket::handleFail)},
      {"connectionFail", callback(this, &GameServerSocket::handleFail)},
      {"abnormalClose", callback(this, &GameServerSocket::handleFail)}};
  for (const auto& [type, listener] : events) {
    if (on)
      socket_->addEventListener(type, listener);
    else
      socket_->removeEventListener(type, listener);
  }
}

void GameServerSocket::connect(const QString& url, const QString& mode) {
  SimpleGameServerConnector::connect(url, mode);
  StartupMonitor::getInstance().info(mode + " Socket Connect");
  socket_ = make<WebSocket>(url, "*");
  listen(true);
  socket_->connect();
}

void GameServerSocket::close() {
  if (!socket_) return;
  StartupMonitor::getInstance().info(mode() + " Socket Close");
  const Ref<WebSocket> socket = socket_;
  // Listeners of "disconnected" may open the next socket, or let go of this connector.
  const Ref<GameServerSocket> self(this);
  socket->close();
  if (socket_ == socket) listen(false);
}

void GameServerSocket::internalSendMessage(const Value& message) {
  if (!connected()) {
    return log()->warning("[SOCKET] out (not connected) >>>> " + logText(message));
  }
  socket_->sendText(platform::json::write(message));
}

void GameServerSocket::ping() {
  if (connected()) socket_->ping();
}

void GameServerSocket::sayNoFarewell() {
  if (socket_) socket_->sayNoFarewell();
}

void GameServerSocket::handleOpen() {
  log()->info("[SOCKET] opened");
  StartupMonitor::getInstance().info(mode() + " Socket Opened");
  dispatchEvent(CONNECTED);
}

void GameServerSocket::handleClosed() {
  Logger::getChannel("game")->warning("socket connection closed");
  log()->info("[SOCKET] closed");
  StartupMonitor::getInstance().info(mode() + " Socket Closed");
  dispatchEvent(DISCONNECTED);
}

void GameServerSocket::handleMessage(const platform::MessageEvent& event) {
  if (event.binary) return;
  Value message;
  try {
    message = platform::json::parse(event.text);
  } catch (const platform::Error& error) {
    return log()->warning("[SOCKET] no JSON: " + error.message());
  }
  if (message.isObject()) incommingMessage(message);
}

void GameServerSocket::handlePing() { log()->debug("[SOCKET] ping"); }

void GameServerSocket::handlePong() { dispatchEvent(ALIVE); }

void GameServerSocket::handleFail(const platform::ErrorEvent& event) {
  Logger::getChannel("game")->fatal(event.type() == "ioError"
                                        ? QString("websocket ioerror")
                                        : "connection fail (" + event.text + ")");
  log()->debug("[SOCKET] IO error");
  dispatchEvent(CONNECTION_ERROR);
}

}  // namespace der2::rest
