/*
 * Keeps, for each submitted class, a list of the children that belong to it, so that reset and
 * clear can be passed on to them. The add and remove overrides keep these lists in step with the
 * container. The lists hold weak references and therefore don't keep a child alive.
 */
#include "kit/guiModule/screens/ScreenCore.h"

namespace kit::guiModule::screens {

using platform::DisplayObject;
using platform::Ref;
using platform::Weak;

void ScreenCore::reset() { callAll(&Interface::reset); }
void ScreenCore::clear() { callAll(&Interface::clear); }

// The base class goes first, while the lists still exist, because the remove overrides walk
// through them.
void ScreenCore::destroy() {
  GuiElement::destroy();
  interfaces_.clear();
  transition_.reset();
}

// A child can match several entries. If a base and a derived class are both submitted, a derived
// child is in both lists and gets both operations, in the order of submission.
void ScreenCore::submit(const Interface& interface) {
  for (const Interface& present : interfaces_) {
    if (present.type == interface.type) {
      throw platform::Error("cant submit interface more than once");
    }
  }
  interfaces_.push_back(interface);
}

// Works on a copy, because the operations may add and remove children.
void ScreenCore::callAll(Operation Interface::*operation) const {
  const std::vector<Interface> present = interfaces_;
  for (const Interface& interface : present) {
    if (!(interface.*operation)) continue;
    for (const Weak<DisplayObject>& child : interface.children) {
      // The strong reference keeps the child alive during the call, even if the operation removes
      // it. Children that are already gone are skipped.
      if (const Ref<DisplayObject> held = child.hold()) (interface.*operation)(*held);
    }
  }
}

// Children. The container's functions don't call each other, so each one is overridden.

ScreenCore::Child ScreenCore::addChild(const Child& child) {
  track(child);
  return GuiElement::addChild(child);
}

ScreenCore::Child ScreenCore::addChildAt(const Child& child, int index) {
  track(child);
  return GuiElement::addChildAt(child, index);
}

ScreenCore::Child ScreenCore::removeChild(const Child& child) {
  const Child removed = GuiElement::removeChild(child);
  untrack(child);
  return removed;
}

ScreenCore::Child ScreenCore::removeChildAt(int index) {
  const Child removed = GuiElement::removeChildAt(index);
  untrack(removed);
  return removed;
}

void ScreenCore::removeChildren(int from, int to) {
  GuiElement::removeChildren(from, to);
  // The base call doesn't say which children left, so their parent is checked instead.
  untrackStrangers();
}

// Tracks a child only once, even if it is added again.
void ScreenCore::track(const Child& child) {
  if (!child) return;
  untrack(child);
  for (Interface& interface : interfaces_) {
    if (interface.includes(*child)) interface.children.append(child);
  }
}

void ScreenCore::untrack(const Child& child) {
  for (Interface& interface : interfaces_) {
    interface.children.removeIf([&](const auto& present) { return present.get() == child.get(); });
  }
}

void ScreenCore::untrackStrangers() {
  for (Interface& interface : interfaces_) {
    interface.children.removeIf(
        [this](const auto& child) { return !child || child->parent() != this; });
  }
}

}  // namespace kit::guiModule::screens
