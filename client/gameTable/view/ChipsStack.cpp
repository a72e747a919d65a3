#include "client/gameTable/view/ChipsStack.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using core::Localization;
using kit::guiModule::gui::GuiTextQuick;

namespace {

constexpr double kStep = 2.5;  // from chip to chip

const QString& atlas() { return EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS; }

Ref<GuiTextQuick> changeLabel() {
  const auto label = make<GuiTextQuick>(QString(), 36, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY, 0);
  label->moveTo(s(33), -s(35));
  return label;
}

}  // namespace

Chip::Chip() : GuiBitmap("players/enemy/otherChip", atlas()) {}

ChipStackAssets::ChipStackAssets()
    : pile(make<Container>()),
      arriving(make<Container>()),
      valueTxt(assets::GlobalAssets::getNewTextField(20, 80, 28, "center")),
      change(make<assets::ValueChangeAnim>(changeLabel(), assets::ValueChangeAnim::kValue, 1.5)) {
  const auto plate =
      kit::guiModule::textures::AssetsManager::getImg("players/enemy/chipbg", atlas());
  plate->moveTo(-s(7), s(15));
  valueTxt->moveTo(-s(7), s(15));
  add(pile, arriving, plate, valueTxt, change);
}

ChipsStack::ChipsStack(const Ref<ChipStackAssets>& view) : ViewController(view) { setSize(10); }

void ChipsStack::showValue(std::int64_t value) {
  if (std::exchange(value_, value) == value) return;
  using devlib::formatters::NumberFormatter;
  Localization::setText(view().valueTxt,
                        value > 0 ? NumberFormatter::formatBigNumber(value, 1) : QString(),
                        Localization::FONT_FAT);
}

void ChipsStack::setSize(int count) {
  while (size() < std::min(count, MAX)) push();
  while (size() > count) pop();
}

void ChipsStack::push() {
  if (size() == MAX) return;
  const auto chip = make<Chip>();
  const QPointF place = landingPlace(0);
  chip->moveTo(place.x(), place.y());
  view().pile->addChild(chip);
}

Ref<Chip> ChipsStack::pop() {
  return size() == 0 ? make<Chip>() : as<Chip>(view().pile->removeChildAt(size() - 1));
}

QPointF ChipsStack::landingPlace(int others) const {
  return {0, -s(1) * kStep * std::min(MAX, size() + others)};
}

}  // namespace der2::gameTable
