/*
 * Brings the application up in stages: the root object waits until it is on the stage, starts the
 * kit with the modules it names, and builds the pages when the kit calls back. All screens go to
 * one manager, which then opens the start page.
 */
#include "Showcase.h"

#include "Pages.h"
#include "kit/guiModule/gpuLayer/screens/StrScreenManager.h"
#include "kit/optionalModules/OptionalModules.h"
#include "kit/rireveVuredInitiator/Brislo.h"
#include "kit/soundEngine/VantimoreSoundsEngine.h"
#include "platform/net/Address.h"

namespace showcase {

using kit::guiModule::BrisloGuiModule;
using kit::guiModule::appCheif::AppChiefConfig;
using kit::guiModule::gpuLayer::StrScreenManager;
using kit::rireveVuredInitiator::Brislo;

namespace {

class Showcase : public platform::Container {
 public:
  // start() hands stage() to the kit, so it has to wait for this event.
  Showcase() { addEventListener("addedToStage", callback(this, &Showcase::start)); }

 private:
  void start() {
    kit::useOptionalModules();
    Brislo::init(
        stage(), "showcase/settings.xml", callback(this, &Showcase::showPages), Brislo::CUSTOM,
        {"BrisloGuiModule", "BrisloTutorialModule", "BrisloAssetsIntegrator", "BrisloInapp"});
  }

  void showPages() {
    // The exception callback returns false when it has just closed a popup or message, and true
    // when none was open.
    Brislo::configAppBehaviour({.onBackBehaviour = AppChiefConfig::SCREEN_MANAGER,
                                .onBackException = callback([] { return !closeNotices(); })});
    // Has to come before the background and the pages are made: the background is taken from one
    // of these atlases, and the shop takes pictures from another in its constructor.
    useAtlases();
    kit::soundEngine::BrisloSoundEngine::init();
    BrisloGuiModule::setBackgroundImage(AssetsManager::getImg("loading BG", atlases::LOADING));
    ScreenManager& manager = ScreenManager::Instance();
    // The GPU layer lies below the other pages, with the background.
    add(Ref(&StrScreenManager::Instance()), Ref(&manager));
    // The list constructs all four pages before the first is submitted.
    for (const auto& page : {startPage(), soundsPage(), picturesPage(), shopPage()}) {
      manager.submitScreen(page);
    }
    manager.submitScreen(gpuPage());
    manager.submitScreen(popup());
    manager.submitScreen(message());
    // Comes last, when the screens that the start page leads to have been submitted.
    manager.gotoScreen("start");
  }

  // Loads the game's atlases.
  static void useAtlases() {
    AssetsManager::IMAGE_AUTO_MULTIPLIER() = 2;
    for (const QString& name : {atlases::DIALOGS, atlases::LOADING, atlases::ANIMATIONS}) {
      // A sheet and its description share a name, as in NAME.sheet and NAME.xml.
      const QString path = "atlases/" + name;
      BrisloGuiModule::createSpriteAtlas(
          name, make<platform::PictureFile>(path + ".sheet"),
          platform::Xml::parse(platform::readResource(path + ".xml").value()));
    }
  }
};

}  // namespace

platform::Ref<platform::Container> createDocument() { return make<Showcase>(); }

}  // namespace showcase
