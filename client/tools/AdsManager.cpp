#include "client/tools/AdsManager.h"

#include "platform/PerRun.h"

namespace der2::tools {

AdsManager& AdsManager::getInstance() {
  static platform::PerRun<AdsManager> manager;
  return *manager;
}

}  // namespace der2::tools
