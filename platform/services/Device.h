#pragma once

#include "platform/EventDispatcher.h"
#include "platform/Value.h"

namespace platform {

// Web analytics.
class Tracker : public Object {
 public:
  virtual bool isReady() const { return false; }
  virtual void trackPageview(const QString& /*page*/) {}
  // Label and value may be absent.
  virtual void trackEvent(const QString& /*category*/, const QString& /*action*/,
                          const Value& /*label*/ = {}, const Value& /*value*/ = {}) {}
};
class WebAnalytics : public Object {
 public:
  virtual bool isSupported() const { return false; }
  virtual Ref<Tracker> createTracker(Object* /*display*/, const QString& /*account*/,
                                     const QString& /*mode*/, bool /*debug*/) {
    return make<Tracker>();
  }
};

// "tokenRegistered", "registrationFailed", "alertDismissed", "foregroundNotification" and
// "resumedFromNotification"; the last two carry custom entries ("source", "bonusKey") in `data`.
class PushEvent : public Event {
 public:
  PushEvent(const QString& type, const Value& data) : Event(type), data(data) {}
  Ref<Event> clone() const override { return make<PushEvent>(type(), data); }

  const Value data;
};
class PushNotifications : public EventDispatcher {
 public:
  virtual bool isSupported() const { return false; }
  virtual bool isAvailable() const { return false; }
  virtual void start(const QString& /*senderNumber*/) {}
};

// The texts of a rating prompt, and after how many launches, days and events it is due.
struct RateTexts {
  QString title, message, rate, later, never;
  int launches = 0;
  int days = 0;
  int events = 0;
};
// Asks now and then for a rating in the store.
class RatePrompt : public EventDispatcher {
 public:
  virtual bool isSupported() const { return false; }
  virtual void create(const RateTexts& /*texts*/) {}
  virtual void openRatingPage() {}
  virtual void setLater() {}
  virtual void setNever() {}
  virtual void addEvent() {}
  virtual bool conditionsMet() const { return false; }
};

// An id for this device, the same at every start. The base class creates a random one once and
// stores it.
class DeviceIdentity : public Object {
 public:
  virtual QString id() const;
};

// Device parameters from the native extension that the kit uses.
class DeviceParameters : public Object {
 public:
  virtual bool isSupported() const { return false; }
  virtual Value call(const QString& /*context*/, const QString& /*name*/,
                     const QList<Value>& /*arguments*/ = {}) {
    return Value();
  }
};

}  // namespace platform
