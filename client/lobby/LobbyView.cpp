#include "client/lobby/LobbyView.h"

#include "client/lobby/MenuMediator.h"

namespace der2::lobby {

void LobbyView::onRegister() {
  facade()->registerMediator(platform::make<MenuMediator>(assets().menu));
}

}  // namespace der2::lobby
