/*
 * Tells the platform by the first three characters of the runtime's version string, which
 * `isDesktop` compares with the desktop codes.
 */
#include "kit/utils/SystemInformation.h"

#include "platform/Runtime.h"

namespace kit::utils {

QString SystemInformation::opSystem() {
  return platform::Runtime::current().services().native->runtimeVersion().left(3);
}

bool SystemInformation::isDesktop() {
  const QString code = opSystem();
  return code == WINDOWS || code == MAC || code == LINUX;
}

}  // namespace kit::utils
