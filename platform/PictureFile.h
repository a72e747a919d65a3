#pragma once

#include "platform/Clock.h"
#include "platform/Pixels.h"

namespace platform {

// A large picture of the application that others are cut from. It is unpacked when it is needed,
// and dropped a few seconds after its last use.
class PictureFile : public Object {
 public:
  explicit PictureFile(const QString& path) : path_(path) {}

  // Begins to unpack it beside the main thread, so that `pixels` need not wait later on.
  void prepare();
  // Throws when there is no such picture.
  Ref<Pixels> pixels();
  bool isUnpacked() const { return pixels_ != nullptr; }

 private:
  struct Unpacking;
  void keepFor(double time);

  QString path_;
  std::shared_ptr<Unpacking> unpacking_;
  Ref<Pixels> pixels_;
  TimerHandle expiry_ = 0;
};

}  // namespace platform
