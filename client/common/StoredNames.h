#pragma once

#include "client/common/Names.h"

namespace der2::common {

// The names of rewards that the player has not got yet. They are in his storage, so that the next
// run can ask for them again. Empty before the login.
class StoredNames {
 public:
  explicit StoredNames(const QString& property) : property_(property) {}

  QStringList all() const;
  // Does nothing if the name is already there.
  void add(const QString& name) const;
  void remove(const QString& name) const;

 private:
  void store(const QStringList& names) const;

  QString property_;
};

}  // namespace der2::common
