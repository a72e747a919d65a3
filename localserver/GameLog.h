#pragma once

#include <QFile>

namespace localserver {

// Records what one client hears at a table, in the format from which clients replay games.
class GameLog {
 public:
  explicit GameLog(const QString& directory);
  void write(const QString& json);

 private:
  QFile file_;
};

}  // namespace localserver
