#pragma once

#include "client/rest/SimpleGameServerConnector.h"
#include "platform/net/WebSocket.h"

namespace der2::rest {

// The connector for WebSockets. It keeps no queue and never reconnects by itself. "connectionError"
// is always followed by "disconnected".
class GameServerSocket : public SimpleGameServerConnector {
 public:
  inline static const QString ALIVE = QStringLiteral("alive");

  ~GameServerSocket() override;

  bool connected() const override { return socket_ && socket_->isOpen(); }
  void connect(const QString& url, const QString& mode = {}) override;
  void close() override;

  // Sends "alive" when the server answers.
  void ping();
  // See `WebSocket::sayNoFarewell`.
  void sayNoFarewell();

 protected:
  void internalSendMessage(const Value& message) override;

 private:
  void handleOpen();
  void handleClosed();
  void handleMessage(const platform::MessageEvent& event);
  void handlePing();
  void handlePong();
  void handleFail(const platform::ErrorEvent& event);
  void listen(bool on);

  Ref<platform::WebSocket> socket_;
};

}  // namespace der2::rest
