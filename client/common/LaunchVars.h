#pragma once

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::common {

// The launch parameters: one table of texts for the whole run. Readers get copies; only
// `setNewValue` changes a value.
class LaunchVars {
 public:
  // A fresh copy of the whole table.
  static Value launchVars();
  // One value; absent when unset.
  static Value get(const QString& name);
  // Numbers become their decimal text; an absent value counts as unset.
  static void setNewValue(const QString& name, const Value& value);
  // Sets the locale of the player's account or device.
  static void setLocale(const QString& code);
};

}  // namespace der2::common
