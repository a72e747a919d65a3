#include "client/Subsystems.h"

#include "client/common/StartupRows.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/gameTable/GameTableModule.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/lobby/LobbyModule.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"

namespace der2 {

void registerSubsystems() {
  common::StartupRows& rows = common::StartupRows::get();
  rows.commands["GetLobbyInitialDataCommand"] = [] {
    return platform::Ref<platform::Command>(platform::make<lobby::GetLobbyInitialDataCommand>());
  };
  rows.proxies["PremiumProxy"] = [] {
    return platform::Ref<platform::Proxy>(platform::make<common::model::premium::PremiumProxy>());
  };
  rows.proxies["InboxMessagesProxy"] = [] {
    return platform::Ref<platform::Proxy>(platform::make<main::view::gifts::InboxMessagesProxy>());
  };
  rows.modules["Lobby"] = [](const platform::Ref<platform::Router>& router) {
    return platform::Ref<platform::Application>(platform::make<lobby::LobbyModule>(router));
  };
  rows.views["GameTableView"] = [] {
    return platform::Ref<platform::DisplayObject>(platform::make<gameTable::GameTableAssets>());
  };
  rows.mediators["GameTableView"] = [](const common::StartupRows::View& view) {
    return platform::Ref<platform::Mediator>(
        platform::make<gameTable::GameTableView>(platform::as<gameTable::GameTableAssets>(view)));
  };
  rows.modules["GameTable"] = [](const platform::Ref<platform::Router>& router) {
    return platform::Ref<platform::Application>(platform::make<gameTable::GameTableModule>(router));
  };
}

}  // namespace der2
