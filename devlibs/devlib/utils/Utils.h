#pragma once

#include "platform/DisplayObject.h"
#include "platform/Value.h"

namespace devlib::utils {

class Utils {
 public:
  // Animates a numeric property of the target to `value` while the pointer is over the target, and
  // then back.
  static void addEffectOnRollOver(const platform::Ref<platform::DisplayObject>& target,
                                  const QString& property, double value,
                                  double animationDuration = 0.3);
  static platform::Value copyObject(const platform::Value& object) { return object.copy(); }
  // A deep copy of the first with the members of the second; both stay as they are.
  static platform::Value mergeObjects(const platform::Value& obj1, const platform::Value& obj2,
                                      bool overrideValues = true);
  // Each byte as eight binary digits, with blanks between them.
  static QString stringifyByteArray(const QByteArray& input);
};

}  // namespace devlib::utils
