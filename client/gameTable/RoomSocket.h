#pragma once

#include "client/rest/GameServerSocket.h"
#include "platform/Clock.h"

namespace der2::gameTable {

// The line to a game room. It can go dead without closing, while a living room may have nothing to
// say: after some quiet it asks for a sign, and without one it ends like any line, "disconnected".
class RoomSocket : public rest::GameServerSocket {
 public:
  RoomSocket();

  void connect(const QString& url, const QString& mode = {}) override;
  void close() override;

 private:
  void listen();
  void askForSign();
  void giveUp();

  platform::TimerHandle patience_ = 0;
};

}  // namespace der2::gameTable
