#pragma once

#include "platform/Stage.h"

namespace kit::utils {

// Remembers objects under a label without keeping them alive, and reports which still exist.
class MemoryTracker {
 public:
  static void track(const platform::Ref<platform::Object>& object, const QString& label);
  static void setStage(platform::Stage* stage);
  static void setDebugTextField(const platform::Ref<platform::TextField>& field);
  // Reports a few frames later.
  static void gcAndCheck();
};

}  // namespace kit::utils
