/*
 * Builds the pointer and key events and copies them; `clone` constructs the copy afresh from the
 * stored values, so a field added to either class must be passed on there too.
 */
#include "platform/InputEvents.h"

namespace platform {

PointerEvent::PointerEvent(const QString& type, const QPointF& stagePoint, bool buttonDown,
                           double delta, bool bubbles)
    : Event(type, bubbles, true), point_(stagePoint), buttonDown_(buttonDown), delta_(delta) {}

Ref<Event> PointerEvent::clone() const {
  return make<PointerEvent>(type(), point_, buttonDown_, delta_, bubbles());
}

KeyEvent::KeyEvent(int keyCode, int character)
    : Event("keyDown", true, true), keyCode_(keyCode), character_(character) {}

Ref<Event> KeyEvent::clone() const { return make<KeyEvent>(keyCode_, character_); }

}  // namespace platform
