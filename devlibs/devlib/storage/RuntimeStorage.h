/*
 * Holds all values as members of one object value, so reads and writes go straight to it and
 * nothing outlasts the storage.
 */
#pragma once

#include "devlibs/devlib/storage/IStorage.h"

namespace devlib::storage {

// Keeps the values in memory only.
class RuntimeStorage : public IStorage {
 public:
  platform::Value setProperty(const QString& key, const platform::Value& value) override {
    values_.set(key, value);
    return value;
  }
  platform::Value getProperty(const QString& key) override { return values_[key]; }
  // Replaces the whole object, so every earlier key is gone.
  void clear() override { values_ = platform::Value::object(); }

 private:
  platform::Value values_ = platform::Value::object();
};

}  // namespace devlib::storage
