#pragma once

#include "platform/PictureFile.h"

namespace kit::guiModule::textures {

// The picture of an atlas: at hand, or a file that is unpacked while parts are cut from it.
// Unpacked sheets are large, and most of them belong to screens that a player may never open.
class SpriteSheet {
 public:
  using Pixels = platform::Ref<platform::Pixels>;

  SpriteSheet(std::nullptr_t = nullptr) {}
  SpriteSheet(const Pixels& pixels) : pixels_(pixels) {}
  SpriteSheet(const platform::Ref<platform::PictureFile>& file) : file_(file) {}

  explicit operator bool() const { return pixels_ || file_; }
  Pixels pixels() const { return file_ ? file_->pixels() : pixels_; }
  // Has the file unpacked beside the main thread, for parts that will soon be cut.
  void prepare() const {
    if (file_) file_->prepare();
  }

 private:
  Pixels pixels_;
  platform::Ref<platform::PictureFile> file_;
};

}  // namespace kit::guiModule::textures
