#include "platform/Event.h"

namespace platform {

Ref<Event> Event::clone() const { return make<Event>(type_, bubbles_, cancelable_); }

}  // namespace platform
