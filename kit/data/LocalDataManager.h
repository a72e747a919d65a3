#pragma once

#include "platform/Value.h"

namespace kit::data {

// A named store on the device. Values are written at once, removals with the next value or at the
// end of the application.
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
