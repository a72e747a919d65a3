/*
 * Checks the tree of objects on the stage: which events adding and removing send, how sizes and
 * pointer hits follow from the children, and what is painted. Events are noted as texts in one
 * list, so their order can be compared. Painting is checked either through the stage, which
 * renders into an image and repaints what has changed, or through snapshots of single objects in
 * transparent pixels.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QImage>

#include "TestRun.h"
#include "platform/Bitmap.h"
#include "platform/Container.h"
#include "platform/Shape.h"

using namespace platform;
using testing::ElementsAre;

namespace {

Ref<Container> box(double width, double height, std::uint32_t colour = 0xff0000) {
  const Ref<Container> container = make<Container>();
  container->graphics().fill(colour);
  container->graphics().rect(0, 0, width, height);
  return container;
}

class TreeTest : public TestRun {
 protected:
  // The text is copied into the listener, which may be called long after this returns.
  Callback note(const QString& text) {
    return callback([this, text] { heard += text; });
  }
  QStringList heard;
};

}  // namespace

TEST_F(TreeTest, AddingAgainOnlyMovesToTheFront) {
  const Ref<Container> first = box(1, 1);
  const Ref<Container> second = box(1, 1);
  stage.addChild(first);
  stage.addChild(second);
  first->addEventListener("added", note("added"));
  first->addEventListener("addedToStage", note("stage"));
  // Two that put themselves on top at every "added" below the stage would call each other for ever.
  stage.addEventListener("added", callback([&] { stage.addChild(first); }));
  stage.addEventListener("added", callback([&] { stage.addChild(second); }));
  // Moving a child that is already there sends no event, so the listeners stay quiet here. The new
  // box below does send "added"; they then put first and second in front of it in turn, giving
  // box, first, second and so index 2.
  stage.addChild(first);
  stage.addChild(box(1, 1));
  EXPECT_EQ(stage.indexOf(second.get()), 2);
  EXPECT_TRUE(heard.isEmpty());
}

TEST_F(TreeTest, TellsParentsFirstAndEachOnce) {
  const Ref<Container> outer = make<Container>();
  const Ref<Container> inner = make<Container>();
  const Ref<Container> late = make<Container>();
  outer->addChild(inner);
  outer->addEventListener("addedToStage", note("outer"));
  // The new child joins while its parent is still being told. It hears of the stage at once,
  // before inner, and must not be told again when the walk goes on through the children.
  outer->addEventListener("addedToStage", callback([&] { outer->addChild(late); }));
  inner->addEventListener("addedToStage", note("inner"));
  late->addEventListener("addedToStage", note("late"));
  stage.addChild(outer);
  EXPECT_THAT(heard, ElementsAre("outer", "late", "inner"));

  heard.clear();
  // The event is sent while the object is on its way out and still bubbles up to the stage, so the
  // parents must not be cut off before the listeners have run.
  inner->addEventListener("removedFromStage",
                          callback([&] { inner->dispatchEvent(make<Event>("gone", true)); }));
  stage.addEventListener("gone", note("the root heard it"));
  stage.removeChild(outer);
  EXPECT_THAT(heard, ElementsAre("the root heard it"));
}

TEST_F(TreeTest, AHandlerMaySwapTheObject) {
  const Ref<Container> given = box(5, 5);
  const Ref<Container> other = box(6, 6);
  given->addEventListener("addedToStage", note("never"));
  // Takes the object away while addChildAt is still at work on it. Its "addedToStage" must then be
  // skipped, since it is no longer there, and the replacement keeps index 0.
  given->addEventListener("added", callback([&] {
                            const int index = stage.indexOf(given.get());
                            stage.removeChild(given);
                            stage.addChildAt(other, index);
                          }));
  stage.addChild(box(1, 1));
  stage.addChildAt(given, 0);
  EXPECT_EQ(stage.childCount(), 2);
  EXPECT_EQ(stage.childAt(0), other);
  EXPECT_TRUE(heard.isEmpty());
}

TEST_F(TreeTest, SizesFollowWhatLiesBelow) {
  const Ref<Container> outer = make<Container>();
  EXPECT_EQ(outer->width(), 0);
  const Ref<Container> child = box(100, 40);
  outer->addChild(child);
  child->setX(-20);
  // Neither the glow nor being hidden changes the size.
  child->setFilters({Glow{}});
  child->setVisible(false);
  EXPECT_EQ(outer->width(), 100);
  const Ref<Shape> unfilled = make<Shape>();
  unfilled->graphics().rect(0, 0, 300, 10);
  outer->addChild(unfilled);
  // A shape without a fill still counts. The child covers -20 to 80 and the shape 0 to 300, so
  // together they reach from -20 to 300, which is 320.
  EXPECT_EQ(outer->width(), 320);
  EXPECT_EQ(outer->getBounds().x(), -20);

  child->setRotation(90);
  // A quarter turn swaps the sides of the 100 x 40 box.
  EXPECT_NEAR(child->width(), 40, 1e-9);
  EXPECT_NEAR(outer->height(), 100, 1e-9);
  child->setRotation(0);
  child->setWidth(50);
  // The width is set by scaling: 50 of the original 100 gives 0.5.
  EXPECT_EQ(child->scaleX(), 0.5);
  make<Container>()->setWidth(50);  // nothing to scale: no error
}

TEST_F(TreeTest, ThePointerFindsTheRightObject) {
  const Ref<Container> below = box(100, 100);
  const Ref<Container> above = make<Container>();
  const Ref<Bitmap> picture = make<Bitmap>(make<Pixels>(100, 100));
  // An invisible alpha does not stop hits, and a hit on a bitmap is reported as its container.
  picture->setAlpha(0);
  above->addChild(picture);
  stage.addChild(below);
  stage.addChild(above);
  EXPECT_EQ(stage.objectUnder({50, 50}), above.get());
  // Switches off only the container itself: the button added below is still found. Closing the
  // children as well lets the pointer through to what lies beneath.
  above->setTakesPointer(false);
  EXPECT_EQ(stage.objectUnder({50, 50}), below.get());
  const Ref<Container> button = box(10, 10);
  above->addChild(button);
  EXPECT_EQ(stage.objectUnder({5, 5}), button.get());
  above->setChildrenTakePointer(false);
  EXPECT_EQ(stage.objectUnder({5, 5}), below.get());
  // Where nothing else is hit, the answer is the stage, not null.
  EXPECT_EQ(stage.objectUnder({500, 500}), &stage);
}

TEST_F(TreeTest, AClickComesFromTheRawPressAndRelease) {
  const Ref<Container> outer = box(100, 100);
  const Ref<Container> button = box(50, 50);
  outer->addChild(button);
  stage.addChild(outer);
  const auto stop = callback([](Event& event) { event.stopNow(); });
  // With true as the third argument the outer object hears the event on its way down, before the
  // button, and stops it there. The click must therefore be worked out from the pointer itself and
  // not from events that reach the button.
  outer->addEventListener("mouseDown", stop, true);
  outer->addEventListener("mouseUp", stop, true);
  button->addEventListener("mouseUp", note("up"));
  button->addEventListener("click", note("click"));
  stage.pointerDown({10, 10});
  stage.pointerMove({40, 40});
  stage.pointerUp({40, 40});
  EXPECT_THAT(heard, ElementsAre("click"));
  stage.pointerDown({10, 10});
  // Released over the outer object but outside the button, so no second click follows.
  stage.pointerUp({90, 90});
  EXPECT_EQ(heard.size(), 1);
}

TEST_F(TreeTest, PaintsOnlyWhatHasChanged) {
  stage.addChild(box(1200, 800, 0x00ff00));
  const Ref<Container> moving = box(10, 10, 0x0000ff);
  stage.addChild(moving);
  QImage picture;
  EXPECT_TRUE(stage.render(picture));
  // Nothing has changed since the last call, so nothing is painted and the result is false.
  EXPECT_FALSE(stage.render(picture));
  EXPECT_EQ(picture.pixelColor(5, 5), QColor(0, 0, 255));
  picture.setPixelColor(600, 600, Qt::white);  // must stay: it lies outside every change
  // Both the old place and the new one have to be repainted: green must return at 5 and blue
  // appear at 105.
  moving->setX(100);
  EXPECT_TRUE(stage.render(picture));
  EXPECT_EQ(picture.pixelColor(5, 5), QColor(0, 255, 0));
  EXPECT_EQ(picture.pixelColor(105, 5), QColor(0, 0, 255));
  EXPECT_EQ(picture.pixelColor(600, 600), QColor(Qt::white));
  stage.removeChild(moving);
  stage.render(picture);
  EXPECT_EQ(picture.pixelColor(105, 5), QColor(0, 255, 0));
}

TEST_F(TreeTest, SnapshotsLeaveTheObjectsOwnPlaceOut) {
  const Ref<Container> object = box(10, 10);
  object->setX(500);
  object->setScaleX(3);
  object->setVisible(false);
  const Ref<Pixels> pixels = make<Pixels>(20, 20, true, 0);
  // The object's x, scale and hidden state are all ignored; only the offset given here counts, so
  // the 10 x 10 box lands at (2, 2).
  pixels->draw(*object, {1, 1, 2, 2});
  EXPECT_EQ(pixels->visibleBox(), QRect(2, 2, 10, 10));
  object->setFilters({Glow{0xffffff, 1, 4, 4, 2, 1}});
  const Ref<Pixels> glowing = make<Pixels>(20, 20, true, 0);
  glowing->draw(*object, {1, 1, 5, 5});
  // The glow reaches beyond the box, and the snapshot must not cut it off at the 10 pixels of the
  // shape.
  EXPECT_GT(glowing->visibleBox().width(), 11);
}

TEST_F(TreeTest, ShapesOfOneFillCutHoles) {
  const Ref<Shape> veil = make<Shape>();
  veil->graphics().fill(0xff0000);
  veil->graphics().rect(0, 0, 30, 10);
  // A point is filled if an odd number of rectangles cover it. At x = 2 there is one, at 7 two, at
  // 12 three and at 17 two again.
  veil->graphics().rect(5, 0, 10, 10);
  veil->graphics().rect(10, 0, 10, 10);
  const Ref<Pixels> pixels = make<Pixels>(30, 10, true, 0);
  pixels->draw(*veil);
  EXPECT_NE(pixels->pixel(2, 5), 0u);
  EXPECT_EQ(pixels->pixel(7, 5), 0u);
  EXPECT_NE(pixels->pixel(12, 5), 0u);  // where two holes overlap it is dark again
  EXPECT_EQ(pixels->pixel(17, 5), 0u);
}

TEST_F(TreeTest, HintedLinesFillWholePixels) {
  const auto shape = make<Shape>();
  shape->graphics().line(1, 0xff0000, 1, true);
  shape->graphics().roundRect(0, 0, 30, 28, 2.8);
  // The bounds follow the path and leave the thickness of the line out.
  EXPECT_EQ(shape->getBounds(), QRectF(0, 0, 30, 28));
  const auto picture = make<Pixels>(40, 40, true, 0);
  picture->draw(*shape, {1, 1, 1, 1});
  // The line takes a whole pixel at both ends, columns 0 to 30, which makes 31 x 29 for a path of
  // 30 x 28. Without hinting it would be spread over two half-transparent pixels on each side.
  EXPECT_EQ(picture->visibleBox(), QRect(1, 1, 31, 29));
  EXPECT_EQ(picture->pixel(1, 15), 0xffff0000u);
}

TEST_F(TreeTest, AMaskShowsByItsAlpha) {
  const Ref<Container> group = make<Container>();
  const Ref<Container> picture = box(40, 10);
  const Ref<Shape> round = make<Shape>();
  // The mask is black, yet the picture stays red below: only the mask's alpha matters, not its
  // colour.
  round->graphics().fill(0);
  round->graphics().circle(5, 5, 5);
  group->addChild(picture);
  group->addChild(round);
  picture->setMask(round);
  const Ref<Pixels> pixels = make<Pixels>(40, 10, true, 0);
  pixels->draw(*group);
  EXPECT_EQ(pixels->pixel(5, 5), 0xffff0000);
  EXPECT_EQ(pixels->pixel(20, 5), 0u);
  // The mask hides most of the picture, but the group keeps its full width.
  EXPECT_EQ(group->width(), 40);
}
