#pragma once

#include "Screen.h"
#include "client/common/Session.h"
#include "client/gameTable/GameTableProxy.h"
#include "localserver/Server.h"

namespace driver {

// What the player sees, what his game knows, and what the server knows of him.
struct Moment {
  explicit Moment(localserver::Server& server);

  // Nothing lies over the lobby or the table / over the dialogs.
  bool isFree() const { return dialogs.isEmpty() && showsDialogs() && !tours; }
  bool showsDialogs() const { return alert.isEmpty() && box.isEmpty() && !maintenance; }
  bool gameRuns() const { return table && table->gameRuns(); }
  // His seat's number.
  int place() const { return static_cast<int>(seat - room->seats().data()); }

  Screen screen;
  QStringList texts;
  QList<Screen::Found> dialogs;
  // The words of what asks him something: the game, or his device.
  QString alert;
  QString box;
  bool waits = false;
  bool maintenance;

  const der2::common::Session* session;
  platform::Ref<der2::gameTable::GameTableProxy> table;
  // The newcomer's tour, which plays a table without a room.
  bool tours;

  localserver::World& world;
  // None before the main view stands.
  const localserver::Account* player = nullptr;
  // Where he sits.
  const localserver::Room* room = nullptr;
  const localserver::Seat* seat = nullptr;
  // Where a game goes on for him whose line was lost.
  const localserver::Seat* lostSeat = nullptr;
};

}  // namespace driver
