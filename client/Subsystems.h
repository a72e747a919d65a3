#pragma once

namespace der2 {

// Brings the parts of the game together, before its start: each adds its rows.
void registerSubsystems();

}  // namespace der2
