#pragma once

#include "platform/Object.h"

namespace platform {

// Keeps an object alive that nobody else may hold, such as a running loader, until `letGo` or the
// end of the run. One `letGo` is enough for several calls.
void hold(Object* object);
void letGo(Object* object);

}  // namespace platform
