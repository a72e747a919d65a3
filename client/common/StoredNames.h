#pragma once

#include "client/common/Names.h"

namespace der2::common {

// A list of names in the player's storage, for what he is still owed when the run ends. Empty
// before the login.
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
