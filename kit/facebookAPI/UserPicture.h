#pragma once

#include "platform/Bitmap.h"
#include "platform/Callback.h"

namespace kit::facebookAPI {

// A user's picture, cut in two shapes. It is loaded once somebody wants it; until it is there, and
// when it never comes, a placeholder stands in.
class UserPicture : public platform::Object {
 public:
  using Bitmap = platform::Ref<platform::Bitmap>;

  explicit UserPicture(const QString& address) : address_(address) {}

  // A square with rounded corners / a circle.
  Bitmap getFilletedImage(double height);
  Bitmap getRoundedImage(double height);
  bool hasPhoto() const { return hasPhoto_; }
  // Called once the picture is there; never, if it is already.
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
