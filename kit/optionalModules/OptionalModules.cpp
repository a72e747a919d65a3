/*
 * Fills the hooks through which the kit reaches its optional modules: asset integration, tutorial,
 * screen IDs, back navigation, GPU background and widget sounds. It starts nothing itself, but
 * stores functions and one integrator for later use.
 */
#include "kit/optionalModules/OptionalModules.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/brisloAssetsIntegrator/BrisloAssetsIntegrator.h"
#include "kit/brisloTutorialModule/BrisloTutorialModule.h"
#include "kit/guiModule/appCheif/AppChief.h"
#include "kit/guiModule/gpuLayer/screens/StrScreenManager.h"
#include "kit/guiModule/gui/WidgetSound.h"
#include "kit/guiModule/screens/ScreenManager.h"
#include "kit/rireveVuredInitiator/Brislo.h"
#include "kit/soundEngine/VantimoreSoundsEngine.h"

namespace kit {

using guiModule::screens::ScreenManager;
using soundEngine::BrisloSoundEngine;

// Must come before `Brislo::init`, since a tutorial module without its `startTutorial` hook is
// passed over as completed.
void useOptionalModules() {
  rireveVuredInitiator::Brislo::optionalModules().assetIntegrator =
      brisloAssetsIntegrator::BrisloAssetsIntegrator::forGuiModule();
  rireveVuredInitiator::Brislo::optionalModules().startTutorial =
      &brisloTutorialModule::BrisloTutorialModule::init;
  // Error reports read the screen ID from here when they were set up without a provider.
  analyticsSolutions::Analytics::engines().screenId = &ScreenManager::globalCurrentScreenID;
  guiModule::appCheif::AppChief::screenManagerBack() = platform::callback([] {
    // Looked up at each call, so going back does nothing while there is no manager.
    if (const auto manager = ScreenManager::present()) manager->back();
  });
  guiModule::BrisloGuiModule::gpuBackground() =
      &guiModule::gpuLayer::StrScreenManager::takeBackground;
  guiModule::gui::WidgetSound::engine() = {
      [](const QString& url) { BrisloSoundEngine::loadSound(url); },
      [](const QString& url, double volume) {
        // A sound that is not found is skipped silently.
        if (const auto player = BrisloSoundEngine::getSound(url)) player->play(volume);
      }};
}

}  // namespace kit
