#pragma once

#include <memory>
#include <vector>

#include "platform/Callback.h"
#include "platform/Event.h"
#include "platform/Object.h"

namespace platform {

// Sends events to listeners synchronously: higher priority first, then in the order of adding. A
// listener added during a dispatch does not get that event; one removed during it is not called any
// more. What a listener throws becomes an "uncaughtError", and the others still run.
class EventDispatcher : public Object {
 public:
  // With a stand-in, events name that object as their target.
  explicit EventDispatcher(Object* standIn = nullptr) : standIn_(standIn) {}

  // The same callback for the same type and phase counts once.
  void addEventListener(const QString& type, const Callback& listener, bool useCapture = false,
                        int priority = 0);
  void removeEventListener(const QString& type, const Callback& listener, bool useCapture = false);
  // Every listener of every type and phase, whoever added it.
  void removeEventListeners();
  bool hasEventListener(const QString& type) const;
  // Whether this object or, for a display object, one of its ancestors listens.
  bool willTrigger(const QString& type) const;

  // Returns false if a listener has cancelled the default. An event that was dispatched before is
  // replaced by a clone.
  bool dispatchEvent(const Ref<Event>& event);
  bool dispatchEvent(const QString& type) { return dispatchEvent(make<Event>(type)); }

 protected:
  // The next object on the event's path to the root, or null.
  virtual EventDispatcher* eventParent() const { return nullptr; }
  // Sends the event to this object's own listeners only, neither capturing nor bubbling.
  void dispatchHere(const Ref<Event>& event);
  // Called when a type gets its first listener, and when it has lost its last one.
  virtual void listensChanged(const QString& /*type*/, bool /*listens*/) {}

 private:
  struct Listener {
    Callback callback;
    bool capture;
    int priority;
    quint64 addedAt;
    bool removed = false;
  };
  using Listeners = std::vector<std::shared_ptr<Listener>>;
  struct ListenersOfType {
    QString type;
    Listeners listeners;
  };

  const Listeners* find(const QString& type) const;
  void call(Event& event, bool capture, quint64 number);
  void drop(const QString& type, const Listener* gone);

  std::vector<ListenersOfType> types_;
  Weak<Object> standIn_;
};

}  // namespace platform
