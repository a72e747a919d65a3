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

  // The size that pictures are asked for.
  void ustawWielkosci(int width, int height);
  // None shows the guest picture alone. The picture is loaded when it is another one.
  void setPlayer(const Ref<common::PlayerVO>& player);
  // Loads the picture anew.
  void resetPlayer(const Ref<common::PlayerVO>& player);

  bool isCurrentUser = false;

 private:
  void loadPicture(const common::PlayerVO& player, bool force);
  void showLevel(const common::PlayerVO& player);

  Ref<devlib::display::GraphicsLoader> picture_;
  Ref<common::PlayerVO> player_;
  bool barAllowed_;
  bool starAllowed_;
  int width_ = -1;
  int height_ = -1;
};

}  // namespace der2::gameElements
