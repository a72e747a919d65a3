#pragma once

#include "devlibs/devlib/actions/ScriptParser.h"

namespace der2::tutorial {

// Adds the commands of tutorial scripts to those of the parser, the Core and the lobby.
// resources/script_reference.txt lists them all.
void registerTutorialCommands(devlib::actions::ScriptParser& parser);

}  // namespace der2::tutorial
