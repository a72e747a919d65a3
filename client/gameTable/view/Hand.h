#pragma once

#include "client/common/Names.h"
#include "client/gameTable/Card.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

// The own cards, of which the player selects some. Sends "cardClicked" before a card takes the
// click, and "selectionChange" after the player has changed the selection.
class Hand : public platform::Container {
 public:
  inline static const QString SELECTION_CHANGE = QStringLiteral("selectionChange");
  inline static const QString CARD_CLICKED = QStringLiteral("cardClicked");

  // The area on which the hand lies.
  explicit Hand(const Ref<platform::Container>& area);

  // In the order to show. A card that stays keeps its selection.
  void setCards(const Cards& cards);
  Cards selectedHandCards() const { return selected_; }
  // Exactly these, without an event.
  void select(const Cards& cards);
  // Always sends "selectionChange".
  void deselectAll();
  // Lets the rightmost card explode; gives whether there is one.
  bool explodeLastCard();

 private:
  void show();

  Cards cards_;
  Cards selected_;
  Ref<kit::guiModule::gui::GuiTextQuick> text_;
};

}  // namespace der2::gameTable
