#pragma once

#include "client/rest/GameServerSocket.h"
#include "platform/Clock.h"

namespace der2::gameTable {

// The line to a game room. It can go dead without closing, while a living room may have nothing to
// say: after some quiet, and soon when the player wants something, it asks for a sign. A line that
// owes one for long is silent, and at last ends like any other, "disconnected".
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

  // Until it asks or, once it has, until the player sees that it waits.
  platform::TimerHandle next_ = 0;
  platform::TimerHandle end_ = 0;
  bool owesSign_ = false;
  bool isSilent_ = false;
};

}  // namespace der2::gameTable
