#pragma once

namespace platform {

class DisplayObject;

// The display objects that get "enterFrame", on the stage or not. They register with their first
// listener for it and leave with their last.
namespace frames {
inline constexpr int kRate = 30;  // frames per second
void add(DisplayObject& object);
void remove(DisplayObject& object);
// Called during "enterFrame" by a listener that needs no frame until the screen changes.
void rest();
// Ends that rest: a listener has work again although the screen has not changed.
void wake();
}  // namespace frames

}  // namespace platform
