#pragma once

#include "platform/mvc/Actor.h"

namespace platform {

// A part of a core's model, found by name. A plain one serves as a named holder of its data.
class Proxy : public Actor {
 public:
  explicit Proxy(QString name = {}, Value data = {})
      : proxyName_(std::move(name)), data_(std::move(data)) {}

  const QString& proxyName() const { return proxyName_; }
  const Value& data() const { return data_; }

  // Runs inside `registerProxy`; only in the first core that the proxy is registered in.
  virtual void onRegister() {}

 private:
  QString proxyName_;
  Value data_;
};

}  // namespace platform
