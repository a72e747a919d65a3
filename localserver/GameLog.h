#pragma once

#include <QFile>

namespace localserver {

// What one client hears at a table, in the form in which clients play games back.
class GameLog {
 public:
  explicit GameLog(const QString& directory);
  void write(const QString& json);

 private:
  QFile file_;
};

}  // namespace localserver
