#include "client/gameTable/view/ChipsStack.h"

namespace der2::gameTable {

ChipStackAssets::ChipStackAssets()
    : valueTxt(make<kit::guiModule::gui::GuiTextQuick>(QString(), 20, 0xFFFFFF)) {
  addChild(valueTxt);
}

void ChipsStack::showValue(std::int64_t value) {
  view().valueTxt->setText(value > 0 ? QString::number(value) : QString());
}

void ChipsStack::showChange(std::int64_t) {}
void ChipsStack::setSize(int) {}
void ChipsStack::showDoubleIndicatior(bool) {}

}  // namespace der2::gameTable
