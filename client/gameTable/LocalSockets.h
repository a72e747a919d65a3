#pragma once

#include <QDateTime>

#include "client/rest/SimpleGameServerConnector.h"
#include "platform/Clock.h"
#include "platform/InputEvents.h"
#include "platform/Stage.h"
#include "platform/net/HttpLoader.h"

namespace der2::gameTable {

// A connection without a server. A tutorial script delivers the messages.
class ManualSocket : public rest::SimpleGameServerConnector {
 public:
  bool connected() const override { return connected_; }
  void connect(const QString& url, const QString& mode = {}) override;
  void close() override;

 protected:
  void internalSendMessage(const Value&) override {}
  Ref<logger::LoggerChannel> log() const override;

 private:
  bool connected_ = false;
};

// Replays the log of a game, for developers. Space pauses, up and down change the speed, right
// steps to the next message.
class ReplaySocket : public rest::SimpleGameServerConnector {
 public:
  // Lines count from 1; a start of 0 means the whole file. The speed is the longest pause between
  // two messages in milliseconds.
  ReplaySocket(const QString& logUrl, int startLine, int endLine, int speed);
  ~ReplaySocket() override;

  void setStage(const Ref<platform::Stage>& stage);
  bool connected() const override { return true; }
  void connect(const QString& url, const QString& mode = {}) override;
  void close() override;

 protected:
  void internalSendMessage(const Value&) override {}
  Ref<logger::LoggerChannel> log() const override;

 private:
  struct Message {
    qint64 time;  // milliseconds since midnight
    Value body;
  };

  void parse();
  void deliver();
  void schedule(double milliseconds);
  void onKey(const platform::KeyEvent& event);
  void setSpeed(int speed);
  void setPaused(bool paused);
  void show(const QString& status);

  QString logUrl_;
  int startLine_;
  int endLine_;
  int speed_;
  QList<Message> messages_;
  bool paused_ = false;
  platform::TimerHandle next_ = 0;
  platform::TimerHandle hiding_ = 0;
  Weak<platform::Stage> stage_;
  Ref<platform::TextField> status_;
  Ref<platform::HttpLoader> loader_;
};

}  // namespace der2::gameTable
