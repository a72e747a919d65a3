/*
 * Checks how events travel through the tree and how callbacks are compared, kept and called.
 * Listeners append to `heard`, so one list shows both who was called and in which order. Several
 * tests change the listeners, or dispatch again, from inside a listener.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TestRun.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class EventTest : public TestRun {
 protected:
  Callback note(const QString& text) {
    return callback([this, text] { heard += text; });
  }

  const Ref<Container> object = make<Container>();
  QStringList heard;
};

class Counter : public Object {
 public:
  void count() { ++counted; }
  int counted = 0;
};

}  // namespace

TEST_F(EventTest, ListenersAreUniqueAndEndWithTheirObject) {
  Ref<Counter> counter = make<Counter>();
  for (int i = 0; i < 2; ++i) {
    // Each turn builds a new callback, but two callbacks to the same method of the same object are
    // equal, so the second is not added. The removal below relies on the same rule.
    object->addEventListener("x", callback(counter.get(), &Counter::count));
  }
  object->dispatchEvent("x");
  EXPECT_EQ(counter->counted, 1);
  object->removeEventListener("x", callback(counter.get(), &Counter::count));
  object->dispatchEvent("x");
  EXPECT_EQ(counter->counted, 1);

  object->addEventListener("x", callback(counter.get(), &Counter::count));
  EXPECT_TRUE(object->hasEventListener("x"));
  // The listener does not keep its object alive: this drops the last reference, and the listener
  // goes with it.
  counter.reset();
  EXPECT_FALSE(object->hasEventListener("x"));
  // The new object usually gets the address of the old one.
  counter = make<Counter>();
  object->addEventListener("x", callback(counter.get(), &Counter::count));
  object->dispatchEvent("x");
  // A leftover of the old listener at the same address would either count twice or block the new
  // one as a duplicate.
  EXPECT_EQ(counter->counted, 1);
}

TEST_F(EventTest, ListenersMayAddAndRemoveListeners) {
  const Callback second = note("second");
  // Declared before it is assigned, because the lambda refers to `first` in order to remove it.
  Callback first;
  first = callback([&] {
    heard += "first";
    object->removeEventListener("x", first);
    object->removeEventListener("x", second);
    object->addEventListener("x", note("late"));
    stage.addEventListener("x", note("late on the stage"));
    if (heard.size() == 1) object->dispatchEvent(make<Event>("x", true));
  });
  stage.addChild(object);
  object->addEventListener("x", first);
  object->addEventListener("x", second);
  object->addEventListener("x", note("third"));
  object->dispatchEvent(make<Event>("x", true));
  // The nested event runs first to its end: "third", "late", then the stage. The outer one goes on
  // with "third" only: `second` has been removed, and listeners added after it began, even on the
  // stage, are not called for it.
  EXPECT_THAT(heard, ElementsAre("first", "third", "late", "late on the stage", "third"));
}

TEST_F(EventTest, ListenersRunByPhaseThenPriority) {
  const Ref<Container> inner = make<Container>();
  object->addChild(inner);
  stage.addChild(object);
  stage.addEventListener("x", note("capture"), true);
  // `inner` has no listener yet; the capturing one on the stage is enough.
  EXPECT_TRUE(inner->willTrigger("x"));
  object->addEventListener("x", note("low"));
  object->addEventListener("x", note("high"), false, 1);
  inner->addEventListener("x", note("target"));
  stage.addEventListener("x", note("stage"));
  inner->dispatchEvent(make<Event>("x", true));
  EXPECT_THAT(heard, ElementsAre("capture", "target", "high", "low", "stage"));

  heard.clear();
  // With priority 2 this runs before "high" and "low". `stop` lets the remaining listeners of the
  // same object finish and only keeps the event from the stage.
  object->addEventListener("x", callback([](Event& event) { event.stop(); }), false, 2);
  inner->dispatchEvent(make<Event>("x", true));
  EXPECT_THAT(heard, ElementsAre("capture", "target", "high", "low"));

  heard.clear();
  // `stopNow` also skips the other listeners of the same object. At priority 1 it runs ahead of
  // "capture", so nothing is heard.
  stage.addEventListener("x", callback([](Event& event) { event.stopNow(); }), true, 1);
  inner->dispatchEvent(make<Event>("x", true));
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(EventTest, ARedispatchedEventIsCloned) {
  const Ref<Container> other = make<Container>();
  object->addEventListener("x", callback([&](Event& event) {
                             // The event is still on its way through `object`. Sending the same
                             // instance again would change its target under the first dispatch, so
                             // a copy travels instead.
                             other->dispatchEvent(Ref<Event>(&event));
                             EXPECT_EQ(event.target(), object.get());
                           }));
  other->addEventListener("x", callback([&](Event& event) {
                            EXPECT_EQ(event.target(), other.get());
                            event.cancelDefault();
                          }));
  // The default is cancelled on the copy only, so the original still returns true. Sent directly
  // to `other`, as in the next line, the event itself is cancelled and the result is false.
  EXPECT_TRUE(object->dispatchEvent(make<Event>("x", false, true)));
  EXPECT_FALSE(other->dispatchEvent(make<Event>("x", false, true)));
}

TEST_F(EventTest, CallbacksRejectArgumentsOfOtherTypes) {
  const Callback value = callback([](const Value&) {});
  const Callback event = callback([](const Event&) {});
  // Takes two arguments. The checks below show that a wrong type throws, while missing arguments,
  // one or both, are accepted.
  const Callback either = callback([](Event*, int) {});
  const Ref<Event> click = make<Event>("click");
  EXPECT_THROW(value.call({click.get()}), Error);
  EXPECT_THROW(event(7), Error);
  EXPECT_THROW(either(7), Error);
  EXPECT_NO_THROW(value());
  EXPECT_NO_THROW(event(click));
  EXPECT_NO_THROW(either());
  EXPECT_NO_THROW(either.call({click.get()}));
}
