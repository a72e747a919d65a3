// The cost of the runtime itself: events that bubble up the tree, notifications, timers, tweens.

#include "bench/Bench.h"
#include "kit/animationUtils/TweenFactory.h"
#include "platform/Container.h"
#include "platform/Runtime.h"
#include "platform/mvc/Facade.h"

using platform::callback;
using platform::make;
using platform::Ref;

namespace {

class CountingMediator : public platform::Mediator {
 public:
  // The number becomes the mediator's name, so the twenty below register under the distinct names
  // "0" to "19".
  explicit CountingMediator(int number) : Mediator(QString::number(number)) {
    respond("update", &CountingMediator::hear);
  }
  void hear() { ++heard_; }

 private:
  int heard_ = 0;
};

const bench::Entry kEvent("an event that bubbles through 10 containers", 0.1, [] {
  Ref<platform::Container> inner(&platform::Runtime::current().stage());
  const auto heard = std::make_shared<int>(0);
  for (int i = 0; i < 10; ++i) {
    const auto next = make<platform::Container>();
    next->addEventListener("happens", callback([heard] { ++*heard; }));
    inner->addChild(next);
    // The next container goes into this one, so the result is a chain and not ten siblings. At the
    // end `inner` is the deepest, and an event dispatched there has all ten listeners on its way
    // up to the stage.
    inner = next;
  }
  return bench::Case{[inner] { inner->dispatchEvent(make<platform::Event>("happens", true)); }};
});

const bench::Entry kNotification("a notification to 20 mediators", 0.1, [] {
  const auto core = platform::Facade::getInstance("Main/Main0");
  for (int i = 0; i < 20; ++i) core->registerMediator(make<CountingMediator>(i));
  return bench::Case{[core] { core->sendNotification("update"); }};
});

const bench::Entry kSecond("a second with 500 timers and 200 tweens", 100, [] {
  const auto count = std::make_shared<int>(0);
  // The periods run from 20 to 519 ms. Within one measured second the fastest timer is due about
  // 50 times and the slowest once, so the calls are spread out instead of falling on the same
  // moment.
  for (int i = 0; i < 500; ++i) platform::every(20 + i, callback([count] { ++*count; }));
  const auto moved = std::make_shared<QList<Ref<platform::Container>>>();
  for (int i = 0; i < 200; ++i) *moved += make<platform::Container>();
  return bench::Case{[moved] {
    for (const auto& object : std::as_const(*moved)) {
      // The target is relative to where the object stands now, so `x` has 50 to travel in every
      // run. `alpha` has the same target each time and changes only in the first run. The duration
      // of 0.9 is shorter than the second stepped below, so a run leaves no tween for the next
      // one.
      kit::animationUtils::TweenFactory::tweenTo(
          object, 0.9, platform::Value::object({{"x", object->x() + 50}, {"alpha", 0.5}}));
    }
    platform::Runtime::current().step(1000);
  }};
});

}  // namespace
