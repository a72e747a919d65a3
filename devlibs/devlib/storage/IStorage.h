#pragma once

#include "platform/Value.h"

namespace devlib::storage {

// Small values by key.
class IStorage : public platform::Object {
 public:
  // Returns `value`.
  virtual platform::Value setProperty(const QString& key, const platform::Value& value) = 0;
  // Absent when the key was never set.
  virtual platform::Value getProperty(const QString& key) = 0;
  virtual void clear() = 0;
};

}  // namespace devlib::storage
