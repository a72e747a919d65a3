#pragma once

#include "devlibs/devlib/actions/ScriptParser.h"

namespace der2::tutorial {

// What tutorial scripts can do, beside the commands that the parser, the Core and the lobby bring.
// resources/script_reference.txt lists all.
void registerTutorialCommands(devlib::actions::ScriptParser& parser);

}  // namespace der2::tutorial
