#pragma once

#include "platform/EventDispatcher.h"
#include "platform/net/HttpLoader.h"

namespace platform {

// "message": one complete message.
class MessageEvent : public Event {
 public:
  MessageEvent(QString text, bool binary)
      : Event("message"), text(std::move(text)), binary(binary) {}
  Ref<Event> clone() const override { return make<MessageEvent>(text, binary); }

  const QString text;
  const bool binary;
};

// For ws and wss. Sends "open", "message", "ping", "pong" and at the end "closed", after
// "connectionFail" or "abnormalClose" if something went wrong. It lives until it is closed.
class WebSocket : public EventDispatcher {
 public:
  explicit WebSocket(const QString& address, const QString& origin = "*");
  ~WebSocket() override;

  void connect();
  void sendText(const QString& text);
  // The other side answers with a "pong", even when it has nothing to say.
  void ping();
  // An open socket sends "closed" before this returns, a connecting one sends nothing. No event
  // follows.
  void close();
  // Makes `close` report a broken connection, not a player who leaves. For a connection that may
  // only be stalled: the report can still reach the server.
  void sayNoFarewell();
  bool isOpen() const;

 private:
  struct Line;
  void dial();
  void checkNetwork();
  void lose();
  void receive(const QString& text, bool binary);
  void hangUp();
  void end(const QString& error);

  QString address_;
  QString origin_;
  std::unique_ptr<Line> line_;
};

}  // namespace platform
