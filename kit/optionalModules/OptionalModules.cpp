#include "kit/optionalModules/OptionalModules.h"

namespace kit {

void useOptionalModules() {}

}  // namespace kit
