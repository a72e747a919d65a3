#pragma once

#include "platform/Value.h"

namespace platform {

// Named values that outlast the run. All who open the same name share one store and its `data`, an
// object. Open stores are flushed when the application ends.
class Store : public Object {
 public:
  static Ref<Store> open(const QString& name);

  explicit Store(const QString& name);
  ~Store() override;

  const Value& data() const { return data_; }
  // Writes all changes now. Throws an `Error` if that fails.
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
