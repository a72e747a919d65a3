/*
 * Declares the profile dialog, its mediator and the command that opens it. The assets class
 * creates the text fields at fixed places, and the mediator fills them for whichever player it is
 * given. One mediator serves all players, so each show has to overwrite what the last one left.
 */
#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/assets/DialogAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/PlayerVO.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/effects/GoldText.h"
#include "client/gameElements/Avatar.h"

namespace der2::main::view::profile {

void registerProfile(common::StartupRows& rows);

class ProfileDialogAssets : public assets::DialogBasicAssets {
 public:
  using Text = Ref<gameElements::GuiTextField>;

  ProfileDialogAssets();

  const Ref<assets::ProfileAvatarAssets> avatarContainer = make<assets::ProfileAvatarAssets>();
  const Text nameTxt = effects::goldText(28, {250, 108, 600, 46}, "left");
  const Text chipsLabelTxt = effects::goldText(26, {310, 160, 170, 40}, "left");
  const Text coinsLabelTxt = effects::goldText(26, {550, 160, 170, 40}, "left");
  const Text chipsTxt = effects::goldText(26, {310, 196, 170, 40}, "left");
  const Text coinsTxt = effects::goldText(26, {550, 196, 170, 40}, "left");
  // The three statistics share a row without gaps: 100 + 313 = 413 and 413 + 313 = 726, where the
  // next ones begin.
  const Text gamesTxt = effects::goldText(26, {100, 290, 313, 50});
  const Text winsTxt = effects::goldText(26, {413, 290, 313, 50});
  const Text winRatioTxt = effects::goldText(26, {726, 290, 313, 50});
  const Text biggestWinLabelTxt = effects::goldText(26, {320, 370, 500, 40});
  const Text biggestWinTxt = effects::goldText(26, {420, 414, 300, 50});
  const Text badgesTxt = effects::goldText(26, {320, 497, 500, 40});
  // Lies across the row of badge boxes, while badgesTxt is the heading above them.
  const Text badgesTxt2 = effects::goldText(24, {270, 575, 600, 50});
  const Ref<gameElements::TitledGuiButton> sendGiftBtn;

 private:
  void addBadges();
};

// Shows a player's profile: the player's own from the header, an opponent's from the table.
class ProfileMediator
    : public common::ViewMediator<ProfileDialogAssets, common::AbstractPopupMediator> {
 public:
  // The key for looking up the mediator, distinct from name(), which returns "Profile".
  inline static const QString NAME = QStringLiteral("ProfileMediator");

  explicit ProfileMediator(const Ref<ProfileDialogAssets>& view);
  QString name() const override { return "Profile"; }
  void onRegister() override;
  // A `PlayerVO`.
  void show(const Value& data) override;

 private:
  void showStatistics();
  bool mayGetGift() const;
  void sendGift();

  // Built in the constructor around the view's avatarContainer and reused, with a new player set
  // at each show.
  Ref<gameElements::Avatar> avatar_;
  // The player on show. Null before the first show, so the private methods below show in the call
  // order depend on it.
  Ref<common::PlayerVO> player_;
};

class ShowProfileCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::profile
