#pragma once

#include <memory>
#include <vector>

#include "platform/Callback.h"
#include "platform/Event.h"
#include "platform/Object.h"

namespace platform {

// Sends events to listeners: at once, higher priority first, then in the order of adding. A
// listener that is added while an event is under way does not hear that event; a removed one is not
// called any more. Each listener is guarded on its own: what it throws becomes an "uncaughtError",
// and the others still run.
class EventDispatcher : public Object {
 public:
  // With a stand-in, events name that object as their target.
  explicit EventDispatcher(Object* standIn = nullptr) : standIn_(standIn) {}

  // The same callback for the same type and phase counts once. Every listener is weak, whatever the
  // last parameter says.
  virtual void addEventListener(const QString& type, const Callback& listener,
                                bool useCapture = false, int priority = 0,
                                bool useWeakReference = false);
  virtual void removeEventListener(const QString& type, const Callback& listener,
                                   bool useCapture = false);
  // Every listener of every type and phase, whoever added it.
  void removeEventListeners();
  bool hasEventListener(const QString& type) const;
  // Whether this object or, for a display object, one of its ancestors listens.
  bool willTrigger(const QString& type) const;

  // Gives whether the default still stands. An event that was dispatched before goes out as its
  // clone.
  bool dispatchEvent(const Ref<Event>& event);
  bool dispatchEvent(const QString& type) { return dispatchEvent(make<Event>(type)); }

 protected:
  // The next object on an event's way outwards.
  virtual EventDispatcher* eventParent() const { return nullptr; }
  // To this object's own listeners alone, with none on the way: for notices that go to many.
  void dispatchHere(const Ref<Event>& event);
  // Told when the first listener of a type comes and when the last one has gone.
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
