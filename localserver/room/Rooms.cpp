/*
 * Assigns connections to rooms and opens and removes the rooms. `rooms_` owns them by id, while
 * `places_` points from each joined line to its room, so both must be cleaned up together in
 * `sweep`. A join passes the checks of session, table and chips, gives up the player's other seats
 * and then takes a seat; later requests go straight to the room.
 */
#include "localserver/room/Rooms.h"

#include "localserver/Tables.h"

namespace localserver {

Rooms::Rooms(World& world, const Times& times) : world_(world), times_(times) {}

// A pending `sweep` holds a pointer to this object.
Rooms::~Rooms() { world_.clock.forget(this); }

// Gives the id of the room that takes guests for a table, without opening it. If room-4 has no
// free seat, a new number is drawn. An id without a room is kept, and `roomFor` opens a room under
// it.
QString Rooms::waitingRoom(int tableId) {
  QString& id = waiting_[tableId];
  const auto room = rooms_.find(id);
  const bool gone = room != rooms_.end() && !room->second->hasFreeSeat();
  if (id.isEmpty() || gone) id = QString("room-%1").arg(++lastRoom_);
  return id;
}

int Rooms::guestsIn(const QString& room) const {
  const auto found = rooms_.find(room);
  return found == rooms_.end() ? 0 : found->second->guests();
}

// A line keeps its entry after its guest has left the seat, until the connection ends or the room
// is swept.
int Rooms::guests() const { return static_cast<int>(places_.size()); }

void Rooms::tellAll(const Value& message) const {
  for (const auto& [id, room] : rooms_) room->tellAll(message);
}

void Rooms::hear(Line& line, const Value& request) {
  const QString name = request["template"].toText();
  if (name == "testConnection") return line.send(message("testConnection"));
  if (name == "JOINROOM") return join(line, request);
  const auto place = places_.find(&line);
  // The room returns false if the guest has lost his seat there, and a request to leave is then
  // answered below at no charge.
  if (place != places_.end() && place->second->hear(line, request)) return;
  // A client without a seat may always leave.
  if (name == "leaveRoom") {
    line.send(message("leaveRoom", Value::Member{"success", true}, Value::Member{"chipsCredit", 0},
                      Value::Member{"errors", Value::list()}));
  }
}

void Rooms::refuse(Line& line, const Value& request, const QString& code) {
  line.send(Value::object(
      {{"template", request["template"]}, {"success", false}, {"errors", Value::list({code})}}));
}

void Rooms::lost(Line& line) {
  // Taking the entry out first means that nothing refers to the line once the room has let it go.
  const auto place = places_.extract(&line);
  if (place) place.mapped()->lost(line);
}

void Rooms::closed(Line& line) {
  const auto place = places_.extract(&line);
  if (place) place.mapped()->closed(line);
}

void Rooms::join(Line& line, const Value& request) {
  if (places_.contains(&line)) return;
  Account* player =
      world_.accounts.inSession(request["userId"].toText(), request["sessionId"].toText(QString()));
  if (!player) return line.send(farewell(world_, {}, "{gametable_loginExpired}"));
  const Value table = tableById(world_, request["tableId"].toInt());
  if (table.isAbsent() || !isOpen(*player, table)) {
    return line.send(farewell(world_, *player, "{TableLocked}"));
  }
  if (!canAfford(*player, table)) {
    return line.send(farewell(world_, *player, "{TableView_NotEnoughChips}", shownMinimum(table)));
  }
  int chipsNeeded = chipsForGame(table);
  // The balance must cover a game here and what a running game elsewhere may still cost: 500 here
  // and 200 there make 700.
  for (const auto& [id, other] : rooms_) chipsNeeded += other->mayCost(*player);
  if (player->chips < chipsNeeded) {
    return line.send(farewell(world_, *player, "{gametable_otherGame}"));
  }
  // A player sits at one table only. The latest device wins.
  for (const auto& [id, other] : rooms_) other->giveUp(*player);
  Room& room = roomFor(*player, table, request);
  places_[&line] = &room;
  room.sit(line, *player);
}

Room& Rooms::roomFor(const Account& player, const Value& table, const Value& request) {
  Room::Rules rules{table};
  if (player.superuser && (request.has(u"testGame") || request.has(u"shortGame"))) {
    if (request["testGame"].toFlag()) rules.seats = 3;
    // Limits the hand to 1 to 13 cards: 0 becomes 1, and 20 becomes 13.
    if (request.has(u"shortGame")) rules.cards = std::clamp(request["shortGame"].toInt(), 1, 13);
    return open(QString("room-%1").arg(++lastRoom_), rules);
  }
  const auto asked = rooms_.find(request["roomId"].toText());
  // The room asked for must have the same table, because `join` has checked access and chips only
  // for that one.
  if (asked != rooms_.end() && asked->second->hasFreeSeat() &&
      asked->second->table()["id"] == table["id"]) {
    return *asked->second;
  }
  const QString id = waitingRoom(table["id"].toInt());
  const auto waiting = rooms_.find(id);
  return waiting == rooms_.end() ? open(id, rules) : *waiting->second;
}

Room& Rooms::open(const QString& id, Room::Rules rules) {
  // Deferred: the room that makes this call is still executing.
  const auto emptied = [this] { world_.clock.after(this, 0, [this] { sweep(); }); };
  return *(rooms_[id] = std::make_unique<Room>(world_, times_, std::move(rules), emptied));
}

void Rooms::sweep() {
  std::erase_if(rooms_, [&](const auto& entry) {
    // Checks again, since a player may have sat down between the call and the sweep.
    if (!entry.second->isEmpty()) return false;
    // Removes the pointers to the room before it is destroyed, which also lets those lines join
    // again.
    std::erase_if(places_, [&](const auto& place) { return place.second == entry.second.get(); });
    return true;
  });
}

}  // namespace localserver
