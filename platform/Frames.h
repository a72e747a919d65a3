#pragma once

namespace platform {

class DisplayObject;

// Who hears "enterFrame": every object that listens, also one on no stage. Display objects enter
// themselves with their first listener and leave with their last.
namespace frames {
inline constexpr int kRate = 30;  // a second
void add(DisplayObject& object);
void remove(DisplayObject& object);
// For whoever is just hearing of a frame: the next one can wait until the screen changes.
void rest();
// Whoever may rest has something to do again that the screen does not show yet.
void wake();
}  // namespace frames

}  // namespace platform
