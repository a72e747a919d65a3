#pragma once

#include "client/common/Names.h"

namespace der2::common {

// Names in the player's storage, for what he is still owed when the run ends. Before he has logged
// in there are none.
class StoredNames {
 public:
  explicit StoredNames(const QString& property) : property_(property) {}

  QStringList all() const;
  // Each is there once.
  void add(const QString& name) const;
  void remove(const QString& name) const;

 private:
  void store(const QStringList& names) const;

  QString property_;
};

}  // namespace der2::common
