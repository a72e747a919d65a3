#pragma once

#include <QHash>
#include <optional>

#include "client/common/Names.h"
#include "devlibs/logger/LoggerChannel.h"
#include "platform/EventDispatcher.h"

namespace der2::rest {

// "websocket.incommingMessage": sent for every decoded message, after its handlers have run.
class IncomingMessageEvent : public platform::Event {
 public:
  inline static const QString NAME = QStringLiteral("websocket.incommingMessage");

  explicit IncomingMessageEvent(const Value& message) : Event(NAME), message(message) {}
  Ref<platform::Event> clone() const override { return make<IncomingMessageEvent>(message); }

  const Value message;
};

// Exchanges JSON messages with one server. The "template" of incoming messages is matched in lower
// case; outgoing ones keep their case.
class SimpleGameServerConnector : public platform::EventDispatcher {
 public:
  inline static const QString CONNECTED = QStringLiteral("connected");
  inline static const QString DISCONNECTED = QStringLiteral("disconnected");
  inline static const QString CONNECTION_ERROR = QStringLiteral("connectionError");
  inline static const QString LATENCY_PROBLEM = QStringLiteral("latencyProblem");
  inline static const QString GAME_SOCKET = QStringLiteral("GameSocket");
  inline static const QString LOBBY_SOCKET = QStringLiteral("LobbySocket");

  // Fields that are added to every outgoing message, overriding its own.
  void setAuthData(const Value& authData) { authData_ = authData; }
  virtual bool connected() const { return false; }

  // A callback that is added twice runs twice.
  void addMessageHandler(const QString& templateName, const platform::Callback& handler);
  void removeMessageHandler(const QString& templateName, const platform::Callback& handler);
  void sendMessage(const QString& templateName, const Value& params = {}, bool logging = true);
  // Handles a message from the server. Tutorial scripts call it with messages of their own.
  void incommingMessage(const Value& message);

  // The mode only labels the lines of the start-up log.
  virtual void connect(const QString& url, const QString& mode = {});
  virtual void close();
  virtual void dispose();

  // Milliseconds that the server took to answer the player's last play; 0 until it has answered.
  unsigned lastSocketLatencyDelay = 0;

 protected:
  virtual void internalSendMessage(const Value& message);
  virtual Ref<logger::LoggerChannel> log() const;
  const QString& mode() const { return mode_; }
  // The message for a log line, with secrets masked.
  static QString logText(const Value& message);

 private:
  void measureLatency();

  Value authData_;
  QHash<QString, QList<platform::Callback>> handlers_;
  QString mode_;
  std::optional<double> playSentAt_;
};

}  // namespace der2::rest
