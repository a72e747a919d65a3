// The cost of golden numbers, which are drawn again whenever they change.

#include <QImage>

#include "bench/Bench.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "platform/Runtime.h"

using der2::core::Localization;
using platform::make;

namespace {

const bench::Entry kGold("a frame with a changing gold text", 15, [] {
  bench::startKit();
  const auto field = make<platform::TextField>();
  field->setWidth(240);
  field->setDefaultFormat({{}, 26, 0, {}, "center", {}});
  platform::Runtime::current().stage().addChild(field);
  der2::effects::MetalEffect::registerText(field);
  // Counts up from 1000001, so each frame has a new text of seven digits and the gold has to be
  // drawn again. The image is kept between calls. Without a reference, the limit of 15 means some
  // 750 microseconds.
  return bench::Case{[field, count = 0, screen = QImage()]() mutable {
    Localization::setText(field, QString::number(1000000 + ++count), Localization::FONT_FAT);
    platform::Runtime::current().stage().render(screen);
  }};
});

}  // namespace
