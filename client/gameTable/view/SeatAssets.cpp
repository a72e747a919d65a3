#include "client/gameTable/view/SeatAssets.h"

#include "client/gameTable/view/TableLines.h"

namespace der2::gameTable {

using kit::guiModule::gui::GuiTextQuick;

CardsNumAssets::CardsNumAssets() : number_(make<GuiTextQuick>(QString(), 30, 0xFFFFFF)) {
  addChild(number_);
}

void CardsNumAssets::setCount(int count) {
  setVisible(count > 0);
  number_->setText(QString::number(count));
}

AbstractPlayerAssets::AbstractPlayerAssets()
    : chips(make<ChipStackAssets>()), cards(make<CardsNumAssets>()) {}

OpponentAssets::OpponentAssets(Kind kind)
    : kind(kind),
      nickF(make<GuiTextQuick>(QString(), 20, 0xFFFFFF)),
      statusF(make<GuiTextQuick>(QString(), 20, 0xFFFFFF)) {
  addChild(nickF);
  addChild(statusF);
  addChild(chips);
  addChild(cards);
  statusF->setY(s(28));
  const double plate = kind == Kind::Left ? 172 : kind == Kind::Top ? 114 : -144;
  chips->moveTo(s(plate + 7), s(63));
  cards->setX(s(80));
}

}  // namespace der2::gameTable
