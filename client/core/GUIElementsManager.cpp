/*
 * Keeps a registry of screen objects in both directions, from id to object and from object to id,
 * and uses it to report and to restrict clicks. Objects enter it through events that bubble up to
 * the main view, or by a direct call. A click on a registered object goes out as an event of the
 * manager itself. While the screen is locked, a listener above the main view checks pointer events
 * first and stops those that the lock forbids. Objects are held weakly, so the registry doesn't
 * keep them alive.
 */
#include "client/core/GUIElementsManager.h"

#include <algorithm>

#include "client/setting/BackKey.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

namespace der2::core {

using setting::BackKey;
using Event = GUIElementsManagerEvent;

namespace {
const QStringList kPointerEvents{"click", "mouseDown", "mouseMove", "mouseUp"};
const QStringList kAlwaysActive{"help_next", "help_prev"};
constexpr int kFirst = 0x7fffffff;
}  // namespace

void GUIElementsManagerEvent::registerObject(platform::DisplayObject& object, const QString& id) {
  object.setId(id);
  object.dispatchEvent(
      make<GUIElementsManagerEvent>(REGISTER_OBJECT, Ref<platform::DisplayObject>(&object), id));
}

void GUIElementsManagerEvent::unregisterObject(platform::DisplayObject& object) {
  object.dispatchEvent(make<GUIElementsManagerEvent>(
      UNREGISTER_OBJECT, Ref<platform::DisplayObject>(&object), object.id()));
}

GUIElementsManager::GUIElementsManager(const Ref<platform::Container>& root) : root_(root) {
  root->addEventListener(Event::REGISTER_OBJECT, callback(this, &GUIElementsManager::onRegister));
  root->addEventListener(Event::UNREGISTER_OBJECT,
                         callback(this, &GUIElementsManager::onUnregister));
  root->addEventListener(Event::ELEMENT_EVENT, callback(this, &GUIElementsManager::onElementEvent));
}

void GUIElementsManager::onRegister(const Event& event) { registerObject(event.object, event.id); }

void GUIElementsManager::registerObject(const Ref<platform::EventDispatcher>& object,
                                        const QString& id) {
  if (!object) return;
  objects_[id] = Weak<platform::EventDispatcher>(object);
  // Objects may die without being unregistered. Their entries are cleared out here, so that the
  // table doesn't grow with them.
  ids_.removeIf([](const auto& entry) { return !entry.value().object; });
  ids_[object.get()] = {object, id};
  object->addEventListener("click", callback(this, &GUIElementsManager::onClick), false, 2);
}

void GUIElementsManager::onUnregister(const Event& event) {
  objects_.remove(event.id);
  if (!event.object) return;
  ids_.remove(event.object.get());
  event.object->removeEventListener("click", callback(this, &GUIElementsManager::onClick));
}

// Empty for an unregistered object, which `lets` relies on to continue with the parent. An entry
// whose object has died doesn't count, as its address may belong to another object by now.
QString GUIElementsManager::idOf(const platform::EventDispatcher& object) const {
  const auto entry = ids_.constFind(&object);
  return entry != ids_.constEnd() && entry->object ? entry->id : QString();
}

Ref<platform::DisplayObject> GUIElementsManager::getObjectByID(const QString& id) const {
  return as<platform::DisplayObject>(objects_.value(id).hold());
}

void GUIElementsManager::onElementEvent(const Event& event) { dispatchEvent(event.clone()); }

void GUIElementsManager::onClick(platform::Event& event) {
  // The object that the listener was added to, not the innermost one hit: a click on the label of
  // a registered button is reported with the button's id.
  const Ref<platform::EventDispatcher> object(
      dynamic_cast<platform::EventDispatcher*>(event.listenerObject()));
  dispatchEvent(make<Event>(Event::ELEMENT_EVENT, object, idOf(*object), "click"));
}

// The lock is set on the parent of the main view, so that it covers the dialogs too.

void GUIElementsManager::lockGUI(const QStringList& activeIds) {
  // Ids are compared at each click, so they may name objects that get registered only after the
  // lock is set.
  active_ = activeIds;
  lockedTree_ = root_ ? root_->parent() : nullptr;
  if (!lockedTree_) return;
  BackKey::take(BackKey::TUTORIAL_LOCK, callback(this, &GUIElementsManager::askToExit));
  for (const QString& type : kPointerEvents) {
    // Listens in the capture phase with the highest priority, so that `judge` can stop an event
    // before it gets down to the object that was hit.
    lockedTree_->addEventListener(type, callback(this, &GUIElementsManager::judge), true, kFirst);
  }
}

void GUIElementsManager::askToExit() { BackKey::askToExit(); }

void GUIElementsManager::unlockGUI() {
  // Comes before the check below, since the back key must be given up even if the locked tree is
  // gone.
  BackKey::release(callback(this, &GUIElementsManager::askToExit));
  if (!lockedTree_) return;
  for (const QString& type : kPointerEvents) {
    lockedTree_->removeEventListener(type, callback(this, &GUIElementsManager::judge), true);
  }
  lockedTree_ = nullptr;
}

void GUIElementsManager::judge(platform::Event& event) {
  const auto* target = event.targetAs<platform::DisplayObject>();
  // Presses, moves and releases are stopped even on unlocked objects. Only clicks are judged by
  // their target.
  if (event.type() != "click") return event.stopNow();
  if (lets(target)) return;
  QStringList way;
  for (const auto* object = target; object; object = object->parent()) way.prepend(object->name());
  platform::trace("CLICK BLOCKED !! " + way.join(u'.'));
  event.stopNow();
}

// Whether clicks on the target get through. This depends on the innermost registered object that
// contains the target.
bool GUIElementsManager::lets(const platform::DisplayObject* target) const {
  for (const auto* object = target; object; object = object->parent()) {
    const QString id = idOf(*object);
    // The search ends at the first id found. If "panel" is unlocked and contains a registered
    // "close" that isn't, a click on "close" is refused, while one on an unregistered picture in
    // "panel" gets through.
    if (!id.isEmpty()) return active_.contains(id) || kAlwaysActive.contains(id);
  }
  return false;
}

bool GUIElementsManager::canBeTapped(const QString& id) const {
  const Ref<platform::DisplayObject> object = getObjectByID(id);
  platform::Stage* stage = object ? object->stage() : nullptr;
  // Tests what lies on top at the middle of the object, so an object covered by a locked dialog
  // can't be tapped. It also counts as tappable if the thing covering it is itself unlocked.
  return stage && lets(stage->objectUnder(object->getBounds(stage).center()));
}

bool GUIElementsManager::leavesNothingToTap() const {
  const auto tappable = [this](const QString& id) { return canBeTapped(id); };
  return lockedTree_ && std::ranges::none_of(active_ + kAlwaysActive, tappable);
}

}  // namespace der2::core
