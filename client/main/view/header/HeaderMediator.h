#pragma once

#include "client/common/ViewMediator.h"
#include "client/main/view/header/HeaderAssets.h"
#include "client/main/view/header/PlayerProfile.h"
#include "client/main/view/header/ResourceMeter.h"

namespace der2::main::view::header {

void registerHeader(common::StartupRows& rows);

// Keeps the header up to date with the player, and handles its buttons.
class HeaderMediator : public common::ViewMediator<HeaderAssets> {
 public:
  inline static const QString NAME = QStringLiteral("HeaderMediator");

  explicit HeaderMediator(const Ref<HeaderAssets>& header);
  // Null until the Main core has built its screen.
  static HeaderMediator* current();
  void onRegister() override;

  // Shows the session's player as he is now.
  void update();
  // Shows a connected guest's new name and picture or, with `toReset`, another account.
  void updatePlayerOnUpgrade(const Ref<common::PlayerVO>& player, bool toReset = false);
  HeaderAssets* header() const { return &assets(); }

 private:
  void countMessages();
  void animateWallet();
  void onFreeChips();
  // Returns false if there is no video to show.
  bool showVideo();
  void handleVideoWatched();
  void registerForTutorial();

  const Ref<PlayerProfile> profile_;
  const Ref<ResourceMeter> chips_;
  const Ref<ResourceMeter> coins_;
  int freeChipsPresses_ = 2;
  bool invitesNext_ = true;
};

}  // namespace der2::main::view::header
