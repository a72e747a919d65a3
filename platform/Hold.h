#pragma once

#include "platform/Object.h"

namespace platform {

// Keeps an object that nobody else may hold, such as a running loader, until it is let go or the
// run ends. Holding it twice is holding it once.
void hold(Object* object);
void letGo(Object* object);

}  // namespace platform
