#include "kit/optionalModules/OptionalModules.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/guiModule/appCheif/AppChief.h"
#include "kit/guiModule/screens/ScreenManager.h"

namespace kit {

using guiModule::screens::ScreenManager;

void useOptionalModules() {
  analyticsSolutions::Analytics::engines().screenId = &ScreenManager::globalCurrentScreenID;
  guiModule::appCheif::AppChief::screenManagerBack() = platform::callback([] {
    if (const auto manager = ScreenManager::present()) manager->back();
  });
}

}  // namespace kit
