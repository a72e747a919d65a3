#pragma once

#include <QCoreApplication>
#include <QProcess>

#include "platform/Error.h"

namespace bench {

// The local server in a process of its own, for the game in this one. It ends when this program
// closes its input or ends.
class Server {
 public:
  Server() {
    process_.setStandardErrorFile(QProcess::nullDevice());
    process_.start(QCoreApplication::applicationDirPath() + "/../localserver/der2-server",
                   {"--free-ports", "--accounts", "none", "--with-input"});
    if (!process_.waitForReadyRead(10000)) throw platform::Error("The local server does not start");
    qputenv("DER2_SERVER", process_.readLine().trimmed());
  }
  ~Server() {
    process_.closeWriteChannel();
    process_.waitForFinished();
  }

 private:
  QProcess process_;
};

}  // namespace bench
