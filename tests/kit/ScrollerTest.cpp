/*
 * Checks a scrolling list and its bar by sending pointer and wheel input to the stage and
 * advancing the clock in milliseconds. The fixture's builder fills a list, stores its bar in the
 * fixture and puts the list on the stage, so the bar can be used only after that call. As the list
 * scrolls down, its y grows more negative, while the bar gives the same place as a number from 0
 * to 100. Positions are read between time steps, because a released list goes on moving.
 */
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/guiModule/gui/scrollers/GuiScroller.h"

using namespace kit::guiModule::gui;
using platform::make;
using platform::Ref;

namespace {

// Rows 20 pixels high in a window 100 pixels high.
class ScrollerTest : public KitRun {
 protected:
  Ref<GuiScroller> scroller(int rows) {
    const auto made = make<GuiScroller>(200, 100);
    for (int i = 1; i <= rows; ++i) {
      const auto row = make<GuiElement>("row" + QString::number(i));
      row->addChild(box(200, 20));
      made->submitItem(row);
    }
    // Replaces the bar of any earlier call. The bar is joined to the list before build.
    bar = make<GuiScrollBarLogic>(
        100, 10, [](double length) { return box(10, length); },
        [](double length) { return box(10, length); }, nullptr, nullptr, false);
    made->setScrollBar(bar);
    made->build();
    stage.addChild(made);
    return made;
  }
  // The moving list is the scroller's first child. A child of another type makes the cast throw,
  // which fails the test.
  static platform::Container& list(GuiScroller& scroller) {
    return dynamic_cast<platform::Container&>(*scroller.childAt(0));
  }
  // Leaves the pointer down, so that a test can look at the list in the middle of a drag. The 60
  // ms before the move give the drag a finite speed, from which a release starts a fling.
  void drag(double from, double to) {
    stage.pointerDown({50, from});
    run.step(60);
    stage.pointerMove({50, to});
  }
  Ref<GuiScrollBarLogic> bar;
};

}  // namespace

TEST_F(ScrollerTest, DisplaysOnlyRowsNearTheWindow) {
  const auto held = scroller(500);
  // The window shows five rows of 20 pixels, or six when two are cut. The limit of 8 leaves little
  // room for rows out of sight, however long the list is.
  EXPECT_LE(list(*held).childCount(), 8);
  drag(90, 20);
  // Each row that a move brings in may add a pixel.
  EXPECT_NEAR(list(*held).y(), -70, 4);
  EXPECT_LE(list(*held).childCount(), 8);
  stage.pointerUp({50, 20});
  run.step(1000);
  EXPECT_LT(list(*held).y(), -80);  // still moving after the release
  EXPECT_LE(list(*held).childCount(), 8);
}

// The pointer moves 70 - 10 = 60 pixels down from the top of the list, and the list follows by
// only 30. The bar stays at 0 meanwhile, and the list slides back after the release.
TEST_F(ScrollerTest, OverscrollsAtHalfSpeedAndReturns) {
  const auto held = scroller(20);
  drag(10, 70);
  EXPECT_EQ(list(*held).y(), 30);
  EXPECT_EQ(bar->position(), 0);
  stage.pointerUp({50, 70});
  run.step(1000);
  EXPECT_EQ(list(*held).y(), 0);
}

TEST_F(ScrollerTest, ADragCanBeginBetweenTwoRows) {
  const auto held = scroller(20);
  held->setYSpacing(10);
  // The spacing changes after the first build, so the rows are laid out again.
  held->build();
  drag(95, 65);
  EXPECT_NEAR(list(*held).y(), -30, 4);
}

// A release within the same millisecond as the press has no speed.
TEST_F(ScrollerTest, ATapDoesNotMoveTheList) {
  const auto held = scroller(20);
  bar->setCurrentPosition(50);
  const double before = list(*held).y();
  // Twenty rows make 400 pixels and leave 300 to scroll, so half of the bar's range puts the list
  // at -150 or slightly beyond.
  EXPECT_LE(before, -150);
  tap({50, 50});
  run.step(1000);
  EXPECT_EQ(list(*held).y(), before);
}

// Three rows make 60 pixels and fit in the window. With nothing to scroll, the bar also refuses a
// position set by code.
TEST_F(ScrollerTest, AShortListDisablesItsBar) {
  scroller(3);
  EXPECT_FALSE(bar->enable());
  bar->setCurrentPosition(40);
  EXPECT_EQ(bar->position(), 0);
}

TEST_F(ScrollerTest, ScrollingClicksNothing) {
  const auto held = scroller(20);
  int clicks = 0;
  held->addEventListener("click", platform::callback([&] { ++clicks; }));
  drag(90, 60);
  stage.pointerUp({50, 60});
  EXPECT_EQ(clicks, 0);
  // Lets the list come to rest, so that the next press is a plain tap.
  run.step(1000);
  tap({50, 50});
  EXPECT_EQ(clicks, 1);
}

// Plain containers as rows, the last one without a height, in a window 100.5 pixels high.
TEST_F(ScrollerTest, TakesRowsOfAnyKindAndSize) {
  const auto held = make<GuiScroller>(200, 100.5);
  for (int i = 1; i <= 20; ++i) {
    const auto row = i < 20 ? box(200, 20) : make<platform::Container>();
    row->setId("gift" + QString::number(i));
    held->submitItem(row);
  }
  held->build();
  stage.addChild(held);
  // Past the end by less than the half pixel.
  drag(90, -189.9);
  stage.pointerUp({50, -189.9});
  run.step(2000);
  EXPECT_TRUE(held->removeItemByID("gift3"));
  EXPECT_EQ(held->numItems(), 19);
}

TEST_F(ScrollerTest, RemovesOnlyTheRowWithTheGivenId) {
  const auto held = scroller(20);
  EXPECT_FALSE(held->removeItemByID("row21"));
  EXPECT_TRUE(held->removeItemByID("row3"));
  EXPECT_FALSE(held->removeItemByID("row3"));
  EXPECT_EQ(held->numItems(), 19);
}

TEST_F(ScrollerTest, APressCompletesAFlingAndTheBarCancelsIt) {
  const auto held = scroller(500);
  const auto fling = [&] {
    drag(90, 20);
    stage.pointerUp({50, 20});
    run.step(100);
  };
  fling();
  const double under = list(*held).y();
  stage.pointerDown({50, 50});
  // A press in the middle of a fling puts the list at once where the fling would have ended, with
  // no time step in between.
  EXPECT_LT(list(*held).y(), under - 20);
  stage.pointerUp({50, 50});
  run.step(1000);
  fling();
  // A position set through the bar wins over the fling, which must not move the list afterwards.
  bar->setCurrentPosition(50);
  const double chosen = list(*held).y();
  run.step(1000);
  EXPECT_EQ(list(*held).y(), chosen);
}

TEST_F(ScrollerTest, TheMouseWheelMovesListAndBar) {
  const auto held = scroller(25);
  // Twenty-five rows leave 500 - 100 = 400 pixels to scroll. Ten wheel units move the bar by 10,
  // which is a tenth of that way, or 40 pixels.
  stage.wheel({50, 50}, -10);
  EXPECT_NEAR(list(*held).y(), -40, 2);  // each new row may add a pixel
  EXPECT_EQ(bar->position(), 10);
  // A touchpad sends small parts of a notch.
  for (int i = 0; i < 100; ++i) stage.wheel({50, 50}, -0.4);
  EXPECT_NEAR(list(*held).y(), -200, 10);
  for (int i = 0; i < 100; ++i) stage.wheel({50, 50}, 0.4);
  EXPECT_NEAR(list(*held).y(), -40, 10);
  stage.wheel({50, 50}, 30);
  EXPECT_EQ(list(*held).y(), 0);
}

TEST_F(ScrollerTest, JumpingAcrossTheListReachesItsEnd) {
  const auto held = scroller(500);
  bar->setCurrentPosition(100);
  EXPECT_EQ(list(*held).y(), 100 - 500 * 20);
  // The object hit is the box inside the row, so the id is found on its parent.
  EXPECT_EQ(stage.objectUnder({50, 95})->parent()->id(), "row500");
  bar->setCurrentPosition(0);
  EXPECT_EQ(list(*held).y(), 0);
  EXPECT_EQ(stage.objectUnder({50, 5})->parent()->id(), "row1");
  EXPECT_LE(list(*held).childCount(), 8);
}

// A vertical bar of 100 pixels, with arrows of 10 at its ends and a thumb of 20.
TEST_F(ScrollerTest, ArrowsTrackAndThumbMoveTheBar) {
  const auto arrow = [] { return make<platform::Bitmap>(make<platform::Pixels>(10, 10)); };
  const auto drawer = [](double length) { return box(10, length); };
  const auto held = make<GuiScrollBarLogic>(100, 10, drawer, drawer, arrow(), arrow(), false);
  stage.addChild(held);
  int heard = 0;
  held->addEventListener(GuiScrollBarEvent::SCROLL_POSITION_CHANGE,
                         platform::callback([&] { ++heard; }));
  // An arrow moves the bar by 5, and a tap on the track beside the thumb moves it by 30.
  tap({5, 95});
  EXPECT_EQ(held->position(), 5);
  tap({5, 80});
  EXPECT_EQ(held->position(), 35);
  tap({5, 5});
  EXPECT_EQ(held->position(), 30);
  // Between the arrows lie 80 pixels, of which the thumb can travel 60. At position 30 it starts
  // at 10 + 18 = 28, so a tap at 12 hits the track above it.
  tap({5, 12});
  EXPECT_EQ(held->position(), 0);
  stage.pointerDown({5, 15});
  stage.pointerMove({5, 500});
  stage.pointerUp({5, 500});
  EXPECT_EQ(held->position(), 100);
  // Four taps and one thumb move give five events. Setting the visual position sends none.
  EXPECT_EQ(heard, 5);
  held->setCurrentVisualPosition(20);
  EXPECT_EQ(heard, 5);
}
