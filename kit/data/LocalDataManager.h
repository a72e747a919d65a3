#pragma once

#include "platform/Value.h"

namespace kit::data {

// One named store of the device. Writes go out at once; removals with the next write, at the latest
// when the application ends.
class LocalDataManager {
 public:
  explicit LocalDataManager(const QString& name);

  void saveOrUpdate(const QString& key, const platform::Value& value) const;
  // Absent for a key that is not there.
  platform::Value load(const QString& key) const;
  void clearEntry(const QString& key) const;
  void purge() const;

 private:
  QString name_;
};

}  // namespace kit::data
