#pragma once

#include <QHash>
#include <functional>

#include "platform/DisplayObject.h"
#include "platform/mvc/Actor.h"

namespace platform {

// Connects a view with its core. Notification "x" is handled by `respondToX`; the constructor lists
// the pairs: `respond("x", &Menu::respondToX)`.
class Mediator : public Actor {
 public:
  explicit Mediator(QString name = {}, const Ref<DisplayObject>& view = nullptr)
      : mediatorName_(std::move(name)), view_(view) {}

  const QString& mediatorName() const { return mediatorName_; }
  const Ref<DisplayObject>& view() const { return view_; }
  void setView(const Ref<DisplayObject>& view) { view_ = view; }

  virtual void onRegister() {}

  QStringList handledNotifications() const { return handlers_.keys(); }
  void handleNotification(const Notification& notification);

 protected:
  // The method takes nothing or the notification's body.
  template <class Self>
  void respond(const QString& name, void (Self::*method)()) {
    handlers_[name] = [this, method](const Notification&) {
      (static_cast<Self*>(this)->*method)();
    };
  }
  template <class Self>
  void respond(const QString& name, void (Self::*method)(const Value&)) {
    handlers_[name] = [this, method](const Notification& notification) {
      (static_cast<Self*>(this)->*method)(notification.body());
    };
  }

 private:
  QString mediatorName_;
  Ref<DisplayObject> view_;
  QHash<QString, std::function<void(const Notification&)>> handlers_;
};

}  // namespace platform
