#pragma once

#include "platform/EventDispatcher.h"
#include "platform/Value.h"

namespace platform {

// "invoke": the application was started or called with named arguments.
class InvokeEvent : public Event {
 public:
  explicit InvokeEvent(const Value& arguments) : Event("invoke"), arguments(arguments) {}
  Ref<Event> clone() const override { return make<InvokeEvent>(arguments); }

  const Value arguments;
};

// What the device can tell and do. "invoke" waits for the first listener. The base class answers
// for a desktop that runs the phone edition.
class NativeServices : public EventDispatcher {
 public:
  // Ends the run after the current turn.
  virtual void exit();
  virtual void keepAwake(bool awake);

  // Begins with WIN, MAC, LNX, AND or IOS.
  virtual QString runtimeVersion() const;
  virtual QString playerType() const;
  virtual QString osDescription() const;
  virtual QString appVersion() const;
  // "en_GB".
  virtual QString deviceLocale() const;
  virtual QString capabilities() const;
  // Absent on a phone.
  virtual Value loaderParameters() const;
  // A list in the system's order, with `name`, `displayName`, `hardwareAddress` and the flag
  // `active`; absent if the device does not offer it.
  virtual Value networkInterfaces() const;
  virtual QSize screenResolution() const;
  virtual void setClipboard(const QString& text);
  // http and https only, never through a shell.
  virtual void openAddress(const QString& address);
  // Plain text; the answer comes on a later turn.
  virtual void messageBox(const QString& text, const Callback& closed = {});
  // The callback gets a flag. Returns a callback that withdraws the question, as if answered "no".
  virtual Callback question(const QString& text, const Callback& answered);

  // Sends "invoke", now or as soon as somebody listens.
  void invoke(const Value& arguments);

 protected:
  void listensChanged(const QString& type, bool listens) override;

 private:
  QList<Value> waiting_;
};

}  // namespace platform
