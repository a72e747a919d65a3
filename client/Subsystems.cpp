#include "client/Subsystems.h"

#include "client/common/StartupRows.h"
#include "client/gameTable/GameTableModule.h"

namespace der2 {

void registerSubsystems() {
  common::StartupRows& rows = common::StartupRows::get();
  rows.modules["GameTable"] = [](const platform::Ref<platform::Router>& router) {
    return platform::Ref<platform::Application>(platform::make<gameTable::GameTableModule>(router));
  };
}

}  // namespace der2
