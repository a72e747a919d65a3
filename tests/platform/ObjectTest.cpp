/*
 * Tests how objects are set up, held and destroyed. Constructors, destructors and set-up steps
 * write into one shared list, which the tests that use it clear first and then compare. A
 * controller and its view share one life, so holding either keeps both; weak references and
 * callbacks notice when their object is gone.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/Callback.h"
#include "platform/Object.h"

using namespace platform;
using testing::ElementsAre;

namespace {

QStringList heard;

class View : public Object {
 public:
  ~View() override { heard += "view gone"; }
};

// A typical controller: it knows its final class in the constructor, and is set up afterwards.
class Controller : public Object {
 public:
  explicit Controller(View& view) : view_(&view) {
    heard += shortName();
    shareLifeWith(view);
  }
  ~Controller() override { heard += view_ ? "controller gone" : "too late"; }

 protected:
  // Runs once the whole object is constructed, so the virtual call reaches the final class and
  // value_ already holds its 7.
  void made() override { setUp(); }
  virtual void setUp() = 0;

 private:
  View* view_;
};

class Button : public Controller {
 public:
  using Controller::Controller;

 protected:
  void setUp() override { heard += "set up with " + QString::number(value_); }

 private:
  int value_ = 7;
};

class Releasing : public Object {
 public:
  explicit Releasing(Ref<Releasing>& holder) : holder_(holder) {}
  // Touches calls_ after dropping the last outside reference, which works only if the caller holds
  // the object during the call.
  int call() {
    holder_.reset();  // the last one to hold it
    return ++calls_;
  }

 private:
  Ref<Releasing>& holder_;
  int calls_ = 0;
};

class Failing : public Object {
 public:
  explicit Failing(Weak<Object>& out) {
    // A reference taken and dropped during construction must not destroy the object early.
    const Ref<Failing> self(this);
    out = self;
    throw Error("no");
  }
};

}  // namespace

TEST(ObjectTest, IsSetUpAfterConstructionAndLivesWithItsView) {
  heard.clear();
  Ref<View> view = make<View>();
  {
    const Ref<Button> button = make<Button>(*view);
    EXPECT_THAT(heard, ElementsAre("Button", "set up with 7"));
  }
  Weak<View> looking = view;
  EXPECT_TRUE(looking);
  heard.clear();
  view.reset();
  EXPECT_FALSE(looking);
  EXPECT_THAT(heard, ElementsAre("controller gone", "view gone"));
}

TEST(ObjectTest, HoldingAControllerKeepsItsViewAlive) {
  heard.clear();
  Ref<Button> button;
  {
    const Ref<View> view = make<View>();
    button = make<Button>(*view);
  }
  // Only the two entries from construction are there, so the view has outlived its own reference.
  EXPECT_EQ(heard.size(), 2);
  button.reset();
  EXPECT_EQ(heard.last(), "view gone");
}

TEST(ObjectTest, LivesUntilItsOwnCallReturns) {
  Ref<Releasing> object;
  // The object keeps a reference to the very variable it is assigned to, so call() can empty it.
  object = make<Releasing>(object);
  const Callback call = callback(object.get(), &Releasing::call);
  EXPECT_EQ(call().toInt(), 1);
  EXPECT_FALSE(call.isAlive());
  EXPECT_TRUE(call().isAbsent());
}

TEST(ObjectTest, AConstructorThatThrowsLeavesNothingBehind) {
  Weak<Object> seen;
  EXPECT_THROW(make<Failing>(seen), Error);
  EXPECT_FALSE(seen);
}
