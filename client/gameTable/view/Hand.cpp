#include "client/gameTable/view/Hand.h"

namespace der2::gameTable {

Hand::Hand(const Ref<platform::Container>&)
    : text_(make<kit::guiModule::gui::GuiTextQuick>(QString(), 24, 0xFFFFFF)) {
  addChild(text_);
}

void Hand::setCards(const Cards& cards) {
  cards_ = cards;
  selected_.removeIf([&](const auto& card) { return !cards.contains(card); });
  show();
}

void Hand::select(const Cards& cards) {
  selected_ = cards;
  show();
}

void Hand::deselectAll() {
  select({});
  dispatchEvent(SELECTION_CHANGE);
}

bool Hand::explodeLastCard() { return !cards_.isEmpty(); }

void Hand::show() {
  QStringList words;
  for (const auto& card : cards_) {
    words += selected_.contains(card) ? "[" + card->id() + "]" : card->id();
  }
  text_->setText(words.join("  "));
}

}  // namespace der2::gameTable
