/*
 * Lets dialogs send the player to another table, now or after his game; both actions do nothing
 * when their preconditions fail.
 */
#include "client/lobby/TableActions.h"

#include "client/common/Session.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/lobby/LobbyServiceProxy.h"

namespace der2::lobby {

using gameTable::GameTableProxy;

void ConnectToTableAction::execute() {
  LobbyServiceProxy* lobby = LobbyServiceProxy::current();
  if (!lobby || !lobby->playTile()) return;
  // The table is entered through the play tile, whose id goes along with `tableId`, so that tile
  // must be known.
  lobby->enterTile(lobby->playTile()->id, callback(lobby, &LobbyServiceProxy::showGameTable),
                   Value::object({{"tableId", tableId_}}));
}

void MoveToHigherStakeAction::execute() {
  const platform::Facade* table = getFacade("GameTable");
  if (!session()->playing || !table) return;
  table->retrieveProxy<GameTableProxy>(GameTableProxy::NAME)
      ->setMoveToHigherStakeTableOnGameEnd(true);
}

}  // namespace der2::lobby
