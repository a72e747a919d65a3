#pragma once

#include <QTcpServer>
#include <QWebSocketServer>

#include "localserver/Clock.h"
#include "localserver/Faults.h"
#include "localserver/Line.h"
#include "localserver/Log.h"

namespace localserver {

// One port of WebSockets, each frame a JSON object. It plays the faults before and behind its
// listener, which knows nothing of them.
class SocketServer : public QObject {
 public:
  // `place` is the name in the log and in the rules of the faults.
  SocketServer(QString place, Listener& listener, Faults& faults, Clock& clock, Log log);
  ~SocketServer() override { ends_ = true; }

  // On this machine only; port 0 takes a free one. Throws an `Error` when the port is taken.
  void listen(quint16 port);
  // Writes what each client hears into a file of this directory.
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
  // Then its lines close by themselves: nobody has left.
  bool ends_ = false;
  QTcpServer port_;
  QWebSocketServer server_;
};

}  // namespace localserver
