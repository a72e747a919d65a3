#include "platform/EventDispatcher.h"

#include <algorithm>

#include "platform/Uncaught.h"

namespace platform {

namespace {
// The number of the latest dispatch: a listener hears only those that began after it was added.
quint64 latestDispatch = 0;
}  // namespace

const EventDispatcher::Listeners* EventDispatcher::find(const QString& type) const {
  for (const ListenersOfType& entry : types_) {
    if (entry.type == type) return &entry.listeners;
  }
  return nullptr;
}

void EventDispatcher::addEventListener(const QString& type, const Callback& listener,
                                       bool useCapture, int priority) {
  if (!listener) return;
  if (const Listeners* present = find(type)) {
    const auto same = std::find_if(present->begin(), present->end(), [&](const auto& other) {
      return other->capture == useCapture && other->callback == listener;
    });
    if (same != present->end()) {
      if ((*same)->callback.isAlive()) return;
      // The old listener's owner is gone, and another object has its address now.
      drop(type, same->get());
    }
  }
  Listeners* listeners = const_cast<Listeners*>(find(type));
  if (!listeners) {
    types_.push_back({type, {}});
    listeners = &types_.back().listeners;
  }
  const auto after = std::find_if(listeners->begin(), listeners->end(),
                                  [&](const auto& other) { return other->priority < priority; });
  listeners->insert(
      after, std::make_shared<Listener>(Listener{listener, useCapture, priority, latestDispatch}));
  if (listeners->size() == 1) listensChanged(type, true);
}

void EventDispatcher::removeEventListener(const QString& type, const Callback& listener,
                                          bool useCapture) {
  const Listeners* listeners = find(type);
  if (!listeners) return;
  for (const std::shared_ptr<Listener>& entry : *listeners) {
    if (entry->capture == useCapture && entry->callback == listener) {
      return drop(type, entry.get());
    }
  }
}

void EventDispatcher::removeEventListeners() {
  while (!types_.empty()) {
    const QString type = types_.back().type;
    drop(type, types_.back().listeners.back().get());
  }
}

void EventDispatcher::drop(const QString& type, const Listener* gone) {
  const auto entry = std::find_if(types_.begin(), types_.end(),
                                  [&](const ListenersOfType& other) { return other.type == type; });
  if (entry == types_.end()) return;
  const auto at = std::find_if(entry->listeners.begin(), entry->listeners.end(),
                               [&](const auto& other) { return other.get() == gone; });
  if (at == entry->listeners.end()) return;
  // The callback may hold the last reference to an object whose destructor comes back here.
  const std::shared_ptr<Listener> keep = *at;
  keep->removed = true;
  entry->listeners.erase(at);
  if (!entry->listeners.empty()) return;
  types_.erase(entry);
  listensChanged(type, false);
}

bool EventDispatcher::hasEventListener(const QString& type) const {
  const Listeners* listeners = find(type);
  return listeners && std::any_of(listeners->begin(), listeners->end(),
                                  [](const auto& entry) { return entry->callback.isAlive(); });
}

bool EventDispatcher::willTrigger(const QString& type) const {
  for (const EventDispatcher* at = this; at; at = at->eventParent()) {
    if (at->hasEventListener(type)) return true;
  }
  return false;
}

bool EventDispatcher::dispatchEvent(const Ref<Event>& given) {
  const Ref<Event> event = given->dispatched_ ? given->clone() : given;
  event->dispatched_ = true;
  event->target_ = standIn_ ? standIn_.hold() : Ref<Object>(this);
  const quint64 number = ++latestDispatch;

  // Keeps all objects on the event's path alive during the dispatch.
  std::vector<Ref<EventDispatcher>> way;
  for (EventDispatcher* at = this; at; at = at->eventParent()) way.push_back(Ref(at));

  for (std::size_t i = way.size(); i-- > 1 && !event->stopped_;) {
    way[i]->call(*event, true, number);
  }
  if (!event->stopped_) way[0]->call(*event, false, number);
  for (std::size_t i = 1; event->bubbles_ && i < way.size() && !event->stopped_; ++i) {
    way[i]->call(*event, false, number);
  }
  event->listenerObject_.reset();
  return !event->cancelled_;
}

void EventDispatcher::dispatchHere(const Ref<Event>& event) {
  if (!find(event->type_)) return;
  const Ref<EventDispatcher> self(this);
  event->dispatched_ = true;
  event->target_ = standIn_ ? standIn_.hold() : Ref<Object>(this);
  call(*event, false, ++latestDispatch);
  event->listenerObject_.reset();
}

void EventDispatcher::call(Event& event, bool capture, quint64 number) {
  const Listeners* present = find(event.type_);
  if (!present) return;
  const Listeners listeners = *present;
  event.listenerObject_ = Ref<Object>(this);
  for (const std::shared_ptr<Listener>& entry : listeners) {
    if (event.stoppedNow_) return;
    if (entry->removed || entry->capture != capture || entry->addedAt >= number) continue;
    if (!entry->callback.isAlive()) {
      drop(event.type_, entry.get());
      continue;
    }
    guarded([&] { entry->callback.call({&event, {}}); });
  }
}

}  // namespace platform
