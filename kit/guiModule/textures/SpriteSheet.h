#pragma once

#include "platform/PictureFile.h"

namespace kit::guiModule::textures {

// The picture of an atlas: in memory, or a file from which parts are read.
class SpriteSheet {
 public:
  using Pixels = platform::Ref<platform::Pixels>;

  SpriteSheet(std::nullptr_t = nullptr) {}
  SpriteSheet(const Pixels& pixels) : pixels_(pixels) {}
  SpriteSheet(const platform::Ref<platform::PictureFile>& file) : file_(file) {}

  explicit operator bool() const { return pixels_ || file_; }
  // The pixels are computed on first use.
  Pixels cut(const platform::Cut& cut) const { return file_ ? file_->cut(cut) : pixels_->cut(cut); }

 private:
  Pixels pixels_;
  platform::Ref<platform::PictureFile> file_;
};

}  // namespace kit::guiModule::textures
