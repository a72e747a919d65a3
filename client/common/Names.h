#pragma once

#include "platform/Callback.h"
#include "platform/Object.h"
#include "platform/Value.h"

// Names from `platform` that all of the game's code uses unqualified.
namespace der2 {

using platform::as;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;
using platform::Weak;

}  // namespace der2
