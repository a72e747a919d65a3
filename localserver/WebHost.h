#pragma once

#include <QHttpServer>

#include "localserver/Faults.h"
#include "localserver/Log.h"
#include "localserver/World.h"

namespace localserver {

class Rooms;

// The HTTP side: static files, texts, the maintenance flag, the gateways for logs and reports, and
// the commands for developers.
class WebHost : public QObject {
 public:
  struct Options {
    // Served below "/static/".
    QString files;
    // The directory of recorded games, served below "/logs/"; may be empty.
    QString gameLogs;
  };

  WebHost(World& world, Rooms& rooms, Faults& faults, Log log, Options options);

  // On this machine only. Port 0 picks a free one. Throws an `Error` when the port is taken.
  void listen(quint16 port);
  quint16 port() const { return port_; }

 private:
  struct Answer;
  struct Visit;
  using Handler = Answer (WebHost::*)(const Visit& visit);
  static const QHash<QString, Handler>& handlers();

  static bool isAllowed(const QHttpServerRequest& request, const QString& path);
  void serve(const QHttpServerRequest& request, QHttpServerResponder&& responder);
  Answer answerTo(const Visit& visit);

  Answer texts(const Visit& visit);
  Answer maintenance(const Visit& visit);
  Answer clientLog(const Visit& visit);
  Answer longerToken(const Visit& visit);
  Answer reportSettings(const Visit& visit);
  Answer time(const Visit& visit);
  Answer setFaults(const Visit& visit);
  Answer changePlayers(const Visit& visit);
  Answer say(const Visit& visit);

  World& world_;
  Rooms& rooms_;
  Faults& faults_;
  Log log_;
  Options options_;
  QHttpServer server_;
  quint16 port_ = 0;
};

}  // namespace localserver
