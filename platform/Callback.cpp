/*
 * Decides at call time whether a callback may still run, from a weak reference to its owner and an
 * optional strong one.
 */
#include "platform/Callback.h"

namespace platform {

void Callback::setOwner(Object* owner) {
  hasOwner_ = owner != nullptr;
  owner_ = Weak<Object>(owner);
  if (owner && owner->isHeldByCallbacks()) hold_ = Ref<Object>(owner);
}

Callback Callback::held() const {
  Callback copy = *this;
  copy.hold_ = owner_.hold();
  return copy;
}

Value Callback::call(const Arguments& arguments) const {
  if (!body_) return Value();
  const Ref<Object> owner = owner_.hold();
  // A vanished owner leaves `owner` null just as having none does; `hasOwner_` tells the two
  // apart, so ownerless lambdas still run.
  if (hasOwner_ && !owner) return Value();
  // The function may destroy this callback.
  const std::shared_ptr<const Body> body = body_;
  return body->call(arguments);
}

void detail::refuse(const Arguments& arguments, const std::type_info* wanted) {
  // Without a wanted type, an event has reached a function that takes only values.
  const QString takes = wanted ? "a " + shortName(*wanted) : "values";
  const QString came = arguments.event            ? "the event \"" + arguments.event->type() + u'"'
                       : arguments.values.empty() ? "nothing"
                                                  : "a value";
  throw Error("A callback takes " + takes + " and was called with " + came);
}

}  // namespace platform
