#pragma once

#include "client/gameTable/view/CardView.h"
#include "devlibs/devlib/selection/MultiSelectionManager.h"

namespace der2::gameTable {

// A card of the hand, which stands higher while it is selected. Sends "select" or "deselect" when
// it is tapped; the selection decides.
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
  Cards selectedHandCards() const;
  // Exactly these, without an event.
  void select(const Cards& cards);
  // Always sends "selectionChange".
  void deselectAll() { selection_->deselectAll(); }
  // Lets the rightmost card explode; gives whether there is one.
  bool explodeLastCard();

 private:
  using View = Ref<HandCardView>;

  View addCard(const Ref<Card>& card);
  void removeCard(const View& view);
  // At once, or sliding.
  void layOut(bool sliding);
  void deal();

  Weak<platform::Container> area_;
  // From left to right.
  QList<View> views_;
  Ref<devlib::selection::MultiSelectionManager> selection_;
};

}  // namespace der2::gameTable
