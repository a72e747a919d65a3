/*
 * Drives the hand, the combination buttons, the boost column and the chip pile as live views on
 * the stage of MainRun, with no table screen around them. A test gives a view its data, lets
 * run.step move the clock, and then reads positions, visibility or child counts from the display
 * objects. The views are built on asset containers that the test itself puts on the stage, and
 * taps are sent to stage points worked out from the current bounds. Animations need the clock, so
 * a check placed before a run.step sees the state at the start of a move.
 */
#include "client/gameTable/view/BoostsList.h"
#include "client/gameTable/view/ChipsStack.h"
#include "client/gameTable/view/CombinationsList.h"
#include "client/gameTable/view/Hand.h"
#include "tests/client/main/MainRun.h"

namespace der2::test {
namespace {

using gameTable::Boost;
using gameTable::BoostsList;
using gameTable::Cards;
using gameTable::Combination;
using gameTable::CombinationsList;
using gameTable::Hand;
using gameTable::HandCardView;
using gameTable::PlayerState;

// The parts of the player's own seat that he can touch, each alone on the stage.
class OwnSeatParts : public MainRun {
 protected:
  void tapOn(const platform::DisplayObject& object) {
    tap(object.toStage(object.getBounds().center()));
  }
};

// Keeps the order of the codes, which the tests compare with what the hand shows. Codes must be
// parted by one space, because a second one would pass an empty code to fromCode.
Cards cards(const char* codes) {
  Cards cards;
  for (const QString& code : QString(codes).split(u' ')) cards += gameTable::Card::fromCode(code);
  return cards;
}

class OwnHand : public OwnSeatParts {
 protected:
  void SetUp() override {
    OwnSeatParts::SetUp();
    const auto area = box(1140, 228);
    hand = make<Hand>(area);
    hand->addEventListener(Hand::SELECTION_CHANGE, callback([this] { ++changes; }));
    stage.add(area, hand);
  }
  // The place is the child index in the hand, so this relies on the hand holding nothing but card
  // views.
  HandCardView& view(int place) const { return *as<HandCardView>(hand->childAt(place)); }
  QString shown() const {
    QStringList ids;
    for (int i = 0; i < hand->childCount(); ++i) ids += view(i).card()->id();
    return ids.join(u' ');
  }

  Ref<Hand> hand;
  int changes = 0;
};

TEST_F(OwnHand, RemainingCardsKeepSelectionAndSpacing) {
  hand->setCards(cards("c3 s3 d4 h9"));
  run.step(600);
  // Measured once the deal has settled. The same distance must still hold at the end, when two
  // cards are left instead of four.
  const double step = view(1).x() - view(0).x();
  // The second card is selected, then the fourth is selected and released. That makes three
  // changes and leaves only s3 raised.
  tapOn(view(1));
  tapOn(view(3));
  tapOn(view(3));
  EXPECT_EQ(changes, 3);
  EXPECT_LT(view(1).y(), view(0).y());

  // The same cards in reverse order move s3 from place 1 to place 2. It stays selected and no
  // change is reported, so the count is still 3 before the next call.
  hand->setCards(cards("h9 d4 s3 c3"));
  run.step(400);
  EXPECT_EQ(shown(), "h9 d4 s3 c3");
  EXPECT_EQ(hand->selectedHandCards(), cards("s3"));
  hand->setCards(cards("h9 c3"));
  run.step(400);
  EXPECT_EQ(changes, 4) << "the selection changes when a selected card is played";
  EXPECT_TRUE(hand->selectedHandCards().isEmpty());
  EXPECT_DOUBLE_EQ(view(1).x() - view(0).x(), step);
  // 570 is half of the 1140 wide area, so the two remaining cards are centred again.
  EXPECT_NEAR(hand->getBounds(&stage).center().x(), 570, 1);
}

TEST_F(OwnHand, ASelectedCardStaysTappableAtItsFoot) {
  hand->setCards(cards("c3 s3 d4"));
  run.step(600);
  // The stage point is fixed before the card rises. The second tap therefore hits the same spot,
  // which the raised card must still cover to be released.
  const QPointF foot = view(1).toStage({view(1).width() / 10, view(1).height() - 5});
  tap(foot);
  EXPECT_EQ(hand->selectedHandCards(), cards("s3"));
  tap(foot);
  EXPECT_TRUE(hand->selectedHandCards().isEmpty());
}

// The first card can be played while the others are still turning up.
TEST_F(OwnHand, APlayDuringTheDealLeavesNoCardHalfTurned) {
  hand->setCards(cards("c3 s3 d4 h9 ck sa"));
  run.step(150);
  // The sixth card has not begun to show its face after 150 ms. Removing the first card now must
  // not stop the others from reaching full width.
  EXPECT_EQ(view(5).width(), 0);
  hand->setCards(cards("s3 d4 h9 ck sa"));
  run.step(1000);
  for (int i = 0; i < 5; ++i) EXPECT_DOUBLE_EQ(view(i).width(), view(0).width());
  EXPECT_GT(view(0).width(), 100);
}

TEST_F(OwnSeatParts, CombinationsAreSortedAndTheHighestMarked) {
  const auto row = make<gameTable::CombinationsAssets>();
  row->moveTo(540, 400);
  stage.addChild(row);
  const auto list = make<CombinationsList>(row);
  const auto own = make<PlayerState>(session->player, 13, PlayerState::WAITING);
  list->setPlayerState(own);
  list->setFirstGame(true);
  const auto kind = [](const char* id, const char* name) {
    return Value::object({{"id", id}, {"name", name}});
  };
  list->setDefinitions(
      Value::list({kind("A", "Single card"), kind("B", "Pair"), kind("C", "Full")}));
  QString picked;
  list->addEventListener("pick", callback([&](const gameTable::CombinationsListEvent& event) {
                           picked += event.combination->id;
                         }));
  const auto offer = [](const char* id) { return make<Combination>(id, QList<Cards>()); };
  // Buttons follow the order of the definitions, not of the offer: A takes items[0], C takes
  // items[2], and B stays hidden because it was not offered. The id without a definition comes
  // first, to show that it does not disturb the others.
  list->setCombinations({offer("unknown"), offer("C"), offer("A")});
  const auto& buttons = row->items;
  EXPECT_FALSE(buttons[1]->visible());
  EXPECT_LT(buttons[0]->x(), buttons[2]->x());
  EXPECT_NEAR(buttons[0]->x(), -buttons[2]->x(), 1)
      << "the buttons are centred, however many there are";
  const auto arrow = row->childAt(row->childCount() - 1);
  const auto pointsAt = [&](const platform::DisplayObject& button) {
    // The vector runs from the button to the arrow, so a positive x puts the arrow to the right of
    // the button, at nearly the same height.
    const QPointF way = arrow->getBounds(row.get()).center() - button.getBounds(row.get()).center();
    return arrow->visible() && way.x() > 60 && way.x() < 131 && std::abs(way.y()) <= 10;
  };
  EXPECT_TRUE(pointsAt(*buttons[2]));
  list->setDisplayingBubble(true);
  EXPECT_FALSE(arrow->visible());
  list->setDisplayingBubble(false);
  tapOn(*buttons[2]);
  EXPECT_EQ(picked, "C");
  EXPECT_FALSE(arrow->visible());
  own->setStatus(PlayerState::PLAY);
  list->toggleArrow(true);
  EXPECT_FALSE(arrow->visible()) << "the arrow shows only in the player's own turn";
}

TEST_F(OwnSeatParts, BoostArrowsHideAfterATapOrTimeout) {
  const auto column = make<gameTable::BoostsAssets>();
  column->moveTo(20, 500);
  stage.addChild(column);
  const auto list = make<BoostsList>(column);
  const auto boost = [](const char* id) {
    return make<Boost>(Value::object({{"id", id}, {"active", true}}));
  };
  list->setBoosts({boost("Show2Spade"), boost("CardExplosion")});
  EXPECT_GT(column->items[0]->y(), column->items[1]->y());
  EXPECT_FALSE(column->items[2]->visible());
  // Counted before an arrow exists, so that arrows() gives only the children added later.
  const int bare = column->childCount();
  const auto arrows = [&] { return column->childCount() - bare; };
  EXPECT_FALSE(list->showArrow("XPmultiplier"));
  EXPECT_TRUE(list->showArrow("Show2Spade"));
  // Asking again for an arrow that is already shown succeeds but adds no second one.
  EXPECT_TRUE(list->showArrow("Show2Spade"));
  EXPECT_EQ(arrows(), 1);
  // A tap on another boost leaves the arrow alone; only a tap on the boost it belongs to removes
  // it.
  tapOn(*column->items[1]);
  EXPECT_EQ(arrows(), 1);
  tapOn(*column->items[0]);
  EXPECT_EQ(arrows(), 0);
  list->showArrow("CardExplosion");
  run.step(31000);
  EXPECT_EQ(arrows(), 0);
}

TEST_F(OwnSeatParts, APileGrowsChipByChipToTheLatestSize) {
  const auto assets = make<gameTable::ChipStackAssets>();
  stage.addChild(assets);
  const auto stack = make<gameTable::ChipsStack>(assets);
  const auto size = [&] { return assets->pile->childCount(); };
  EXPECT_EQ(size(), 10);
  stack->setSize(0);
  EXPECT_EQ(stack->pop()->parent(), nullptr) << "an empty pile also gives chips";
  // The target changes from 5 to 4 while chips are still being added. The pile must stop at 4, not
  // finish the earlier order.
  stack->setSize(5, 1);
  run.step(450);
  EXPECT_EQ(size(), 2);
  stack->setSize(4);
  run.step(1000);
  EXPECT_EQ(size(), 4);

  const platform::DisplayObject& mark = *assets->doubleAnimation;
  stack->showDoubleIndicatior(true);
  EXPECT_FALSE(mark.visible());
  stack->showDoubleIndicatior(false);
  EXPECT_TRUE(mark.visible());

  // With four chips lying, the first virtual slot is index 4 and the second is index 5. After two
  // pushes, the chip at index 5 must have the height that was announced for it.
  stack->startVirtualSlots();
  stack->nextVirtualSlotXY();
  const double second = stack->nextVirtualSlotXY().y();
  stack->push();
  stack->push();
  EXPECT_DOUBLE_EQ(assets->pile->childAt(5)->y(), second) << "chips stay where they landed";
  stack->setSize(10);
  EXPECT_FALSE(mark.visible());
}

}  // namespace
}  // namespace der2::test
