#pragma once

#include <functional>

#include "platform/Pixels.h"

namespace kit::guiModule::textures {

// The picture of an atlas: at hand, or made when its first part is needed. Decoded sheets are
// large, and most of them belong to screens that a player may never open.
class SpriteSheet {
 public:
  using Pixels = platform::Ref<platform::Pixels>;

  SpriteSheet(std::nullptr_t = nullptr) {}
  SpriteSheet(const Pixels& pixels) : pixels_(pixels) {}
  explicit SpriteSheet(std::function<Pixels()> make) : make_(std::move(make)) {}

  // Whether there is one, made or not.
  explicit operator bool() const { return pixels_ || make_; }
  const Pixels& pixels() const {
    if (!pixels_ && make_) pixels_ = std::exchange(make_, nullptr)();
    return pixels_;
  }

 private:
  mutable Pixels pixels_;
  mutable std::function<Pixels()> make_;
};

}  // namespace kit::guiModule::textures
