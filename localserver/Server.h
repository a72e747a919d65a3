#pragma once

#include "localserver/SocketServer.h"
#include "localserver/WebHost.h"
#include "localserver/lobby/Lobby.h"
#include "localserver/room/Rooms.h"

namespace localserver {

// Lobby, game rooms and HTTP host together, on the loopback address.
class Server {
 public:
  // The defaults suit tests: free ports, nothing stored, no waiting.
  struct Options {
    World::Options world;
    WebHost::Options web;
    Times times = Times::none();
    // If null, the system's clock.
    Clock* clock = nullptr;
    quint16 lobbyPort = 0;
    quint16 roomPort = 0;
    quint16 webPort = 0;
    Log log;

    Options();
  };

  // Throws an `Error` when a port is taken or the data can't be read.
  explicit Server(const Options& options = {});

  // "127.0.0.1:8800:8080": lobby and web port, as the client's `--server` takes them.
  QString address() const;
  // "ws://127.0.0.1:8800/websocket" and "http://127.0.0.1:8080/".
  QString lobbyAddress() const;
  QString webAddress() const;
  World& world() { return world_; }
  Rooms& rooms() { return rooms_; }
  Faults& faults() { return faults_; }

 private:
  SystemClock clock_;
  World world_;
  Rooms rooms_;
  Lobby lobby_;
  Faults faults_;
  SocketServer lobbyServer_;
  SocketServer roomServer_;
  WebHost webHost_;
};

}  // namespace localserver
