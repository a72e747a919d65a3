#pragma once

#include "platform/Sound.h"

namespace kit::soundEngine {

// The kit's sounds by id. Nothing can be loaded or asked for before `init`.
class VantimoreSoundsEngine {
 public:
  static void init();
  // An id that is known under the same address is not loaded again.
  static void loadSound(const QString& url, const QString& id = {});
  // By id or address; none, after a fatal line, when there is none.
  static platform::Ref<platform::Sound> getSound(const QString& id);
};

}  // namespace kit::soundEngine
