#pragma once

#include "devlibs/devlib/storage/IStorage.h"
#include "platform/Store.h"

namespace devlib::storage {

// Keeps the values on the device under a name. With `autoFlush`, every change is written at once.
class SharedObjectStorage : public IStorage {
 public:
  explicit SharedObjectStorage(const QString& sharedObjectName, const QString& localPath = "/",
                               bool secure = false, bool autoFlush = true);

  platform::Value setProperty(const QString& key, const platform::Value& value) override;
  platform::Value getProperty(const QString& key) override;
  void clear() override;
  // If writing fails, the values stay in memory for the rest of the run.
  void flush();

 private:
  platform::Store& store();

  QString sharedObjectName_;
  QString localPath_;
  bool secure_;
  bool autoFlush_;
  platform::Ref<platform::Store> store_;
};

}  // namespace devlib::storage
