#pragma once

#include "client/gameTable/view/CardView.h"
#include "devlibs/devlib/selection/MultiSelectionManager.h"

namespace der2::gameTable {

// A card of the hand, raised while it is selected. A tap only sends "select" or "deselect"; the
// `MultiSelectionManager` then selects the card.
class HandCardView : public CardView, public devlib::selection::ISelectable {
 public:
  inline static const QString SELECT = QStringLiteral("select");
  inline static const QString DESELECT = QStringLiteral("deselect");

  explicit HandCardView(const Ref<Card>& card);

  bool selected() const override { return selected_; }
  void setSelected(bool selected) override;
  bool equals(const ISelectable& other) const override { return &other == this; }

 private:
  bool selected_ = false;
};

// The player's cards, of which he can select several. Sends "cardClicked" before a card handles the
// click, and "selectionChange" after the player has changed the selection.
class Hand : public platform::Container {
 public:
  inline static const QString SELECTION_CHANGE = QStringLiteral("selectionChange");
  inline static const QString CARD_CLICKED = QStringLiteral("cardClicked");

  // The area on which the hand lies.
  explicit Hand(const Ref<platform::Container>& area);

  // Takes the cards in display order. Cards that stay in the hand keep their selection.
  void setCards(const Cards& cards);
  Cards selectedHandCards() const;
  // Selects exactly these cards, without an event.
  void select(const Cards& cards);
  // Always sends "selectionChange".
  void deselectAll() { selection_->deselectAll(); }
  // Plays the explosion of the rightmost card. Returns false if the hand is empty.
  bool explodeLastCard();

 private:
  using View = Ref<HandCardView>;

  View addCard(const Ref<Card>& card);
  void removeCard(const View& view);
  void layOut(bool sliding);
  void deal();

  Weak<platform::Container> area_;
  // From left to right.
  QList<View> views_;
  Ref<devlib::selection::MultiSelectionManager> selection_;
};

}  // namespace der2::gameTable
