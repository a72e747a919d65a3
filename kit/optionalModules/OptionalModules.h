#pragma once

namespace kit {

// Puts the optional modules where the kit looks for them: once a run, before `Brislo::init`.
void useOptionalModules();

}  // namespace kit
