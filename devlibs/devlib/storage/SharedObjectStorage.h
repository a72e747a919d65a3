#pragma once

#include "devlibs/devlib/storage/IStorage.h"
#include "platform/Store.h"

namespace devlib::storage {

// Lasts on the device, under a name; every change is written through at once.
class SharedObjectStorage : public IStorage {
 public:
  explicit SharedObjectStorage(const QString& sharedObjectName, const QString& localPath = "/",
                               bool secure = false, bool autoFlush = true);

  platform::Value setProperty(const QString& key, const platform::Value& value) override;
  platform::Value getProperty(const QString& key) override;
  void clear() override;
  // What the device refuses stays in the open store for the rest of the run.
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
