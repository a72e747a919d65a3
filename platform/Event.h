#pragma once

#include <QString>

#include "platform/Object.h"

namespace platform {

class EventDispatcher;

// Something that happened. Classes with fields override `clone` and copy them.
class Event : public Object {
 public:
  explicit Event(QString type, bool bubbles = false, bool cancelable = false)
      : type_(std::move(type)), bubbles_(bubbles), cancelable_(cancelable) {}

  const QString& type() const { return type_; }
  bool bubbles() const { return bubbles_; }
  bool cancelable() const { return cancelable_; }

  // The object that the event happened to.
  Object* target() const { return target_.get(); }
  template <class T>
  T* targetAs() const {
    return dynamic_cast<T*>(target_.get());
  }
  // The object whose listener is running.
  Object* listenerObject() const { return listenerObject_.get(); }

  virtual Ref<Event> clone() const;

  // Stops the event after the current object.
  void stop() { stopped_ = true; }
  // Stops it at once, even for the remaining listeners of the current object.
  void stopNow() { stopped_ = stoppedNow_ = true; }
  void cancelDefault() { cancelled_ = cancelable_; }

 private:
  friend class EventDispatcher;

  QString type_;
  bool bubbles_;
  bool cancelable_;
  bool dispatched_ = false;
  bool stopped_ = false;
  bool stoppedNow_ = false;
  bool cancelled_ = false;
  Ref<Object> target_;
  Ref<Object> listenerObject_;
};

}  // namespace platform
