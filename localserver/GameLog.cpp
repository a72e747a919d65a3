/*
 * Opens a new file on construction, then appends one line with a time stamp per message.
 */
#include "localserver/GameLog.h"

#include <QDateTime>
#include <QDir>

namespace localserver {

GameLog::GameLog(const QString& directory) {
  QDir().mkpath(directory);
  const QString start = QDateTime::currentDateTime().toString("yyyyMMdd-HHmmss");
  // `NewOnly` fails if the file exists, so a second log started within the same second gets -2
  // after -1.
  for (int number = 1; !file_.isOpen() && number < 1000; ++number) {
    file_.setFileName(QString("%1/%2-%3.log").arg(directory, start).arg(number));
    file_.open(QIODevice::NewOnly | QIODevice::WriteOnly);
  }
}

void GameLog::write(const QString& json) {
  // These files have apostrophes in place of backslashes, so real apostrophes are escaped.
  QString text = json;
  text.replace('\'', "\\u0027").replace('\\', '\'');
  const QString time = QDateTime::currentDateTime().toString("dd/MM HH:mm:ss.zzz");
  file_.write(QString("[websocket] [%1] [DEBUG] in << %2\n").arg(time, text).toUtf8());
  file_.flush();
}

}  // namespace localserver
