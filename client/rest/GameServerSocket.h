#pragma once

#include "client/rest/SimpleGameServerConnector.h"
#include "platform/net/WebSocket.h"

namespace der2::rest {

// The connector that speaks over the network. "connectionError" is always followed by
// "disconnected". It keeps no queue and never reconnects by itself.
class GameServerSocket : public SimpleGameServerConnector {
 public:
  inline static const QString ALIVE = QStringLiteral("alive");

  ~GameServerSocket() override;

  bool connected() const override { return socket_ && socket_->isOpen(); }
  void connect(const QString& url, const QString& mode = {}) override;
  void close() override;

  // Asks the other side whether it is there: "alive". Costs its program nothing.
  void ping();
  // The end that comes next is no farewell: the line may only stand still.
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
