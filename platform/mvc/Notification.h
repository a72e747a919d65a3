#pragma once

#include "platform/Value.h"

namespace platform {

// A name with a body, sent to whoever in a core handles that name.
class Notification : public Object {
 public:
  explicit Notification(QString name, Value body = {})
      : name_(std::move(name)), body_(std::move(body)) {}
  const QString& name() const { return name_; }
  const Value& body() const { return body_; }

 private:
  QString name_;
  Value body_;
};

}  // namespace platform
