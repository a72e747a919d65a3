#pragma once

namespace der2 {

// Registers all parts of the game, before its start. Each folder has one function that fills its
// rows, declared beside its classes: `registerGameTable(rows)`.
void registerSubsystems();

}  // namespace der2
