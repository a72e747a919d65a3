#include "client/gameTable/view/TableLines.h"

#include <algorithm>
#include <cmath>

#include "kit/guiModule/GuiModuleSettings.h"

namespace der2::gameTable {

TableLines::TableLines() {
  const auto& stage = kit::guiModule::GuiModuleSettings::get();
  const double scale = kit::guiModule::GuiModuleSettings::SCALING_FACTOR();
  width = stage.STAGE_WIDTH / scale;
  height = stage.STAGE_HEIGHT / scale;
  middle = width / 2;
  centre = height / 2;
  side = 433 + 0.4 * (width - 1200);
  hand = height - 228;
  buttons = hand - 123;
  // The buttons for combinations are as far from each other as from the parts at both ends.
  constexpr double outermost = 2 * 90;
  const double free = width - outermost - kKinds * kKindWidth;
  kindGap = std::max(11.0, std::floor(free / (kKinds + 1)));
  kinds = middle - (kKinds * (kKindWidth + kindGap) - kindGap) / 2;
}

}  // namespace der2::gameTable
