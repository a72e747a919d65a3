// What the wheel of fortune costs while it turns.

#include <QImage>

#include "bench/Bench.h"
#include "client/assets/BackgroundAssets.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/main/view/wheel/WheelOfFortune.h"
#include "platform/Runtime.h"

using namespace der2;
using main::view::wheel::WheelOfFortune;
using main::view::wheel::WheelOfFortuneAssets;

namespace {

// 5 ms at most.
const bench::Entry kWheel("a frame of the turning wheel at 1920x1080", 60, [] {
  platform::Stage& stage = platform::Runtime::current().stage();
  stage.resize(1920, 1080);
  bench::startKit();
  assets::EmbeddedAssets::init();
  const auto view = make<WheelOfFortuneAssets>();
  stage.add(make<assets::BackgroundAssets>(), view);
  const auto wheel = make<WheelOfFortune>(view);
  wheel->setValues({10, 25, 50, 100, 200, 500, 1000, 2500});
  return bench::Case{[wheel, &stage, shown = QImage()]() mutable {
    wheel->spin();
    platform::Runtime::current().step(1000. / stage.frameRate());
    stage.render(shown);
  }};
});

}  // namespace
