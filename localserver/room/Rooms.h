#pragma once

#include "localserver/room/Room.h"

namespace localserver {

// Seats players who come from the lobby, and removes empty rooms.
class Rooms : public Listener {
 public:
  Rooms(World& world, const Times& times);
  ~Rooms() override;

  // "host:port", for the clients.
  const QString& address() const { return address_; }
  void setAddress(const QString& address) { address_ = address; }

  // The id of a room that takes guests for a table. The room may not exist yet.
  QString waitingRoom(int tableId);
  int guestsIn(const QString& room) const;
  int guests() const;
  const std::map<QString, std::unique_ptr<Room>>& all() const { return rooms_; }
  void tellAll(const Value& message) const;

  void hear(Line& line, const Value& message) override;
  void refuse(Line& line, const Value& message, const QString& code) override;
  void lost(Line& line) override;
  void closed(Line& line) override;

 private:
  void join(Line& line, const Value& message);
  // The requested room, or another one if that is gone, full or in a game.
  Room& roomFor(const Account& player, const Value& table, const Value& message);
  Room& open(const QString& id, Room::Rules rules);
  void sweep();

  World& world_;
  Times times_;
  QString address_;
  std::map<QString, std::unique_ptr<Room>> rooms_;
  // The ids that `waitingRoom` returned last, by table.
  std::map<int, QString> waiting_;
  std::map<Line*, Room*> places_;
  int lastRoom_ = 0;
};

}  // namespace localserver
