#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/common/PlayerVO.h"
#include "devlibs/devlib/display/GraphicsLoader.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameElements {

// Shows a player on an avatar layout: the picture, the level and the experience.
class Avatar : public devlib::display::ViewController<assets::AvatarLayout> {
 public:
  explicit Avatar(const Ref<assets::AvatarLayout>& view, bool levelBarVisible = true,
                  bool starVisible = true);

  // The size in which pictures are requested and shown; at first that of the guest picture.
  void ustawWielkosci(int width, int height);
  // Without a player only the guest picture shows. An unchanged picture is not loaded again.
  void setPlayer(const Ref<common::PlayerVO>& player);
  // Reloads the picture.
  void resetPlayer(const Ref<common::PlayerVO>& player);

  bool isCurrentUser = false;

 private:
  void loadPicture(const common::PlayerVO& player, bool force);
  void showLevel(const common::PlayerVO& player);

  Ref<devlib::display::GraphicsLoader> picture_;
  Ref<common::PlayerVO> player_;
  bool barAllowed_;
  bool starAllowed_;
  int width_;
  int height_;
};

}  // namespace der2::gameElements
