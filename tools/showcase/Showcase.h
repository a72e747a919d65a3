#pragma once

#include "platform/Container.h"

namespace showcase {

// The root object of a small application that is built of the kit's optional modules.
platform::Ref<platform::Container> createDocument();

}  // namespace showcase
