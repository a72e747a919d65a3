#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/AbstractMediator.h"
#include "client/main/view/header/HeaderAssets.h"
#include "client/main/view/header/PlayerProfile.h"
#include "client/main/view/header/ResourceMeter.h"

namespace der2::main::view::header {

// The header follows the player, and opens what its buttons promise.
class HeaderMediator : public common::AbstractMediator {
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
  const Ref<HeaderAssets>& header() const { return header_; }

 private:
  void countMessages();
  void animateWallet();
  void onFreeChips();
  void showVideo();
  void handleVideoWatched();
  void registerForTutorial();

  const Ref<HeaderAssets> header_;
  const Ref<PlayerProfile> profile_;
  const Ref<ResourceMeter> chips_;
  const Ref<ResourceMeter> coins_;
  int freeChipsPresses_ = 2;
  bool invitesNext_ = true;
};

// On "PLAYER_UPDATED".
class UpdateHeaderCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override { HeaderMediator::current()->update(); }
};

}  // namespace der2::main::view::header
