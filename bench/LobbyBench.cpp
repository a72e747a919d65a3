// The cost of the table carousel while it moves.

#include <QImage>

#include "bench/Bench.h"
#include "client/assets/BackgroundAssets.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/common/AbstractProxy.h"
#include "client/core/Localization.h"
#include "client/lobby/LobbyMenuAssets.h"
#include "client/lobby/TableView.h"
#include "client/lobby/TilesContainer.h"
#include "platform/Runtime.h"

using namespace der2;

namespace {

// The carousel with six tables, in front of the lobby's background.
class Carousel {
 public:
  // The members below are built before this body runs, so the proxy is registered after `menu_`
  // and `strip_` exist but ahead of the first `TableView`.
  Carousel() {
    platform::Facade::getInstance("Core/Core0")
        ->registerProxy(make<common::AbstractProxy>(
            core::Localization::PROXY_NAME,
            make<core::Localization>(Value::object(), "en_GB", "english", nullptr)));
    menu_->main->setVisible(false);
    for (int id = 1; id <= 6; ++id) {
      // Tables 1 and 2 are open and 3 to 6 are locked, so both kinds are in the picture.
      const Value table = Value::object({{"id", id}, {"ready", true}, {"locked", id > 2}});
      cards_ += make<lobby::TableView>(make<lobby::TableDefinitionVO>(table));
      strip_->addTile(Ref<lobby::TableViewAssets>(&cards_.last()->view()));
    }
    // The background is added first, so that the menu is drawn over it.
    stage().addChild(make<assets::BackgroundAssets>());
    stage().addChild(menu_);
  }

  // Asks the strip to move on before each step, so that no measured frame starts without a new
  // request. At 60 frames per second, a step would be about 16.7 ms.
  void frame() {
    strip_->next();
    platform::Runtime::current().step(1000. / stage().frameRate());
    stage().render(shown_);
  }

 private:
  static platform::Stage& stage() { return platform::Runtime::current().stage(); }

  const Ref<lobby::LobbyMenuAssets> menu_ = make<lobby::LobbyMenuAssets>();
  // Must stay below `menu_`: members are initialized in the order of their declaration, and this
  // one reads `menu_->tilesContainer`.
  const Ref<lobby::TilesContainer> strip_ = make<lobby::TilesContainer>(menu_->tilesContainer);
  QList<Ref<lobby::TableView>> cards_;
  QImage shown_;
};

const bench::Entry kCarousel("a frame of the moving carousel at 1920x1080", 30, [] {
  platform::Runtime::current().stage().resize(1920, 1080);
  bench::startKit();
  assets::EmbeddedAssets::init();
  const auto carousel = std::make_shared<Carousel>();
  return bench::Case{[carousel] { carousel->frame(); }};
});

}  // namespace
