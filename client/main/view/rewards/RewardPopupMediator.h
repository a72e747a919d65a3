#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/RewardVO.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/main/view/rewards/RewardParts.h"

namespace der2::main::view::rewards {

void registerRewardDialog(common::StartupRows& rows);

// The picture of a reward.
class RewardClip : public kit::guiModule::gui::GuiElement {
 public:
  enum Frame { NONE, CHIPS, COINS, CHIPS_AND_COINS };

  void selectFrame(int frame);
  int currFrame = NONE;
};

class RewardDialogsAssets : public assets::DialogBasicAssets {
 public:
  RewardDialogsAssets();
  // Shows the picture centred, whatever its width.
  void showReward(RewardClip::Frame frame);

  const Ref<RewardClip> reward = make<RewardClip>();
  const Ref<gameElements::GuiTextField> messageTxt = goldText(28, {100, 98, 700, 76});
  const Ref<gameElements::GuiTextField> rewardTxt = goldText(34, {150, 396, 600, 76});
  const Ref<gameElements::TitledGuiButton> claimBtn;
  const Ref<ShareRow> shareRow;
};

// Shows the reward of a bonus, which is claimed with its ticket.
class RewardPopupMediator
    : public common::ViewMediator<RewardDialogsAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("RewardPopupMediator");

  explicit RewardPopupMediator(const Ref<RewardDialogsAssets>& view) : ViewMediator(NAME, view) {}
  QString name() const override { return "RewardPopup"; }
  void onRegister() override;
  // A `RewardVO`, or {"reward": a `RewardVO`, "title": replaces the text above the picture}.
  void show(const Value& data) override;
  // Adds the dialog to the popups queue, unless one for the same ticket is waiting or open.
  void queue(const Value& data);

 private:
  void setReward(const Ref<common::RewardVO>& reward);
  void claim();

  Ref<common::RewardVO> reward_;
  // The queued dialogs by ticket. An entry turns null once its dialog has closed.
  QHash<QString, Weak<platform::Object>> offers_;
};

class ShowRewardDialogCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::rewards
