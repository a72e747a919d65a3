#pragma once

#include <QString>
#include <functional>

namespace driver {

// Calls `end`, then restores the folder: nothing is saved, as when the system kills a program.
void killed(const QString& folder, const std::function<void()>& end);
// The same for a game. Its connections break, so a room plays on for the player.
void killedGame(const QString& folder, const std::function<void()>& end);

}  // namespace driver
