#pragma once

#include "client/common/ViewMediator.h"
#include "client/main/view/header/HeaderAssets.h"
#include "client/main/view/header/PlayerProfile.h"
#include "client/main/view/header/ResourceMeter.h"

namespace der2::main::view::header {

void registerHeader(common::StartupRows& rows);

// The header follows the player, and opens what its buttons promise.
class HeaderMediator : public common::ViewMediator<HeaderAssets> {
 public:
  inline static const QString NAME = QStringLiteral("HeaderMediator");

  explicit HeaderMediator(const Ref<HeaderAssets>& header);
  // None before the Main core's screen stands.
  static HeaderMediator* current();
  void onRegister() override;

  // Shows the session's player as he is now.
  void update();
  // After a guest has become a member: the same player in new clothes, or another one (`toReset`).
  void updatePlayerOnUpgrade(const Ref<common::PlayerVO>& player, bool toReset = false);
  HeaderAssets* header() const { return &assets(); }

 private:
  void countMessages();
  void animateWallet();
  void onFreeChips();
  void showVideo();
  void handleVideoWatched();
  void registerForTutorial();

  const Ref<PlayerProfile> profile_;
  const Ref<ResourceMeter> chips_;
  const Ref<ResourceMeter> coins_;
  int freeChipsPresses_ = 2;
  bool invitesNext_ = true;
};

}  // namespace der2::main::view::header
