#pragma once

#include "client/gameElements/Avatar.h"
#include "client/main/view/header/ProfileAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::main::view::header {

// Shows the player in his corner. Sends "select" for a click on his picture.
class PlayerProfile : public devlib::display::ViewController<ProfileAssets> {
 public:
  explicit PlayerProfile(const Ref<ProfileAssets>& view);

  void update(const Ref<common::PlayerVO>& player);
  // Another account, or one that has got a new name and picture.
  void reset(const Ref<common::PlayerVO>& player);

 private:
  void showName(const QString& nick);
  void showExperience(std::int64_t experience);

  const Ref<gameElements::Avatar> avatar_;
  std::optional<std::int64_t> experience_;
};

}  // namespace der2::main::view::header
