#include <cmath>

#include "client/assets/EmbeddedAssets.h"
#include "client/lobby/TilesContainer.h"
#include "tests/kit/KitRun.h"

namespace der2::test {
namespace {

// Six cards that a finger moves, 60 times a second.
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

  void drag(double way, double seconds) {
    const QPointF from(600 - way / 2, 600);
    stage.pointerDown(from);
    const int moves = std::max(1, qRound(seconds * 60));
    for (int i = 1; i <= moves; ++i) {
      run.step(1000 * seconds / moves);
      stage.pointerMove(from + QPointF(way * i / moves, 0));
    }
  }
  void lift() { stage.pointerUp({stage.mouseX(), 600}); }
  // Which card stands at the left edge; none while the strip is between two.
  int first() const {
    for (int i = 0; i < cards.size(); ++i) {
      if (cards[i]->x() == 0) return i;
    }
    return -1;
  }

  Ref<lobby::TilesContainer> carousel;
  QList<Ref<lobby::TableViewAssets>> cards;
  int clicks = 0;
};

struct Swipe {
  double way;  // pixels, to the right
  double seconds;
  int moved;  // tables, to the left
};

}  // namespace

TEST_F(CarouselTest, FollowsTheFingerAndRestsAtACard) {
  const Swipe swipes[] = {{-30, 0.05, 1}, {-60, 0.12, 1}, {-120, 0.15, 1}, {-200, 0.2, 1},
                          {-295, 0.3, 2}, {-295, 0.6, 2}, {-400, 0.3, 2},  {-600, 0.9, 4},
                          {-900, 0.5, 5}, {60, 0.12, 0},  {200, 0.2, -1},  {295, 0.3, -2},
                          {600, 0.9, -4}, {900, 0.5, -5}};
  for (const Swipe& swipe : swipes) {
    carousel->restartTilesPositions();
    drag(swipe.way, swipe.seconds);
    lift();
    run.step(1500);
    EXPECT_EQ(first(), (swipe.moved + 6) % 6) << swipe.way << " px in " << swipe.seconds << " s";
  }
  EXPECT_EQ(clicks, 0);
}

}  // namespace der2::test
