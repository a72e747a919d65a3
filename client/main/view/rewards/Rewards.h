#pragma once

#include "client/common/StartupRows.h"

namespace der2::main::view::rewards {

// The dialogs that bring presents.
void registerRewards(common::StartupRows& rows);

}  // namespace der2::main::view::rewards
