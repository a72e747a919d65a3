/*
 * Adds coins and chips to the player's account and updates the header if there is one.
 */
#include "client/core/AddResourcesAction.h"

#include "client/common/Session.h"
#include "client/main/view/header/HeaderMediator.h"

namespace der2::core {

using main::view::header::HeaderMediator;

void AddResourcesAction::execute() {
  if (session() && session()->player) {
    session()->player->addResources(coins_, chips_);
    if (HeaderMediator* header = HeaderMediator::current()) header->update();
  }
  // Reached without a player too, so the action ends either way.
  actionFinished();
}

}  // namespace der2::core
