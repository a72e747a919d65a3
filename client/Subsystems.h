#pragma once

namespace der2 {

// Registers the parts of the game in `StartupRows`, before the start. Most folders have a function
// for this, such as `registerGameTable(rows)`.
void registerSubsystems();

}  // namespace der2
