/*
 * Gathers the screen, the client's session and table, and the server's rooms in one go, so that
 * they can be compared. The screen is read first and in any case; the server's side is filled only
 * once the client has a player and its header.
 */
#include "Moment.h"

#include "client/Document.h"
#include "client/assets/DialogAssets.h"
#include "client/common/IPopup.h"
#include "client/gameElements/WaitingSign.h"
#include "client/main/MaintenanceScreen.h"
#include "client/tutorial/TutorialSystem.h"
#include "platform/Runtime.h"
#include "platform/services/MessageBox.h"

namespace driver {

using der2::common::IMVCActor;
using der2::gameTable::GameTableProxy;

Moment::Moment(localserver::Server& server)
    : screen(platform::Runtime::current().stage()),
      maintenance(der2::main::MaintenanceScreen::getInstance()->isMaintenanceOn()),
      session(IMVCActor::session()),
      world(server.world()) {
  for (const Screen::Found& object : screen.all()) {
    const auto* group = dynamic_cast<const platform::Container*>(object.get());
    if (dynamic_cast<const der2::common::PopupView*>(object.get())) dialogs += object;
    if (dynamic_cast<const der2::gameElements::WaitingSign*>(object.get())) waits = true;
    // If several are open, the last one found counts.
    if (dynamic_cast<const der2::assets::AlertAssets*>(object.get()))
      alert = screen.texts(*group).join(" / ");
    if (dynamic_cast<const platform::MessageBox*>(object.get()))
      box = screen.texts(*group).join(" / ");
  }
  texts = screen.texts();
  const auto tour = der2::tutorial::TutorialSystem::current();
  tours = tour && tour->isRunning();
  const platform::Facade* core = IMVCActor::getFacade("GameTable");
  if (core) table = core->retrieveProxy<GameTableProxy>(GameTableProxy::NAME);

  // Leaves `player`, `room` and both seats null, which callers must expect during a start.
  if (!session || !session->player || !der2::registeredElement("header_getChips")) return;
  player = world.accounts.byId(session->userId());
  for (const auto& [id, each] : server.rooms().all()) {
    const bool isPlaying = each->game() && !each->game()->isOver();
    for (const localserver::Seat& place : each->seats()) {
      if (place.player != player) continue;
      // A seat with a line is where the player sits now. One without a line counts as lost only
      // while its game goes on.
      if (place.line) {
        room = each.get();
        // Set together with `room`, since `place` subtracts the start of that room's seats from
        // this pointer.
        seat = &place;
      } else if (isPlaying) {
        lostSeat = &place;
      }
    }
  }
}

}  // namespace driver
