#pragma once

#include <QTcpServer>
#include <QTcpSocket>

// A host on this machine that gives every request the answer set by the test, or none if that is
// empty.
class Host {
 public:
  Host() {
    server_.listen(QHostAddress::LocalHost);
    QObject::connect(&server_, &QTcpServer::newConnection, [this] {
      QTcpSocket* line = server_.nextPendingConnection();
      QObject::connect(line, &QTcpSocket::readyRead, [this, line] {
        asked += line->readAll();
        line->write(answer);
      });
    });
  }

  QString address(const QString& path = "/") const {
    return "http://127.0.0.1:" + QString::number(server_.serverPort()) + path;
  }
  void set(const QByteArray& status, const QByteArray& body) {
    answer = "HTTP/1.1 " + status + "\r\nContent-Length: " + QByteArray::number(body.size()) +
             "\r\n\r\n" + body;
  }

  QByteArray answer;
  QByteArray asked;

 private:
  QTcpServer server_;
};
