#pragma once

#include "Page.h"

namespace showcase {

// Leads to all others.
platform::Ref<Page> startPage();

}  // namespace showcase
