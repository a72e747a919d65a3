/*
 * Loads a user's photo on demand and serves a square and a circular cut of it at the height asked
 * for. Both getters and the registration of callbacks go through load(), which on its first call
 * cuts the placeholder and then requests the photo. When that arrives, the same two bitmaps are
 * replaced and the waiting callbacks run, so a caller has to fetch its image again from its
 * callback.
 */
#include "kit/facebookAPI/UserPicture.h"

#include "kit/utils/BitmapTools.h"
#include "platform/Container.h"
#include "platform/net/PictureLoader.h"

namespace kit::facebookAPI {

using platform::make;
using utils::BitmapTools;

namespace {

// The placeholder: a head with shoulders.
UserPicture::Bitmap addFriend() {
  const auto drawing = make<platform::Container>();
  drawing->graphics().fill(0xC8CDD6);
  drawing->graphics().rect(0, 0, 50, 50);
  drawing->graphics().endFill();
  drawing->graphics().fill(0x7D8694);
  drawing->graphics().circle(25, 18, 9);
  drawing->graphics().roundRect(9, 31, 32, 19, 14);
  return BitmapTools::createBitmap(*drawing);
}

UserPicture::Bitmap scaled(const UserPicture::Bitmap& picture, double height) {
  // Written as a negation so that NaN, for which every comparison is false, is refused along with
  // heights below 2.
  if (!(height >= 2)) {
    throw platform::Error(
        "h was set to NaN or is too small. Cant supply an image of undefined height!");
  }
  return BitmapTools::CreateScaledBitmap(*picture, height / picture->height());
}

}  // namespace

UserPicture::Bitmap UserPicture::getFilletedImage(double height) {
  load();
  return scaled(filleted_, height);
}

UserPicture::Bitmap UserPicture::getRoundedImage(double height) {
  load();
  return scaled(rounded_, height);
}

void UserPicture::submitUpdateFunction(const platform::Callback& onUpdate) {
  load();
  if (!hasPhoto_) updates_ += onUpdate;
}

void UserPicture::load() {
  if (std::exchange(isAsked_, true)) return;
  // Cut before the address is checked, so that the getters have something to scale even without an
  // address or after a failed download.
  cut(*addFriend(), 0.1);
  if (address_.isEmpty()) return;
  const auto loader = make<platform::PictureLoader>();
  loader->addEventListener("complete", callback(this, [this, loader = loader.get()] {
                             hasPhoto_ = true;
                             cut(*loader->content(), 0.2);
                             for (const auto& update : std::exchange(updates_, {})) update();
                           }));
  loader->load(address_);
}

// Cuts out the square in the middle. `corner` is the size of its rounded corners, as a fraction of
// its side.
void UserPicture::cut(const platform::Bitmap& picture, double corner) {
  // A 200 by 100 picture gives a side of 100, cut from x 50 and y 0; a corner of 0.2 then measures
  // 20.
  const int side = static_cast<int>(std::min(picture.width(), picture.height()));
  const auto square = BitmapTools::CreateSubBitmap(
      picture, {(picture.width() - side) / 2, (picture.height() - side) / 2,
                static_cast<double>(side), static_cast<double>(side)});
  filleted_ = BitmapTools::FilletteCutImage(*square, static_cast<int>(side * corner));
  rounded_ = BitmapTools::RoundCutImage(*square);
}

}  // namespace kit::facebookAPI
