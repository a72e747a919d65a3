#include "client/lobby/MenuMediator.h"

#include "client/lobby/LobbyServiceProxy.h"

namespace der2::lobby {

using platform::callback;
using platform::Value;

MenuMediator::MenuMediator(const platform::Ref<platform::Container>& menu)
    : AbstractMediator(NAME, menu) {
  respond("enterCubeExt", &MenuMediator::respondToEnterCubeExt);
}

void MenuMediator::respondToEnterCubeExt(const Value& entry) {
  enterTile(entry["cubeId"].toText(), entry);
}

void MenuMediator::enterTile(const QString& tileId, const Value& params) {
  LobbyServiceProxy::current()->enterTile(tileId, callback(this, &MenuMediator::handleEntered),
                                          params);
}

void MenuMediator::handleEntered(const Value& answer) {
  LobbyServiceProxy::current()->showGameTable(answer);
}

}  // namespace der2::lobby
