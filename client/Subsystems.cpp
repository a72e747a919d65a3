#include "client/Subsystems.h"

#include "client/common/StartupRows.h"
#include "client/gameTable/GameTableModule.h"

namespace der2 {

void registerSubsystems() {
  common::StartupRows& rows = common::StartupRows::get();
  gameTable::registerGameTable(rows);
}

}  // namespace der2
