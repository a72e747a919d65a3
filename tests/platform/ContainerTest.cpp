/*
 * Checks the tree of display objects: the order of children, the events they get when they enter
 * or leave the stage, and the sizes and properties computed from them. Most tests attach callbacks
 * from `note` and compare the texts gathered in `heard` with the expected order. Many of the
 * listeners change the tree while it is still sending events, which is where the order of its
 * steps matters.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TestRun.h"
#include "platform/Shape.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class ContainerTest : public TestRun {
 protected:
  // The callback writes into this fixture, so it must not be called after the test has ended.
  Callback note(const QString& text) {
    return callback([this, text] { heard += text; });
  }
  QStringList heard;
};

}  // namespace

TEST_F(ContainerTest, AddingAgainOnlyMovesToTheFront) {
  const Ref<Container> first = box(1, 1);
  const Ref<Container> second = box(1, 1);
  stage.addChild(first);
  stage.addChild(second);
  first->addEventListener("added", note("added"));
  first->addEventListener("addedToStage", note("stage"));
  // Two objects that go to the top at every "added" must not trigger each other for ever.
  stage.addEventListener("added", callback([&] { stage.addChild(first); }));
  // Adding the box gives [second, first, box]. The first listener then makes it [second, box,
  // first] and this one [box, first, second], so `second` ends at index 2. Moving a child within
  // its parent sends no event; otherwise the two listeners would call each other endlessly.
  stage.addEventListener("added", callback([&] { stage.addChild(second); }));
  stage.addChild(first);
  stage.addChild(box(1, 1));
  EXPECT_EQ(stage.indexOf(second.get()), 2);
  EXPECT_TRUE(heard.isEmpty());
}

TEST_F(ContainerTest, StageEventsReachParentsFirstAndOnlyOnce) {
  const Ref<Container> outer = make<Container>();
  const Ref<Container> inner = make<Container>();
  const Ref<Container> late = make<Container>();
  outer->addChild(inner);
  outer->addEventListener("addedToStage", note("outer"));
  // `late` joins while `outer` is being told and hears of the stage at once. The walk through the
  // children that follows must not tell it a second time.
  outer->addEventListener("addedToStage", callback([&] { outer->addChild(late); }));
  inner->addEventListener("addedToStage", note("inner"));
  late->addEventListener("addedToStage", note("late"));
  stage.addChild(outer);
  EXPECT_THAT(heard, ElementsAre("outer", "late", "inner"));

  heard.clear();
  // `inner` is still linked to the stage while it hears that it is leaving, so an event that
  // bubbles from it reaches the root.
  inner->addEventListener("removedFromStage",
                          callback([&] { inner->dispatchEvent(make<Event>("gone", true)); }));
  stage.addEventListener("gone", note("the root heard it"));
  stage.removeChild(outer);
  EXPECT_THAT(heard, ElementsAre("the root heard it"));
}

TEST_F(ContainerTest, AListenerMayReplaceTheAddedChild) {
  const Ref<Container> given = box(5, 5);
  const Ref<Container> other = box(6, 6);
  given->addEventListener("addedToStage", note("never"));
  given->addEventListener("added", callback([&] {
                            // The index must be read before the removal, after which the stage no
                            // longer knows the child.
                            const int index = stage.indexOf(given.get());
                            stage.removeChild(given);
                            stage.addChildAt(other, index);
                          }));
  stage.addChild(box(1, 1));
  stage.addChildAt(given, 0);
  EXPECT_EQ(stage.childCount(), 2);
  EXPECT_EQ(stage.childAt(0), other);
  // `given` was gone before its `addedToStage` was due, so that event must not be sent.
  EXPECT_TRUE(heard.isEmpty());
}

TEST_F(ContainerTest, SizeFollowsTheChildren) {
  const Ref<Container> outer = make<Container>();
  EXPECT_EQ(outer->width(), 0);
  const Ref<Container> child = box(100, 40);
  outer->addChild(child);
  // The child now spans -20 to 80. Its width stays 100, and neither the glow nor being invisible
  // changes that.
  child->setX(-20);
  child->setFilters({Glow{}});
  child->setVisible(false);
  EXPECT_EQ(outer->width(), 100);
  const Ref<Shape> unfilled = make<Shape>();
  unfilled->graphics().rect(0, 0, 300, 10);
  outer->addChild(unfilled);
  // A rectangle without a fill counts too: from -20 to 300 makes 320.
  EXPECT_EQ(outer->width(), 320);
  EXPECT_EQ(outer->getBounds().x(), -20);

  child->setRotation(90);
  // The turned box is 40 wide and 100 high, but only nearly, since the sine and cosine of 90
  // degrees are rounded.
  EXPECT_NEAR(child->width(), 40, 1e-9);
  EXPECT_NEAR(outer->height(), 100, 1e-9);
  child->setRotation(0);
  // Setting a width changes the scale: 50 of the original 100 gives 0.5.
  child->setWidth(50);
  EXPECT_EQ(child->scaleX(), 0.5);
  make<Container>()->setWidth(50);  // nothing to scale: no error
}

TEST_F(ContainerTest, AddingAChildRemovesItFromItsOldParent) {
  const Ref<Container> first = make<Container>();
  const Ref<Container> second = make<Container>();
  const Ref<Container> child = box(10, 10);
  for (const auto& parent : {first, second}) stage.addChild(parent);
  for (const char* type : {"added", "addedToStage", "removedFromStage"}) {
    child->addEventListener(type, note(type));
  }
  first->addChild(child);
  // Index 7 lies beyond the end of the empty `second`; the child is added all the same. The move
  // counts as leaving the stage and entering it again.
  second->addChildAt(child, 7);
  EXPECT_EQ(first->childCount(), 0);
  EXPECT_EQ(child->parent(), second.get());
  EXPECT_THAT(heard,
              ElementsAre("added", "addedToStage", "removedFromStage", "added", "addedToStage"));
  EXPECT_FALSE(first->removeChild(child));
  EXPECT_FALSE(second->childByName("nobody"));
  // `second` is the parent of `child`, so this would close a circle in the tree.
  EXPECT_THROW(child->addChild(second), Error);
}

// If an object's handler puts it back on the stage, its children have not left.
TEST_F(ContainerTest, AListenerMayPutARemovedObjectBack) {
  const Ref<Container> other = make<Container>();
  const Ref<Container> outer = make<Container>();
  const Ref<Container> inner = make<Container>();
  stage.addChild(other);
  stage.addChild(outer);
  outer->addChild(inner);
  outer->addEventListener("removedFromStage", callback([&] { other->addChild(outer); }));
  inner->addEventListener("removedFromStage", note("inner"));
  stage.removeChild(outer);
  EXPECT_EQ(outer->parent(), other.get());
  EXPECT_TRUE(heard.isEmpty());
  // `outer` now leaves along with `other`. Its handler only adds it to the parent it already has,
  // which does not bring it back to the stage, so this time `inner` hears the event.
  stage.removeChild(other);
  EXPECT_THAT(heard, ElementsAre("inner"));
}

TEST_F(ContainerTest, SetNumberCallsOverriddenSetters) {
  class Held : public Container {
   public:
    // The cap shows whether `setNumber` goes through the virtual setter: 80 arrives as 50.
    void setX(double x) override { Container::setX(std::min(x, 50.0)); }
  };
  const Ref<Held> object = make<Held>();
  object->graphics().rect(0, 0, 20, 10);
  object->setNumber(u"x", 80);
  object->setNumber(u"width", 40);
  // 540 degrees is one and a half turns. Either sign of 180 is right, so the test compares the
  // absolute value.
  object->setNumber(u"rotation", 540);
  EXPECT_EQ(object->number(u"x"), 50);
  EXPECT_EQ(object->number(u"scaleX"), 2);
  EXPECT_EQ(std::abs(object->rotation()), 180);
  EXPECT_FALSE(object->hasNumber(u"weight"));
  EXPECT_THROW(object->setNumber(u"weight", 1), Error);
}
