#pragma once

#include "platform/Value.h"

namespace platform {

// Named values that outlast the run. One store a name, whoever opens it: all share `data`, an
// object. Every way out of the application flushes all open stores.
class Store : public Object {
 public:
  static Ref<Store> open(const QString& name);

  explicit Store(const QString& name);
  ~Store() override;

  const Value& data() const { return data_; }
  // Writes now what has changed; throws when the device refuses.
  void flush();
  // Drops all values, and the file.
  void clear();

  static void flushAll();

 private:
  QString name_;
  Value data_;
  // What was last read or written.
  Value stored_;
};

}  // namespace platform
