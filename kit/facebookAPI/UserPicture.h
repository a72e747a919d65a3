#pragma once

#include "platform/Bitmap.h"
#include "platform/Callback.h"

namespace kit::facebookAPI {

// A user's picture, cut to two shapes. It is loaded on first use. Until it arrives, or if it cannot
// be loaded, a placeholder is shown.
class UserPicture : public platform::Object {
 public:
  using Bitmap = platform::Ref<platform::Bitmap>;

  explicit UserPicture(const QString& address) : address_(address) {}

  // A square with rounded corners, and a circle.
  Bitmap getFilletedImage(double height);
  Bitmap getRoundedImage(double height);
  bool hasPhoto() const { return hasPhoto_; }
  // Calls `onUpdate` when the picture arrives, but not if it is already there.
  void submitUpdateFunction(const platform::Callback& onUpdate);

 private:
  void load();
  void cut(const platform::Bitmap& picture, double corner);

  const QString address_;
  bool isAsked_ = false;
  bool hasPhoto_ = false;
  Bitmap filleted_;
  Bitmap rounded_;
  QList<platform::Callback> updates_;
};

}  // namespace kit::facebookAPI
