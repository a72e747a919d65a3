/*
 * Shows the reward of a bonus and collects it when the player presses the button. A notification
 * reaches the command, which passes its body to the mediator's `queue`, and the queued action
 * carries the same data on to the dialog. Showing it stores the reward, which `claim` then needs
 * for sharing, for the ticket and for `onCollected`. Queueing and showing read the reward through
 * one helper, so both accept the same two forms of data.
 */
#include "client/main/view/rewards/RewardPopupMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/core/Localization.h"
#include "client/main/MainNotifications.h"
#include "client/main/WalletProxy.h"
#include "platform/Text.h"

namespace der2::main::view::rewards {

using common::RewardVO;
using gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiBitmap;

namespace {
// Ahead of the windows that come with the login.
constexpr int kPriority = 20;

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS; }

// Tries `data` itself first and then its "reward" entry. The callers use the result without a null
// test, so the data must have one of these forms.
Ref<RewardVO> rewardIn(const Value& data) {
  const auto alone = data.as<RewardVO>();
  return alone ? alone : data["reward"].as<RewardVO>();
}
}  // namespace

void registerRewardDialog(common::StartupRows& rows) {
  rows.addDialog<RewardDialogsAssets, RewardPopupMediator>();
  rows.addCommand<ShowRewardDialogCommand>(MainNotifications::SHOW_REWARD_DIALOG);
}

void RewardClip::selectFrame(int frame) {
  // The index is a `Frame`: COINS is 2 and takes "bonus/image2". NONE has an empty name, and
  // `value()` gives an empty one for an index out of range, so in both cases the clip stays empty.
  static const QStringList pictures{{}, "daily bonus/img2", "bonus/image2", "bonus/image3"};
  currFrame = frame;
  removeChildren();
  const QString name = pictures.value(frame);
  if (name.isEmpty()) return;
  const auto present = make<GuiBitmap>(name, atlas());
  // Relative to the scale that the bitmap starts with: 0.5 would become 0.6.
  present->setScale(1.2 * present->scaleX());
  addChild(present);
}

RewardDialogsAssets::RewardDialogsAssets()
    : DialogBasicAssets("bonus/icon", atlas()),
      claimBtn(make<TitledGuiButton>("bonus/btn", atlas(), TitledGuiButton::Label::centred(24))),
      shareRow(make<ShareRow>(atlas(), "bonus/sharecheck", "bonus/sharebox")) {
  reward->setY(s(148));
  claimBtn->setHandCursor(true);
  centre(*claimBtn, bg->width());
  shareRow->setY(s(550));
  // The light goes in before the present so that it lies behind it.
  add(lightBehindPresent(), reward, messageTxt, rewardTxt, claimBtn, shareRow);
}

void RewardDialogsAssets::showReward(RewardClip::Frame frame) {
  reward->selectFrame(frame);
  // Centred here and not in the constructor, because the picture's width changes with the frame
  // and the row's with its caption.
  centre(*reward, bg->width());
  centre(*shareRow, bg->width());
}

void RewardPopupMediator::onRegister() {
  assets().setHeader(localization()->getText("RewardDialog_Title"));
  assets().claimBtn->setCaption(localization()->getText("RewardDialog_ClaimButton"));
  assets().shareRow->setCaption(localization()->getText("RewardDialog_ShareBonus"));
  assets().claimBtn->addEventListener("click", callback(this, &RewardPopupMediator::claim));
}

void RewardPopupMediator::show(const Value& data) {
  setReward(rewardIn(data));
  const QString title = data["title"].toText(QString());
  setGold(assets().messageTxt,
          title.isEmpty() ? localization()->getText("RewardDialog_Header") : title);
  AbstractPopupMediator::show(data);
  assets().shareRow->offer(session()->isGuest);
  // Guests have no share row, so the button moves into the middle of the free space.
  assets().claimBtn->setY(s(session()->isGuest ? 500 : 476));
}

void RewardPopupMediator::setReward(const Ref<RewardVO>& reward) {
  reward_ = reward;
  QStringList parts;
  if (reward->chips > 0)
    parts += localization()->getTextExt("Chips_Value", Value::object({{"CHIPS", reward->chips}}));
  if (reward->coins > 0)
    parts += localization()->getTextExt("Coins_Value", Value::object({{"COINS", reward->coins}}));
  // A single part means that just one amount is above zero, so looking at the coins is enough: 0
  // chips and 5 coins give one part and COINS.
  if (!parts.isEmpty()) {
    const bool both = parts.size() == 2;
    assets().showReward(both                ? RewardClip::CHIPS_AND_COINS
                        : reward->coins > 0 ? RewardClip::COINS
                                            : RewardClip::CHIPS);
  }
  setGold(assets().rewardTxt,
          localization()->getTextExt(
              "RewardDialog_Reward",
              Value::object({{"REWARD", platform::plainText(parts.join(" & "))}})));
}

void RewardPopupMediator::claim() {
  // A reward that is itself a shared bonus isn't shared again, even if the box is ticked.
  if (assets().shareRow->isWanted() && !reward_->isSharedBonus())
    sendNotification(MainNotifications::SHARE_REWARD_WITH_FRIENDS, reward_);
  WalletProxy::current()->commitTicket(reward_->ticket);
  reward_->onCollected();
  close();
}

void RewardPopupMediator::queue(const Value& data) {
  const QString ticket = rewardIn(data)->ticket;
  // The reference is null once the earlier offer has gone, so its ticket can be queued again.
  // Rewards without a ticket skip this test: two of them give two dialogs.
  if (!ticket.isEmpty() && offers_.value(ticket)) return;
  const auto offer =
      make<common::actions::ShowPopupAction>(Ref<RewardPopupMediator>(this), data, kPriority);
  // Held weakly, as a strong reference would keep a finished offer alive and block its ticket for
  // good.
  offers_.insert(ticket, Weak<platform::Object>(offer.get()));
  session()->popupsQueue()->pushAction(offer);
}

void ShowRewardDialogCommand::execute(const platform::Notification& notification) {
  facade()
      ->retrieveMediator<RewardPopupMediator>(RewardPopupMediator::NAME)
      ->queue(notification.body());
}

}  // namespace der2::main::view::rewards
