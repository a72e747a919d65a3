/*
 * Stateless helpers that attach hover tweens to a display object, merge two value objects and
 * print bytes in binary.
 */
#include "devlibs/devlib/utils/Utils.h"

#include "kit/animationUtils/TweenFactory.h"

namespace devlib::utils {

using platform::Value;

void Utils::addEffectOnRollOver(const platform::Ref<platform::DisplayObject>& target,
                                const QString& property, double value, double animationDuration) {
  // The resting value is read once, here, so pointerOut returns to it even if other code has
  // changed the property since.
  const double resting = target->number(property);
  const double seconds = animationDuration == 0 ? 0.3 : animationDuration;
  const auto moveTo = [&](double goal) {
    return platform::callback(target.get(), [object = target.get(), property, seconds, goal] {
      kit::animationUtils::TweenFactory::tweenTo(object, seconds,
                                                 Value::object({{property, goal}}));
    });
  };
  target->addEventListener("pointerOver", moveTo(value));
  target->addEventListener("pointerOut", moveTo(resting));
}

Value Utils::mergeObjects(const Value& obj1, const Value& obj2, bool overrideValues) {
  const Value merged = obj1.isObject() ? obj1.copy() : Value::object();
  for (const QString& key : obj2.keys()) {
    // Merging {a: 1} with {a: 2, b: 3} gives {a: 2, b: 3}, or {a: 1, b: 3} if overrideValues is
    // false.
    if (overrideValues || !merged.has(key)) merged.set(key, obj2[key]);
  }
  return merged;
}

QString Utils::stringifyByteArray(const QByteArray& input) {
  QStringList bytes;
  for (const char byte : input) {
    // Without the cast to uchar, bytes from 0x80 up could turn negative; 5 becomes 00000101.
    bytes += QString("%1").arg(static_cast<uchar>(byte), 8, 2, QChar(u'0'));
  }
  return bytes.join(u' ');
}

}  // namespace devlib::utils
