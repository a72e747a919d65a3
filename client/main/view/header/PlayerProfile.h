#pragma once

#include "client/gameElements/Avatar.h"
#include "client/main/view/header/ProfileAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::main::view::header {

// Shows the player in the header's corner. Sends "select" when his picture is clicked.
class PlayerProfile : public devlib::display::ViewController<ProfileAssets> {
 public:
  explicit PlayerProfile(const Ref<ProfileAssets>& view);

  void update(const Ref<common::PlayerVO>& player);
  // Like `update`, but also renews the name and the picture, for an account that has changed.
  void reset(const Ref<common::PlayerVO>& player);

 private:
  void showName(const QString& nick);
  void showExperience(std::int64_t experience);

  const Ref<gameElements::Avatar> avatar_;
  std::optional<std::int64_t> experience_;
};

}  // namespace der2::main::view::header
