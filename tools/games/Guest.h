#pragma once

#include <QRandomGenerator>
#include <QWebSocket>

#include "tools/games/Referee.h"

// Plays by the real protocol, as a client: logs in, enters a table and plays any of the sets that
// are offered. Checks the offers, the results and its balance.
class Guest : public QObject {
 public:
  struct Reports {
    std::function<void(const QString& problem)> failed;
    std::function<void()> finishedGame;
    // The guest is in the lobby, after the login or a table, and the balance is right.
    std::function<void()> left;
  };

  Guest(int number, const QString& lobby, Reports reports);
  ~Guest() override;

  const QString& id() const { return id_; }
  // Enters a table from the lobby, and plays game after game until `leave` is called.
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
  // The balance that the next message must give.
  int chips_ = 0;
};
