/*
 * Sends pointer and key input straight to the stage and checks which object receives it, which
 * events follow and in what order, and what gets painted. Objects are mostly plain boxes, so the
 * points in the tests can be worked out from their sizes and positions. Listeners log words to a
 * list, and taps that depend on time are set apart with run.step.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QImage>

#include "TestRun.h"
#include "platform/Bitmap.h"
#include "platform/Shape.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class StageTest : public TestRun {
 protected:
  Callback note(const QString& text) {
    return callback([this, text] { heard += text; });
  }
  QStringList heard;
};

}  // namespace

TEST_F(StageTest, FindsTheObjectUnderThePointer) {
  const Ref<Container> below = box(100, 100);
  const Ref<Container> above = make<Container>();
  const Ref<Bitmap> picture = make<Bitmap>(make<Pixels>(100, 100));
  // Full transparency does not keep a picture from being hit. The hit counts for its container, as
  // a bitmap is not reported itself.
  picture->setAlpha(0);
  above->addChild(picture);
  stage.addChild(below);
  stage.addChild(above);
  EXPECT_EQ(stage.objectUnder({50, 50}), above.get());
  // This switches off the container and its picture, but a container inside it can still be hit,
  // as the button below shows. The switch for children shuts those out as well.
  above->setTakesPointer(false);
  EXPECT_EQ(stage.objectUnder({50, 50}), below.get());
  const Ref<Container> button = box(10, 10);
  above->addChild(button);
  EXPECT_EQ(stage.objectUnder({5, 5}), button.get());
  above->setChildrenTakePointer(false);
  EXPECT_EQ(stage.objectUnder({5, 5}), below.get());
  EXPECT_EQ(stage.objectUnder({500, 500}), &stage);
}

TEST_F(StageTest, ASmallButtonAlsoTakesTapsBesideIt) {
  const Ref<Container> dialog = box(400, 400);
  const Ref<Container> button = box(20, 20);
  const Ref<Container> neighbour = box(20, 20);
  button->moveTo(100, 100);
  button->setHandCursor(true);
  neighbour->moveTo(125, 100);
  neighbour->addEventListener("click", note("click"));
  const Ref<Container> lower = box(20, 20);
  lower->moveTo(100, 150);
  lower->setHandCursor(true);
  dialog->add(neighbour, button, lower);
  stage.addChild(dialog);
  // The button covers 100 to 120. A point 22 pixels to the left and above still counts as the
  // button, while one 26 pixels to the left belongs to the dialog.
  EXPECT_EQ(stage.objectUnder({78, 78}), button.get());
  EXPECT_EQ(stage.objectUnder({74, 110}), dialog.get());
  // A direct hit wins: the point is 6 pixels from the button, but inside its neighbour.
  EXPECT_EQ(stage.objectUnder({126, 110}), neighbour.get());
  // Between two buttons the nearer one wins. At 133 it is 13 pixels to the upper and 17 to the
  // lower; at 137 it is the other way round.
  EXPECT_EQ(stage.objectUnder({110, 133}), button.get());
  EXPECT_EQ(stage.objectUnder({110, 137}), lower.get());
  button->setTakesPointer(false);
  EXPECT_EQ(stage.objectUnder({90, 110}), dialog.get());
}

TEST_F(StageTest, APressedButtonLooksSmallerAndDarker) {
  const Ref<Container> button = box(100, 100, 0xffffff);
  const Ref<Container> label = box(50, 50, 0xffffff);
  button->addChild(label);
  button->moveTo(100, 100);
  button->setHandCursor(true);
  stage.addChild(button);
  // Looks at a point one pixel inside the left edge, which turns black when the button shrinks
  // away from it, and at the middle, which is white unless darkened. The label ends just before
  // that middle point, so the button's own colour is seen there.
  const auto isPressed = [&] {
    QImage picture;
    stage.render(picture);
    // A pressed button is both smaller and darker.
    EXPECT_EQ(picture.pixelColor(101, 150) == Qt::black, picture.pixelColor(150, 150) != Qt::white);
    return picture.pixelColor(101, 150) == Qt::black;
  };
  EXPECT_FALSE(isPressed());
  stage.pointerDown({101, 101});
  EXPECT_TRUE(isPressed());
  // The pressed look is a matter of painting; the object's own position must stay, or code that
  // reads it would go wrong.
  EXPECT_EQ(button->x(), 100);
  // The pressed look does not change which object is under the pointer.
  EXPECT_EQ(stage.objectUnder({101, 101}), label.get());
  // Leaves the label but not the button, and the pressed look ends all the same.
  stage.pointerMove({150, 150});
  EXPECT_FALSE(isPressed());
  stage.pointerUp({150, 150});
  stage.pointerDown({150, 150});
  EXPECT_TRUE(isPressed());
  // The look must be back to normal by the time the click is heard, as a listener may paint or
  // change the screen.
  button->addEventListener("click", callback([&] { EXPECT_FALSE(isPressed()); }));
  stage.pointerUp({150, 150});
}

TEST_F(StageTest, StoppingMouseEventsDoesNotPreventClicks) {
  const Ref<Container> outer = box(100, 100);
  const Ref<Container> button = box(50, 50);
  outer->addChild(button);
  stage.addChild(outer);
  const auto stop = callback([](Event& event) { event.stopNow(); });
  // With true, the outer box hears the event before the button does and stops it there. So "up" is
  // missing from the list, but the click still comes.
  outer->addEventListener("mouseDown", stop, true);
  outer->addEventListener("mouseUp", stop, true);
  button->addEventListener("mouseUp", note("up"));
  button->addEventListener("click", note("click"));
  stage.pointerDown({10, 10});
  stage.pointerMove({40, 40});
  stage.pointerUp({40, 40});
  EXPECT_THAT(heard, ElementsAre("click"));
  stage.pointerDown({10, 10});
  // Released outside the button it was pressed on, though still inside the outer box, so there is
  // no click.
  stage.pointerUp({90, 90});
  EXPECT_EQ(heard.size(), 1);
}

TEST_F(StageTest, MovingWithinAButtonStillClicksIt) {
  const Ref<Container> button = box(100, 100);
  const Ref<Container> label = box(50, 50);
  button->addChild(label);
  button->addEventListener("click", note("click"));
  stage.addChild(button);
  // Presses on the bare button and releases on its label. Without a hand cursor these are two
  // different objects and no click follows; with it the button counts as a whole.
  const auto roll = [&] {
    stage.pointerDown({60, 40});
    stage.pointerMove({40, 40});
    stage.pointerUp({40, 40});
  };
  roll();
  EXPECT_TRUE(heard.isEmpty());
  button->setHandCursor(true);
  roll();
  EXPECT_THAT(heard, ElementsAre("click"));
}

TEST_F(StageTest, TheNewestFingerIsThePointer) {
  const Ref<Container> left = box(100, 100);
  const Ref<Container> right = box(100, 100);
  right->setX(100);
  stage.add(left, right);
  left->addEventListener("click", note("left"));
  right->addEventListener("click", note("right"));
  stage.addEventListener("mouseUp", note("up"));
  const QPointF first(50, 50);
  const QPointF second(150, 50);

  // Two thumbs: the second comes down before the first is lifted.
  stage.pointerDown(first, 1);
  // The newer finger takes over, which sends a mouseUp for the first one right away. Its click
  // waits until it is really lifted, hence "up", "left", "up", "right".
  stage.pointerDown(second, 2);
  stage.pointerUp(first, 1);
  EXPECT_EQ(stage.pointer(), second);
  stage.pointerUp(second, 2);
  EXPECT_THAT(heard, ElementsAre("up", "left", "up", "right"));

  // A resting palm blocks no finger, moves nothing and taps nothing.
  heard.clear();
  stage.pointerDown(first, 1);
  stage.pointerDown(second, 2);
  // The older finger no longer moves the pointer. It has moved and is lifted a second later, so it
  // gives no click, and its mouseUp was already sent when the second finger came down.
  stage.pointerMove({60, 60}, 1);
  EXPECT_EQ(stage.pointer(), second);
  stage.pointerUp(second, 2);
  run.step(1000);
  stage.pointerUp({60, 60}, 1);
  EXPECT_THAT(heard, ElementsAre("up", "up", "right"));
}

TEST_F(StageTest, LiftingAFingerSendsPointerOut) {
  const Ref<Container> button = box(100, 100);
  for (const char* event : {"pointerOver", "click", "pointerOut"})
    button->addEventListener(event, note(event));
  stage.addChild(button);
  stage.pointerDown({50, 50}, 1);
  stage.pointerUp({50, 50}, 1);
  // A lifted finger is over nothing, so the button hears "pointerOut" even before its click.
  EXPECT_THAT(heard, ElementsAre("pointerOver", "pointerOut", "click"));
  stage.holdTaps();
  stage.pointerDown({50, 50}, 1);
  stage.pointerMove({52, 50}, 1);
  stage.pointerUp({52, 50}, 1);
  EXPECT_EQ(heard.size(), 3) << "a finger that comes too early is over nothing";
}

TEST_F(StageTest, CancelledTouchesClickNothing) {
  const Ref<Container> button = box(100, 100);
  stage.addChild(button);
  button->addEventListener("click", note("click"));
  button->addEventListener("mouseUp", note("button"));
  stage.addEventListener("mouseUp", note("stage"));
  stage.pointerDown({10, 10}, 1);
  stage.pointerDown({20, 20}, 2);
  heard.clear();
  // Cancelling sends one mouseUp to the stage itself and not to the button, so nothing is clicked.
  // The finger's own lifting afterwards adds nothing.
  stage.pointerCancel();
  stage.pointerUp({20, 20}, 2);
  EXPECT_THAT(heard, ElementsAre("stage"));
}

TEST_F(StageTest, IgnoresTapsRightAfterAScreenChange) {
  const Ref<Container> button = box(100, 100);
  stage.addChild(button);
  button->addEventListener("click", note("click"));
  button->addEventListener("mouseUp", note("up"));
  // A tap that counts adds two entries, "up" and "click"; one that is ignored adds neither.
  const auto tap = [&](const QPointF& point = {10, 10}) {
    stage.pointerDown(point);
    stage.pointerUp(point);
  };
  stage.pointerDown({10, 10});
  stage.holdTaps();
  stage.pointerUp({10, 10});
  EXPECT_EQ(heard.size(), 2) << "a tap that began before the screen changed counts";
  tap();
  EXPECT_EQ(heard.size(), 2);
  EXPECT_FALSE(stage.hearsTaps(*button, {10, 10}));
  // An urgent object hears taps despite the hold, but not one at the place that was tapped just
  // before. That is why the tap at 90, 90 counts and the one at 10, 10 doesn't.
  button->setUrgent(true);
  tap();
  EXPECT_EQ(heard.size(), 2) << "the second tap of a double tap does not count";
  tap({90, 90});
  EXPECT_EQ(heard.size(), 4);
  button->setUrgent(false);
  // Long enough for the hold to pass, so the button hears taps again without being urgent.
  run.step(400);
  tap();
  EXPECT_EQ(heard.size(), 6);
}

TEST_F(StageTest, PaintsOnlyWhatHasChanged) {
  stage.addChild(box(1200, 800, 0x00ff00));
  const Ref<Container> moving = box(10, 10, 0x0000ff);
  stage.addChild(moving);
  // The same picture goes into each call, since render repaints just the changed areas and relies
  // on the rest still being there.
  QImage picture;
  EXPECT_TRUE(stage.render(picture));
  EXPECT_FALSE(stage.render(picture));
  EXPECT_EQ(picture.pixelColor(5, 5), QColor(0, 0, 255));
  picture.setPixelColor(600, 600, Qt::white);  // must stay: it lies outside every change
  moving->setX(100);
  EXPECT_TRUE(stage.render(picture));
  // A move changes two areas: the old place must show the green box again, and the new one the
  // moved box.
  EXPECT_EQ(picture.pixelColor(5, 5), QColor(0, 255, 0));
  EXPECT_EQ(picture.pixelColor(105, 5), QColor(0, 0, 255));
  EXPECT_EQ(picture.pixelColor(600, 600), QColor(Qt::white));
  stage.removeChild(moving);
  stage.render(picture);
  EXPECT_EQ(picture.pixelColor(105, 5), QColor(0, 255, 0));
}

TEST_F(StageTest, MaskedPartsAndOverlaysLetTapsThrough) {
  const Ref<Container> below = box(1200, 800);
  const Ref<Container> window = make<Container>();
  const Ref<Container> list = box(100, 1000);
  const Ref<Shape> mask = make<Shape>();
  mask->graphics().fill(0);
  mask->graphics().rect(0, 0, 100, 50);
  window->addChild(list);
  // The mask lies above the list, but must not catch the tap in its place.
  window->addChild(mask);
  list->setMask(mask);
  const Ref<Container> veil = make<Container>();
  const Ref<Shape> shade = make<Shape>();
  shade->graphics().fill(0, 0.7);
  shade->graphics().rect(0, 0, 1200, 800);
  veil->addChild(shade);
  // The veil covers the whole area, and its shape takes no taps once the veil doesn't.
  veil->setTakesPointer(false);
  for (const auto& object : {below, window, veil}) stage.addChild(object);
  EXPECT_EQ(stage.objectUnder({50, 20}), list.get());
  EXPECT_EQ(stage.objectUnder({50, 60}), below.get());
}

TEST_F(StageTest, DragsTheObjectBeforeSendingMouseMove) {
  const Ref<Container> object = box(20, 20);
  object->setX(100);
  stage.addChild(object);
  // The object may move from 100 to 150 across and not at all down. Grabbed 5 pixels from its left
  // edge, it stands at 120 when the pointer is at 125; with the pointer at 900 it stops at 150.
  object->addEventListener("mouseDown",
                           callback([&] { object->startDrag(QRectF(100, 0, 50, 0)); }));
  double heardAt = 0;
  stage.addEventListener("mouseMove", callback([&] { heardAt = object->x(); }));
  stage.pointerDown({105, 5});
  stage.pointerMove({125, 300});
  // The listener must see the new position, so the object moves before the event goes out.
  EXPECT_EQ(heardAt, 120);
  EXPECT_EQ(object->y(), 0);
  stage.pointerMove({900, 5});
  EXPECT_EQ(object->x(), 150);
  object->stopDrag();
  stage.pointerMove({100, 5});
  EXPECT_EQ(object->x(), 150);
}

TEST_F(StageTest, AContainerStaysHoveredOverItsChildren) {
  const Ref<Container> outer = box(100, 100);
  const Ref<Container> inner = box(50, 50);
  outer->addChild(inner);
  stage.addChild(outer);
  outer->addEventListener("pointerOver", note("over"));
  outer->addEventListener("pointerOut", note("out"));
  // Goes from the inner box to the bare outer one and back, then away. The steps between the two
  // must not count as leaving.
  for (const QPointF& at : {QPointF(10, 10), QPointF(80, 80), QPointF(10, 10), QPointF(500, 0)}) {
    stage.pointerMove(at);
  }
  EXPECT_THAT(heard, ElementsAre("over", "out"));
}

TEST_F(StageTest, TwoQuickClicksAreADoubleClick) {
  const Ref<Container> object = box(100, 100);
  stage.addChild(object);
  object->setTakesDoubleClick(true);
  object->addEventListener("click", note("click"));
  object->addEventListener("doubleClick", note("double"));
  const auto click = [&] {
    stage.pointerDown({10, 10});
    stage.pointerUp({10, 10});
  };
  click();
  // Keeps the first click from pairing with the second; the two after it follow at once and make
  // the double click, which is sent after its own click.
  run.step(1000);
  click();
  click();
  EXPECT_THAT(heard, ElementsAre("click", "click", "click", "double"));
}

TEST_F(StageTest, ARemovedFieldLosesTheFocus) {
  const Ref<TextField> field = make<TextField>();
  field->setVisible(false);
  stage.addChild(field);
  stage.setFocus(field.get());
  // A key goes to the focused object and then up to the stage, where the target tells who got it.
  // The field is invisible here and has the focus nonetheless.
  stage.addEventListener("keyDown", callback([&](KeyEvent& event) {
                           heard += event.target() == field.get() ? "field" : "stage";
                         }));
  field->addEventListener("focusOut", note("out"));
  stage.keyDown(keys::kEnter);
  // The field hears of its loss, and later keys go to the stage instead of an object that is gone.
  stage.removeChild(field);
  stage.keyDown(keys::kEnter);
  EXPECT_THAT(heard, ElementsAre("field", "out", "stage"));
}
