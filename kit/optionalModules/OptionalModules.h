#pragma once

namespace kit {

// Connects the optional modules to the kit. Call it once per run, before `Brislo::init`.
void useOptionalModules();

}  // namespace kit
