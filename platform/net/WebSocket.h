#pragma once

#include "platform/EventDispatcher.h"
#include "platform/net/HttpLoader.h"

namespace platform {

// "message": one frame, fragments joined.
class MessageEvent : public Event {
 public:
  MessageEvent(QString text, bool binary)
      : Event("message"), text(std::move(text)), binary(binary) {}
  Ref<Event> clone() const override { return make<MessageEvent>(text, binary); }

  const QString text;
  const bool binary;
};

// ws and wss. Sends "open", "message", "ping", "pong", "ioError", "connectionFail", "abnormalClose"
// and "closed"; each of the three failures is followed by "closed". It lives until it is closed.
class WebSocket : public EventDispatcher {
 public:
  explicit WebSocket(const QString& address, const QString& origin = "*");
  ~WebSocket() override;

  void connect();
  void sendText(const QString& text);
  // Whoever is there answers with a "pong", also when he has nothing to say.
  void ping();
  // On an open socket "closed" comes before this returns; on a connecting one nothing does.
  // Afterwards nothing arrives any more.
  void close();
  // For whoever gives up a line that may only stand still: its end would arrive later, and is not
  // to read as if this side had left.
  void sayNoFarewell();
  bool isOpen() const;
  const QString& address() const { return address_; }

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
