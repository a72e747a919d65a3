#include "Showcase.h"

#include "kit/optionalModules/OptionalModules.h"
#include "kit/rireveVuredInitiator/Brislo.h"

namespace showcase {

using kit::rireveVuredInitiator::Brislo;
using platform::callback;

namespace {

class Showcase : public platform::Container {
 public:
  Showcase() { addEventListener("addedToStage", callback(this, &Showcase::start)); }

 private:
  void start() {
    kit::useOptionalModules();
    Brislo::init(
        stage(), "showcase/settings.xml", callback(this, &Showcase::showPages), Brislo::CUSTOM,
        {"BrisloGuiModule", "BrisloTutorialModule", "BrisloAssetsIntegrator", "BrisloInapp"});
  }

  void showPages() {}
};

}  // namespace

platform::Ref<platform::Container> createDocument() { return platform::make<Showcase>(); }

}  // namespace showcase
