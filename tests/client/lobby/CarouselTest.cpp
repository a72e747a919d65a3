/*
 * Plays a finger on a strip of six cards and checks where the strip comes to rest and which
 * touches count as clicks. A test puts the finger down and moves it with drag, ends the touch with
 * lift, lets time pass and then reads the card positions. The strip's place carries over from one
 * gesture to the next within a test, so rows that need a known start have to reset it first.
 */
#include <cmath>

#include "client/assets/EmbeddedAssets.h"
#include "client/lobby/TilesContainer.h"
#include "tests/kit/KitRun.h"

namespace der2::test {
namespace {

// Six cards and a finger, which sends 60 moves a second.
class CarouselTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    assets::EmbeddedAssets::init();
    const auto strip = make<platform::Container>();
    stage.addChild(strip);
    strip->moveTo(150, 450);
    carousel = make<lobby::TilesContainer>(strip);
    for (int i = 0; i < 6; ++i) {
      cards += make<lobby::TableViewAssets>();
      carousel->addTile(cards[i]);
      cards[i]->addEventListener("click", callback([this] { ++clicks; }));
    }
    carousel->setDraggingEnabled(true);
  }

  // Drags across the middle. The finger stays down.
  void drag(double distance, double seconds) {
    // The path is centred on x = 600: a distance of -400 starts at 800 and ends at 400.
    const QPointF from(600 - distance / 2, 600);
    stage.pointerDown(from);
    // At least one move, because the count divides both time and distance below. 0.08 s gives 4.8,
    // rounded to 5 moves of 16 ms.
    const int moves = std::max(1, qRound(seconds * 60));
    for (int i = 1; i <= moves; ++i) {
      run.step(1000 * seconds / moves);
      stage.pointerMove(from + QPointF(distance * i / moves, 0));
    }
  }
  void lift() { stage.pointerUp(stage.pointer()); }
  // The card at the left edge, or -1 while the strip is between two.
  int first() const {
    for (int i = 0; i < cards.size(); ++i) {
      if (cards[i]->x() == 0) return i;
    }
    return -1;
  }
  // Lets the strip come to rest, and returns how far it moved backwards meanwhile.
  double fallsBack(double distance) {
    // The strip is a ring, so a card can jump from one end to the other. The remainder by the
    // length of six slots turns such a jump into the short way round: from 0 to 5.9 slots counts
    // as -0.1 slots.
    const double round = 6 * cards[0]->slotWidth();
    double back = 0;
    for (int frame = 0; frame < 45; ++frame) {
      const double before = cards[0]->x();
      run.step(1000. / 30);
      const double moved = std::remainder(cards[0]->x() - before, round);
      if (moved * distance < 0) back += std::abs(moved);
    }
    return back;
  }

  Ref<lobby::TilesContainer> carousel;
  QList<Ref<lobby::TableViewAssets>> cards;
  int clicks = 0;
};

struct Swipe {
  double distance;  // pixels, to the right
  double seconds;
  int moved;  // tables, to the left
};

}  // namespace

TEST_F(CarouselTest, FollowsTheFingerAndRestsAtACard) {
  const Swipe swipes[] = {{-350, 0.08, 3}, {-30, 0.05, 1}, {-60, 0.12, 1}, {-120, 0.15, 1},
                          {-200, 0.2, 1},  {-295, 0.3, 2}, {-295, 0.6, 2}, {-400, 0.3, 2},
                          {-600, 0.9, 4},  {-900, 0.5, 5}, {60, 0.12, 0},  {200, 0.2, -1},
                          {295, 0.3, -2},  {600, 0.9, -4}, {900, 0.5, -5}};
  for (const Swipe& swipe : swipes) {
    SCOPED_TRACE(testing::Message() << swipe.distance << " px in " << swipe.seconds << " s");
    carousel->restartTilesPositions();
    drag(swipe.distance, swipe.seconds);
    lift();
    EXPECT_EQ(fallsBack(swipe.distance), 0);
    // % keeps the sign of its left side, so 6 is added first: one table to the right is (-1 + 6) %
    // 6 = 5, the last card.
    EXPECT_EQ(first(), (swipe.moved + 6) % 6);
  }
  EXPECT_EQ(clicks, 0);
}

TEST_F(CarouselTest, ADragThatPausesIsNoTap) {
  for (const double distance : {-160., -80., 80., 160.}) {
    drag(distance, 0.2);
    // The finger rests before it lifts, so the strip has to finish its way to a whole card without
    // a swipe's speed.
    run.step(500);
    lift();
    EXPECT_EQ(fallsBack(distance), 0) << distance;
    EXPECT_NE(first(), -1) << distance;
  }
  EXPECT_EQ(clicks, 0);
}

TEST_F(CarouselTest, TapsCountOnlyWhileTheStripRests) {
  drag(2, 0.1);
  lift();
  drag(0, 0.4);
  lift();
  drag(12, 0.2);
  lift();
  EXPECT_EQ(clicks, 3);
  EXPECT_EQ(first(), 0);

  // A tap on the moving strip stops it at most.
  for (const double seconds : {0.05, 0.3}) {
    drag(-400, 0.3);
    lift();
    run.step(100);
    drag(0, seconds);
    lift();
    run.step(1500);
    EXPECT_NE(first(), -1);
  }
  EXPECT_EQ(clicks, 3);
}

TEST_F(CarouselTest, ASecondSwipeContinuesTheFirst) {
  drag(-400, 0.3);
  lift();
  run.step(150);
  const double before = cards[3]->x();
  drag(0, 0.1);
  EXPECT_NEAR(cards[3]->x(), before, 150);
  drag(-400, 0.3);
  lift();
  EXPECT_EQ(fallsBack(-400), 0);
  // This also fails for -1, a strip that stopped between two cards.
  EXPECT_GE(first(), 3);
}

TEST_F(CarouselTest, ArrowsMoveOneCardAndStopOnReload) {
  carousel->next();
  // The first move is still running, so this call adds nothing: the strip ends at card 1, not 2.
  carousel->next();
  run.step(400);
  EXPECT_EQ(first(), 1);
  carousel->prev();
  run.step(400);
  EXPECT_EQ(first(), 0);

  carousel->next();
  run.step(100);
  // The cards are replaced 100 ms into a move. If that move lived on, the wait below would carry
  // them off their slots.
  carousel->clearTiles();
  for (const auto& card : cards) carousel->addTile(card);
  run.step(400);
  for (int i = 0; i < 6; ++i) EXPECT_EQ(cards[i]->x(), i * cards[0]->slotWidth());
}

}  // namespace der2::test
