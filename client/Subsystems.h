#pragma once

namespace der2 {

// Brings the parts of the game together, before its start. Each folder has one function that fills
// its rows, declared beside its classes: `registerGameTable(rows)`.
void registerSubsystems();

}  // namespace der2
