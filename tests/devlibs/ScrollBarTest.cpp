/*
 * Checks a scroll bar against a text field, which scrolls by lines, and against a numeric scroller
 * with a range of 0 to 100. Pointer events go in through the stage and the stepped clock drives
 * the repeat of a held arrow, so positions can be compared exactly. The arrows, thumb and track
 * are plain filled boxes placed on the stage by the fixture.
 */
#include <gtest/gtest.h>

#include "devlibs/devlib/controls/scrollbar/ScrollBar.h"
#include "platform/Error.h"
#include "tests/platform/TestRun.h"

using namespace devlib::controls::scrollbar;
using platform::Container;
using platform::make;
using platform::Ref;

namespace {

// The smallest possible scroller: the base class works out the new value and hands it to
// updateTargetScroll(), which just stores it.
class Numbers : public AbstractScroller {
 public:
  using AbstractScroller::AbstractScroller;
  double value() const override { return value_; }
  double maxValue() const override { return 100; }

 protected:
  void updateTargetScroll(double value, bool) override { value_ = value; }

 private:
  double value_ = 0;
};

class ScrollBarTest : public TestRun {
 protected:
  // Boxes start at x 0 and are 20 wide, so a pointer at x 10 hits them. The fill gives the pointer
  // something to hit.
  Ref<Container> box(double y, double height) {
    const auto part = make<Container>();
    part->graphics().fill(0);
    part->graphics().rect(0, 0, 20, height);
    part->setY(y);
    stage.addChild(part);
    return part;
  }
  // Ten lines, of which about four fit.
  Ref<platform::TextField> text() {
    const auto field = make<platform::TextField>();
    field->setMultiline(true);
    field->setX(100);
    field->setText(QString("line\r").repeated(9) + "line");
    field->setHeight(field->textHeight() * 0.45);
    stage.addChild(field);
    return field;
  }

  // These initialisers call box(), which needs the stage; it exists by then because the TestRun
  // base is constructed first.
  const Ref<Container> up = box(0, 20);
  const Ref<Container> down = box(300, 20);
};

}  // namespace

TEST_F(ScrollBarTest, AHeldArrowScrollsUntilAnyRelease) {
  const auto field = text();
  const auto bar = make<ScrollBar>(up, down);
  bar->setTarget(field);
  ASSERT_GT(field->maxScrollV(), 5);
  // The point lies in the down arrow, which spans y 300 to 320. The press itself moves one line,
  // from 1 to 2, before time passes.
  stage.pointerDown({10, 310});
  EXPECT_EQ(field->scrollV(), 2);
  // Holding for 650 ms adds three more lines.
  run.step(650);
  EXPECT_EQ(field->scrollV(), 5);
  // The finger has slid off the arrow.
  stage.pointerMove({600, 600});
  stage.pointerUp({600, 600});
  run.step(2000);
  EXPECT_EQ(field->scrollV(), 5);
  stage.pointerDown({10, 10});
  EXPECT_EQ(field->scrollV(), 4);
  // Taking a held arrow off the stage must end the repeat too, since no release follows here.
  stage.removeChild(up);
  run.step(2000);
  EXPECT_EQ(field->scrollV(), 4);
}

TEST_F(ScrollBarTest, ABarWithNothingToScrollStops) {
  const auto field = text();
  const auto bar = make<ScrollBar>(up, down);
  bar->setTarget(field);
  stage.pointerDown({10, 310});
  // With a single line there is nothing left to scroll, so update() ends the repeat. Making the
  // text long again does not revive it, although the pointer is still down.
  field->setText("one line");
  bar->update();
  run.step(2000);
  field->setText(QString("line\r").repeated(9));
  bar->update();
  run.step(2000);
  EXPECT_EQ(field->scrollV(), 1);
  // A plain container offers no scroll position, so it is refused as a target.
  EXPECT_THROW(bar->setTarget(make<Container>()), platform::Error);
}

TEST_F(ScrollBarTest, TheThumbFollowsAndSetsThePosition) {
  const auto numbers = make<Numbers>();
  const auto track = box(50, 200);
  const auto thumb = box(0, 20);
  const auto bar = make<ScrollBar>(up, down, thumb, track);
  bar->setTarget(numbers);
  EXPECT_EQ(thumb->y(), 50);
  bar->setScroll(0.5);
  EXPECT_EQ(numbers->value(), 50);
  // The thumb travels from 50 to 229, which is the track's 200 less the thumb's 20 and 1 more, or
  // 179. Half of that is 89.5, giving 50 + 89.5.
  EXPECT_EQ(thumb->y(), 139.5);
  stage.pointerDown({10, 150});
  // The press at y 150 lands on the thumb, which spans 139.5 to 159.5. The drag far below the
  // track stops at the end of the travel.
  stage.pointerMove({10, 600});
  stage.pointerUp({10, 600});
  EXPECT_EQ(numbers->value(), 100);
  EXPECT_EQ(thumb->y(), 229);
}

TEST(ScrollerTest, SnapsToTheNearestStep) {
  // With steps of 30, a tie goes down: 45 gives 30 and 46 gives 60. 400 ends at 90, the last step
  // within the maximum of 100.
  const auto numbers = make<Numbers>(30, true);
  for (const auto& [value, snapped] :
       std::initializer_list<std::pair<double, double>>{{44, 30}, {45, 30}, {46, 60}, {400, 90}}) {
    numbers->setValue(value);
    EXPECT_EQ(numbers->value(), snapped) << value;
  }
}
