#include "client/lobby/UnlockGameTableCommand.h"

#include "client/common/Session.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/AddResourcesAction.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"

namespace der2::lobby {

void UnlockGameTableCommand::execute(const platform::Notification& notification) {
  card_ = notification.body().as<TableView>();
  routeNotification(rest::RestNotifications::REST_REQUEST,
                    make<rest::LobbyServerRequest>(
                        "unlockTable", callback(this, &UnlockGameTableCommand::handleResult),
                        Value::object({{"tableId", card_->table()->id}}),
                        callback(this, &UnlockGameTableCommand::handleFault)));
  LobbyServiceProxy::current()->getTiles();
}

void UnlockGameTableCommand::handleResult(const Value& result) {
  const std::int64_t price = card_->table()->fenniksToUnlock;
  session()->actionsQueue()->pushAction(make<main::AddResourcesAction>(-price, 0));
  card_->unlock();
  // Without a record in the answer, the table is updated with the tiles.
  if (result["table"].isObject()) card_->updateData(make<TableDefinitionVO>(result["table"]));
  // The tiles requested together with the purchase may still show the table as locked.
  LobbyServiceProxy::current()->getTiles();
}

}  // namespace der2::lobby
