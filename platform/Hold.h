#pragma once

#include "platform/Object.h"

namespace platform {

// Keeps an object alive, such as a running loader that nobody else holds, until `letGo` or the end
// of the run. One `letGo` is enough for several calls.
void hold(Object* object);
void letGo(Object* object);

}  // namespace platform
