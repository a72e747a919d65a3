#pragma once

#include <QHash>

#include "client/common/AbstractProxy.h"
#include "client/rest/GameServerSocket.h"
#include "client/rest/RestWebSocketRequest.h"
#include "platform/Clock.h"

namespace der2::rest {

// Sends lobby requests over one socket for each address, which the first request opens. Every
// request ends exactly once: with its answer, or when the socket is lost. A `LastingRequest`
// outlasts the socket.
class RestWebSocketProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("RestWebSocketProxy");
  inline static const QString REST_CONNECTED = QStringLiteral("restConnected");
  inline static const QString REST_DISCONNECTED = QStringLiteral("restDisconnected");

  RestWebSocketProxy() : AbstractProxy(NAME) {}
  ~RestWebSocketProxy() override;

  void callRequest(const Ref<RestWebSocketRequest>& request);
  bool nothingInFlight() const;
  // Keeps idle connections open. One that does not answer is replaced at the next request.
  void ping();

 private:
  using Socket = GameServerSocket;
  using Requests = QList<Ref<RestWebSocketRequest>>;
  struct Sent {
    QString id;
    Ref<RestWebSocketRequest> request;
    // Closes the socket if no answer comes. All its requests then fail, or are sent again if they
    // outlast the connection.
    platform::TimerHandle end;
  };
  struct Line {
    Ref<Socket> socket;
    Requests waiting;
    QList<Sent> sent;  // the oldest first
    // When the connection opened or the server last answered.
    std::int64_t heardAt = 0;
  };

  Line& lineTo(const QString& address);
  QString addressOf(const platform::Event& event) const;
  void closeIfStale(const QString& address);
  void handleConnected(const platform::Event& event);
  void handleDisconnected(const platform::Event& event);
  void handleAlive(const platform::Event& event);
  void handleMessage(const IncomingMessageEvent& event);
  void hangUp(Socket& socket);

  int counter_ = 0;
  QHash<QString, Line> lines_;
  // Requests that have lost their connection and wait for the next one.
  Requests lasting_;
};

}  // namespace der2::rest
