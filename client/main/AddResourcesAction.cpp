#include "client/main/AddResourcesAction.h"

#include "client/common/Session.h"
#include "client/main/view/header/HeaderMediator.h"

namespace der2::main {

void AddResourcesAction::execute() {
  if (session() && session()->player) {
    session()->player->addResources(coins_, chips_);
    if (auto* header = view::header::HeaderMediator::current()) header->update();
  }
  actionFinished();
}

}  // namespace der2::main
