/*
 * Builds one world, shares it and one list of faults among the lobby, the rooms and the HTTP host,
 * and then opens the three ports. Members are built in the order of their declaration, so the
 * clock and the world exist before the parts that refer to them. The addresses use the ports that
 * were really opened.
 */
#include "localserver/Server.h"

namespace localserver {

Server::Options::Options() {
  world.data = DER2_SERVER_DATA;
  web.files = DER2_RESOURCES "/static";
  world.texts = DER2_TEXTS;
}

Server::Server(const Options& options)
    : world_(options.clock ? *options.clock : clock_, options.world, options.log),
      rooms_(world_, options.times),
      lobby_(world_, rooms_),
      lobbyServer_("lobby", lobby_, faults_, world_.clock, options.log),
      roomServer_("room", rooms_, faults_, world_.clock, options.log),
      webHost_(world_, rooms_, faults_, options.log, options.web) {
  if (!options.web.gameLogs.isEmpty()) roomServer_.recordIn(options.web.gameLogs);
  lobbyServer_.listen(options.lobbyPort);
  roomServer_.listen(options.roomPort);
  webHost_.listen(options.webPort);
  // Must follow `listen`: if port 0 was asked for, the real port is known only then.
  rooms_.setAddress(QString("127.0.0.1:%1").arg(roomServer_.port()));
}

QString Server::address() const {
  return QString("127.0.0.1:%1:%2").arg(lobbyServer_.port()).arg(webHost_.port());
}

QString Server::lobbyAddress() const {
  return QString("ws://127.0.0.1:%1/websocket").arg(lobbyServer_.port());
}

QString Server::webAddress() const { return QString("http://127.0.0.1:%1/").arg(webHost_.port()); }

}  // namespace localserver
