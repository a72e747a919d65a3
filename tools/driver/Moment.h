#pragma once

#include "Screen.h"
#include "client/common/Session.h"
#include "client/gameTable/GameTableProxy.h"
#include "localserver/Server.h"

namespace driver {

// What the player sees, what his game knows, and what the server knows of him.
struct Moment {
  explicit Moment(localserver::Server& server);

  // Whether nothing lies over the lobby or the table.
  bool isFree() const { return dialogs.isEmpty() && showsDialogs() && !tours; }
  // Whether nothing lies over the dialogs.
  bool showsDialogs() const { return alert.isEmpty() && box.isEmpty() && !maintenance; }
  bool gameRuns() const { return table && table->gameRuns(); }
  // The number of the player's seat.
  int place() const { return static_cast<int>(seat - room->seats().data()); }

  Screen screen;
  QStringList texts;
  QList<Screen::Found> dialogs;
  // The texts of an open alert of the game, and of an open message box of the device.
  QString alert;
  QString box;
  bool waits = false;
  bool maintenance;

  const der2::common::Session* session;
  platform::Ref<der2::gameTable::GameTableProxy> table;
  // The newcomer's tour is running, which shows a table without a room.
  bool tours;

  localserver::World& world;
  // Null before the main view is there.
  const localserver::Account* player = nullptr;
  // Where the player sits; null in the lobby.
  const localserver::Room* room = nullptr;
  const localserver::Seat* seat = nullptr;
  // Where a game goes on for the player after his connection was lost.
  const localserver::Seat* lostSeat = nullptr;
};

}  // namespace driver
