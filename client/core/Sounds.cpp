/*
 * Passes a sound's id to the manager that SoundsProxy fills.
 */
#include "client/core/Sounds.h"

#include "devlibs/dorvanuke/sound/SoundManager.h"

namespace der2::core {

void Sounds::play(const QString& id) {
  dorvanuke::sound::SoundManager::getInstance()->playSound(id);
}

}  // namespace der2::core
