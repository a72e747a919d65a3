// The cost of the wheel of fortune while it turns.

#include <QImage>
#include <QPainter>

#include "bench/Bench.h"
#include "client/assets/BackgroundAssets.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/main/view/wheel/WheelOfFortune.h"
#include "platform/Runtime.h"

using namespace der2;
using main::view::wheel::WheelOfFortune;
using main::view::wheel::WheelOfFortuneAssets;

namespace {

// Builds the same scene for both entries, so that they differ only in the call of `spin`. The
// returned function holds the wheel, but refers to the stage, which belongs to the runtime and
// must outlive it.
bench::Case frameOfWheel(bool turns) {
  platform::Stage& stage = platform::Runtime::current().stage();
  stage.resize(1920, 1080);
  bench::startKit();
  assets::EmbeddedAssets::init();
  const auto view = make<WheelOfFortuneAssets>();
  stage.add(make<assets::BackgroundAssets>(), view);
  const auto wheel = make<WheelOfFortune>(view);
  wheel->setValues({10, 25, 50, 100, 200, 500, 1000, 2500});
  // `shown` lives inside the function, hence `mutable`: the same image is passed to every frame.
  return {[wheel, turns, &stage, shown = QImage()]() mutable {
    // Called before every step and not just once, so a long series of frames does not depend on
    // the length of one spin.
    if (turns) wheel->spin();
    platform::Runtime::current().step(1000. / stage.frameRate());
    stage.render(shown);
  }};
}

// The reference lets Qt draw one rotated picture of the wheel's size smoothly.
const bench::Entry kTurning("a frame of the turning wheel at 1920x1080", 1.5, [] {
  bench::Case frame = frameOfWheel(true);
  QImage picture(820, 820, QImage::Format_ARGB32_Premultiplied);
  picture.fill(0x80a04020);
  frame.reference = [picture, shown = QImage(1920, 1080, QImage::Format_RGB32)]() mutable {
    QPainter painter(&shown);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    // Moves the origin to the middle of the 1920x1080 image. Drawing from -410, half of 820, then
    // makes the picture turn about its own centre.
    painter.translate(960, 540);
    painter.rotate(10);
    painter.drawImage(-410, -410, picture);
  };
  return frame;
});
const bench::Entry kStanding("a frame of the wheel at rest", 1, [] { return frameOfWheel(false); });

}  // namespace
