#include "kit/guiModule/screens/transitions/ITransitionFactory.h"

#include "kit/guiModule/screens/transitions/Transitions.h"

namespace kit::guiModule::screens {

using platform::Ref;
using platform::Value;

namespace {

template <class Interface>
using Makers = QHash<QString, Ref<Interface> (*)()>;

template <class Interface, class Transition>
Ref<Interface> made() {
  return platform::make<Transition>();
}

template <class Interface>
Ref<Interface> choose(const Value& nameOrTransition, const Makers<Interface>& makers) {
  if (const Ref<Interface> ready = nameOrTransition.as<Interface>()) return ready;
  const auto maker =
      makers.value(nameOrTransition.isText() ? nameOrTransition.toText() : QString());
  return maker ? maker() : nullptr;
}

}  // namespace

Ref<ITransition> ITransitionFactory::transition(const Value& nameOrTransition) {
  using T = TransitionsTypes;
  using I = ITransition;
  static const Makers<I> makers{
      {T::FADE, &made<I, Fade>},
      {T::SWEEP_DOWN, &made<I, SweepDown>},
      {T::SWEEP_LEFT, &made<I, SweepLeft>},
      {T::SWEEP_RIGHT, &made<I, SweepRight>},
      {T::SWEEP_UP, &made<I, SweepUp>},
      {T::SKEW, &made<I, Skew>},
      {T::BOUNCE_DOWN, &made<I, BounceDown>},
      {T::BOUNCE_LEFT, &made<I, BounceLeft>},
      {T::BOUNCE_RIGHT, &made<I, BounceRight>},
  };
  return choose(nameOrTransition, makers);
}

Ref<IStrTransition> ITransitionFactory::transition3D(const Value& nameOrTransition) {
  using T = TransitionsTypes;
  using I = IStrTransition;
  static const Makers<I> makers{
      {T::FADE, &made<I, Fade3D>},
      {T::SWEEP_DOWN, &made<I, SweepDown3D>},
      {T::SWEEP_LEFT, &made<I, SweepLeft3D>},
      {T::SWEEP_RIGHT, &made<I, SweepRight3D>},
      {T::SWEEP_UP, &made<I, SweepUp3D>},
      {T::BOUNCE_DOWN, &made<I, BounceDown3D>},
      {T::BOUNCE_LEFT, &made<I, BounceLeft3D>},
      {T::BOUNCE_RIGHT, &made<I, BounceRight3D>},
  };
  if (nameOrTransition == Value(T::SKEW)) {
    throw platform::Error("Skew transition effect does not exist in GpuLayer for StrBasicScreen");
  }
  return choose(nameOrTransition, makers);
}

}  // namespace kit::guiModule::screens
