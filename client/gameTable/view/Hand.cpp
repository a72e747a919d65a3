/*
 * Keeps a row of card views in step with the list of cards it is given, and animates sliding,
 * dealing and the explosion of the last card. A tapped card just sends an event; selection_
 * listens to the cards it was given, and its change event is passed on by the hand. setCards
 * reuses the views of cards that stay, layOut then gives each view its place, and deal animates
 * towards these places, so it has to run after layOut.
 */
#include "client/gameTable/view/Hand.h"

#include <algorithm>

#include "client/assets/Layout.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Sounds.h"
#include "client/gameTable/view/CardExplosion.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "kit/animationUtils/TweenFactory.h"

namespace der2::gameTable {

using core::GUIElementsManagerEvent;
using devlib::selection::MultiSelectionManager;
using kit::animationUtils::TweenFactory;

namespace {

constexpr int kFullHand = 13;
constexpr int kRise = 30;  // of a selected card, in design pixels

// An earlier movement jumps to its end first.
void place(const Ref<platform::DisplayObject>& object, double x, bool sliding) {
  TweenFactory::removeTweensOf(object.get());
  if (sliding)
    TweenFactory::tweenTo(object, 0.3, Value::object({{"x", x}}));
  else
    object->setX(x);
}

// Moves the sound from left to right and varies its volume from card to card.
void playDealing(qsizetype card) {
  // Repeats every three cards: cards 0, 1 and 2 play at 0.8, 1.0 and 0.9.
  const double volume = 0.8 + 0.1 * static_cast<double>(card * 2 % 3);
  // Runs from -0.5 for card 0 through 0 for card 6 to 0.5 for card 12.
  const double panning = static_cast<double>(card) / (kFullHand - 1) - 0.5;
  dorvanuke::sound::SoundManager::getInstance()->playSound(
      core::Sounds::TABLE_CARDS_DEALING,
      dorvanuke::sound::PlaybackProperties(
          Value::object({{"volume", volume}, {"panning", panning}})),
      false);
}

}  // namespace

HandCardView::HandCardView(const Ref<Card>& card) : CardView(card) {
  setHandCursor(true);
  addEventListener("click",
                   callback(this, [this] { dispatchEvent(selected_ ? DESELECT : SELECT); }));
}

void HandCardView::setSelected(bool selected) {
  selected_ = selected;
  // The area below a raised card belongs to it, so a second tap there hits the same card.
  graphics().clear();
  if (selected) {
    // Measured after the clear, so that an area drawn earlier does not add to the height when a
    // selected card is selected again.
    const QRectF card = getBounds(this);
    graphics().fill(0, 0);
    graphics().rect(card.x(), card.y(), card.width(), card.height() + s(kRise));
  }
  setY(selected ? -s(kRise) : 0);
}

Hand::Hand(const Ref<platform::Container>& area)
    : area_(area),
      selection_(make<MultiSelectionManager>(HandCardView::SELECT, HandCardView::DESELECT)) {
  selection_->addEventListener(MultiSelectionManager::SELECTION_CHANGE,
                               callback(this, [this] { dispatchEvent(SELECTION_CHANGE); }));
  constexpr int early = 10;
  addEventListener("click", callback(this, [this] { dispatchEvent(CARD_CLICKED); }), true, early);
  addEventListener("addedToStage", callback(this, [this] {
                     GUIElementsManagerEvent::registerObject(*this, "hand");
                   }));
}

void Hand::setCards(const Cards& cards) {
  // Empties views_ so that it can be refilled in the new order, while the old views stay at hand
  // for reuse and removal.
  const QList<View> before = std::exchange(views_, {});
  bool dealt = false;
  for (const Ref<Card>& card : cards) {
    const auto kept = std::ranges::find(before, card, &HandCardView::card);
    // One new card is enough to have the whole hand dealt again.
    if (kept == before.end()) dealt = true;
    views_ += kept == before.end() ? addCard(card) : *kept;
  }
  for (const View& view : before) {
    if (!views_.contains(view)) removeCard(view);
  }
  // Each card lies over the one before it.
  for (const View& view : views_) addChild(view);
  // With new cards the views must jump to their places, because deal reads x as its target and a
  // slide would still be on its way.
  layOut(!dealt);
  if (dealt) deal();
}

Hand::View Hand::addCard(const Ref<Card>& card) {
  const auto view = make<HandCardView>(card);
  selection_->add(view);
  addChild(view);
  GUIElementsManagerEvent::registerObject(*view, "card_" + card->id());
  return view;
}

void Hand::removeCard(const View& view) {
  GUIElementsManagerEvent::unregisterObject(*view);
  removeChild(view);
  selection_->remove(view);
}

// A smaller hand keeps the spacing of a full one and stands in the middle.
void Hand::layOut(bool sliding) {
  // The area is held weakly, so it can be gone by now; the cards then stay where they are.
  const Ref<platform::Container> area = area_.hold();
  if (views_.isEmpty() || !area) return;
  const double width = views_.first()->getBounds().width();
  const double free = std::floor(area->width() - width);
  // In an area 1000 wide with cards 90 wide, free is 910 and step is 70. Thirteen cards then take
  // 12 * 70 + 90 = 930, and three take 230 and start at 385.
  const double step = free / kFullHand;
  for (qsizetype i = 0; i < views_.size(); ++i) {
    place(views_[i], static_cast<double>(i) * step, sliding);
    // Views are reused, so this undoes a squeeze left by deal and the fade of explodeLastCard.
    views_[i]->setScaleX(1);
    views_[i]->setAlpha(1);
  }
  const double taken = static_cast<double>(views_.size() - 1) * step + width;
  place(Ref(this), std::max(area->x(), (area->width() - taken) / 2), sliding);
}

// Turns up one card after the other.
void Hand::deal() {
  for (qsizetype i = 0; i < views_.size(); ++i) {
    const View& view = views_[i];
    const double x = view->x();
    // Starting half a width to the right with no width, the card opens from its middle: one that
    // belongs at 140 and is 90 wide starts at 185. The width is read before the scale becomes 0.
    view->moveBy(view->width() / 2, 0);
    view->setScaleX(0);
    TweenFactory::tweenTo(view, 0.2,
                          Value::object({{"x", x},
                                         {"scaleX", 1},
                                         {"delay", 0.1 * static_cast<double>(i)},
                                         {"onStart", callback([i] { playDealing(i); })}}));
  }
}

Cards Hand::selectedHandCards() const {
  Cards cards;
  for (const auto& item : selection_->selectedItems()) {
    cards += as<HandCardView>(item)->card();
  }
  return cards;
}

void Hand::select(const Cards& cards) {
  for (const View& view : views_) view->setSelected(cards.contains(view->card()));
}

bool Hand::explodeLastCard() {
  if (views_.isEmpty()) return false;
  const View& card = views_.last();
  const auto explosion = make<ExplosionAnimAssets>();
  explosion->setX(card->x() + card->width() / 2);
  explosion->setY(card->y() + card->height() / 2);
  // The explosion is a child of the hand and not of the card, so it does not fade with it. The
  // faded view stays in views_ until setCards drops it or layOut shows it again.
  addChild(explosion);
  explosion->play();
  TweenFactory::tweenTo(card, 0.3, Value::object({{"alpha", 0}, {"delay", 0.1}}));
  return true;
}

}  // namespace der2::gameTable
