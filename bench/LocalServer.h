#pragma once

#include <QCoreApplication>
#include <QProcess>

#include "platform/Error.h"

namespace bench {

// The local server for games of this process, without a past. It ends with them: it reads our side
// of its input.
class LocalServer {
 public:
  explicit LocalServer(const QStringList& options = {}) {
    process_.setStandardErrorFile(QProcess::nullDevice());
    process_.start(QCoreApplication::applicationDirPath() + "/../localserver/der2-server",
                   QStringList{"--free-ports", "--accounts", "none", "--with-input"} + options);
    if (!process_.waitForReadyRead(10000)) throw platform::Error("The local server does not start");
    qputenv("DER2_SERVER", process_.readLine().trimmed());
  }
  ~LocalServer() {
    process_.closeWriteChannel();
    process_.waitForFinished();
  }

 private:
  QProcess process_;
};

}  // namespace bench
