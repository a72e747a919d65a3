#pragma once

#include <QHash>

#include "client/common/AbstractProxy.h"
#include "client/rest/GameServerSocket.h"
#include "client/rest/RestWebSocketRequest.h"
#include "platform/Clock.h"

namespace der2::rest {

// Carries lobby requests: one socket an address, opened at its first request. Every request ends
// exactly once: answered, or cut off with its socket.
class RestWebSocketProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("RestWebSocketProxy");
  inline static const QString REST_CONNECTED = QStringLiteral("restConnected");
  inline static const QString REST_DISCONNECTED = QStringLiteral("restDisconnected");

  RestWebSocketProxy() : AbstractProxy(NAME) {}
  ~RestWebSocketProxy() override;

  void callRequest(const Ref<RestWebSocketRequest>& request);
  bool nothingInFlight() const;

 private:
  using Socket = GameServerSocket;
  using Requests = QList<Ref<RestWebSocketRequest>>;
  struct Sent {
    QString id;
    Ref<RestWebSocketRequest> request;
    double since;
  };
  struct Line {
    Ref<Socket> socket;
    Requests waiting;
    QList<Sent> sent;  // the oldest first
    // Runs out when the oldest has waited too long, whatever else is answered.
    platform::TimerHandle silence = 0;
  };

  Line& lineTo(const QString& address);
  QString addressOf(const platform::Event& event) const;
  void watch(const QString& address);
  void handleConnected(const platform::Event& event);
  void handleDisconnected(const platform::Event& event);
  void handleMessage(const IncomingMessageEvent& event);
  void hangUp(Socket& socket);

  int counter_ = 0;
  QHash<QString, Line> lines_;
};

}  // namespace der2::rest
