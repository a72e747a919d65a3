/*
 * Holds a plain pointer to the current host, null until one is set.
 */
#include "client/common/LoadingHost.h"

namespace der2::common {

namespace {
LoadingHost* present = nullptr;
}

LoadingHost* LoadingHost::current() { return present; }
void LoadingHost::setCurrent(LoadingHost* host) { present = host; }

}  // namespace der2::common
