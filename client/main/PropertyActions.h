#pragma once

namespace der2::main {

// Registers what the keys "wallet", "reward" and "conversions" of a lobby answer do.
void registerPropertyActions();

}  // namespace der2::main
