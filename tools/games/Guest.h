#pragma once

#include <QRandomGenerator>
#include <QWebSocket>

#include "tools/games/Referee.h"

// Plays by the true protocol, with no more knowledge than a client: logs in, enters a table and
// plays any of the sets that it is offered. Whatever it hears is checked.
class Guest : public QObject {
 public:
  struct Reports {
    std::function<void(const QString& problem)> failed;
    std::function<void()> finishedGame;
    // The balance that the lobby knows is the one that the table has told.
    std::function<void()> left;
  };

  Guest(int number, const QString& lobby, Reports reports);
  ~Guest() override;

  const QString& id() const { return id_; }
  // From the lobby into a game and the next ones, until it is told to leave.
  void enter(int tableId);
  void leave();

 private:
  using Value = platform::Value;

  void ask(const char* method, const Value& parameters);
  void hearLobby(const Value& answer);
  void enterRoom(const Value& room);
  void tellRoom(const char* name, const Value& fields = Value::object());
  void hearRoom(const Value& message);
  void hearTurn(const Value& turn);
  void hearScores(const Value& scores);
  void hearBalance(int chips);

  QRandomGenerator random_;
  Reports reports_;
  Referee referee_;
  QWebSocket lobby_;
  QWebSocket room_;
  Value joinParameters_;
  QString id_;
  QString session_;

  QStringList hand_;
  QStringList table_;
  bool firstPlay_ = false;
  bool leaving_ = false;
  int ante_ = 0;
  int level_ = 1;
  int levelChips_ = 0;
  // What the next message of the balance must say.
  int chips_ = 0;
};
