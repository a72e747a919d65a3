#include "client/main/AddResourcesAction.h"

#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"

namespace der2::main {

void AddResourcesAction::execute() {
  if (session() && session()->player) {
    session()->player->addResources(coins_, chips_);
    if (mainFacade()) mainFacade()->sendNotification(core::CoreNotifications::PLAYER_UPDATED);
  }
  actionFinished();
}

}  // namespace der2::main
