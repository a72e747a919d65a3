/*
 * Turns a name into a new transition by looking up a maker function in two tables: one with what
 * is special to the layer, and one with the movements both layers share. A finished transition
 * object passes through. Null is a normal result and means that the caller named no transition.
 */
#include "kit/guiModule/screens/transitions/ITransitionFactory.h"

#include "kit/guiModule/screens/transitions/Transitions.h"

namespace kit::guiModule::screens {

using platform::Ref;
using platform::Value;

namespace {

template <class Interface>
using Makers = QHash<QString, Ref<Interface> (*)()>;

// Gives makers of different classes the same signature, so that they fit into one table.
template <class Interface, class Transition>
Ref<Interface> made() {
  return platform::make<Transition>();
}

// The transitions that the display list and the GPU layer have in common.
template <class I>
Makers<I> movements() {
  using T = TransitionsTypes;
  return {{T::SWEEP_DOWN, &made<I, SweepDown::For<I>>},
          {T::SWEEP_LEFT, &made<I, SweepLeft::For<I>>},
          {T::SWEEP_RIGHT, &made<I, SweepRight::For<I>>},
          {T::SWEEP_UP, &made<I, SweepUp::For<I>>},
          {T::BOUNCE_DOWN, &made<I, BounceDown::For<I>>},
          {T::BOUNCE_LEFT, &made<I, BounceLeft::For<I>>},
          {T::BOUNCE_RIGHT, &made<I, BounceRight::For<I>>}};
}

template <class Interface>
Ref<Interface> choose(const Value& nameOrTransition, const Makers<Interface>& others) {
  static const Makers<Interface> shared = movements<Interface>();
  if (const Ref<Interface> ready = nameOrTransition.as<Interface>()) return ready;
  const QString name = nameOrTransition.isText() ? nameOrTransition.toText() : QString();
  // The layer's own table comes first and the shared one supplies the default. "SWEEP_UP" is found
  // in the shared table; "NONE" is in neither, which gives a null maker. A value that isn't text
  // is looked up as an empty name and ends the same way.
  const auto maker = others.value(name, shared.value(name));
  return maker ? maker() : nullptr;
}

}  // namespace

Ref<ITransition> ITransitionFactory::transition(const Value& nameOrTransition) {
  return choose<ITransition>(nameOrTransition,
                             {{TransitionsTypes::FADE, &made<ITransition, Fade>},
                              {TransitionsTypes::SKEW, &made<ITransition, Skew>}});
}

Ref<IStrTransition> ITransitionFactory::transition3D(const Value& nameOrTransition) {
  // Checked before the lookup, which would treat the name as unknown and silently return null.
  if (nameOrTransition == Value(TransitionsTypes::SKEW)) {
    throw platform::Error("Skew transition effect does not exist in GpuLayer for StrBasicScreen");
  }
  return choose<IStrTransition>(nameOrTransition,
                                {{TransitionsTypes::FADE, &made<IStrTransition, Fade3D>}});
}

}  // namespace kit::guiModule::screens
