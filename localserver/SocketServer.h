#pragma once

#include <QTcpServer>
#include <QWebSocketServer>

#include "localserver/Clock.h"
#include "localserver/Faults.h"
#include "localserver/Line.h"
#include "localserver/Log.h"

namespace localserver {

// A WebSocket port on which each frame is a JSON object. Applies the `Faults` by itself, so that
// the listener need not know about them.
class SocketServer : public QObject {
 public:
  // `place` names the port in the log and in the rules for faults.
  SocketServer(QString place, Listener& listener, Faults& faults, Clock& clock, Log log);
  ~SocketServer() override { ends_ = true; }

  // On this machine only. Port 0 picks a free one. Throws an `Error` when the port is taken.
  void listen(quint16 port);
  // Records what each client receives, in a file per connection.
  void recordIn(const QString& directory) { records_ = directory; }
  quint16 port() const { return port_.serverPort(); }

 private:
  class Connection;

  void accept(QWebSocket* socket);
  void receive(Connection& connection, const QString& text);
  void log(const char* direction, const Value& message) const;

  QString place_;
  Listener& listener_;
  Faults& faults_;
  Clock& clock_;
  Log log_;
  QString records_;
  // Set when the server shuts down: clients whose connections close then have not left.
  bool ends_ = false;
  QTcpServer port_;
  QWebSocketServer server_;
};

}  // namespace localserver
