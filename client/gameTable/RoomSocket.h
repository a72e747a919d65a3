#pragma once

#include "client/rest/GameServerSocket.h"
#include "platform/Clock.h"

namespace der2::gameTable {

// The connection to a game room. A dead connection may look open, while a healthy room may have
// nothing to say. So a room that is quiet for a while, or does not answer a message soon, gets a
// ping. Without an answer it counts as silent, and later the socket closes with "disconnected".
class RoomSocket : public rest::GameServerSocket {
 public:
  inline static const QString SILENCE_CHANGED = QStringLiteral("silenceChanged");

  RoomSocket();

  void close() override;
  bool isSilent() const { return isSilent_; }

 protected:
  void internalSendMessage(const Value& message) override;

 private:
  void listen(const platform::Event& sign);
  void stopListening();
  void askAfter(double milliseconds);
  void askForSign();
  void setSilent(bool silent);
  void giveUp();

  // Runs until the next ping or, after a ping, until the room counts as silent.
  platform::TimerHandle next_ = 0;
  platform::TimerHandle end_ = 0;
  bool owesSign_ = false;
  bool isSilent_ = false;
};

}  // namespace der2::gameTable
