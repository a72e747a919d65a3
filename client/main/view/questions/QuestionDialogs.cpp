/*
 * Asks the player two questions in the lobby, whether the game may publish and whether he will
 * rate it, and reports the outcome for tracking. Both views share a base that stacks a picture,
 * two gold texts and a centred row of buttons. A notification runs a command, the command fetches
 * the mediator by its NAME, and the mediator opens the view. The permission dialog waits in the
 * session's queue, while the rating dialog goes straight to the popup manager. Both dispatch
 * "close" instead of opening if the player does not stay in the lobby.
 */
#include "client/main/view/questions/QuestionDialogs.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/core/Localization.h"
#include "client/effects/GoldText.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/questions/LikeDialog.h"
#include "client/setting/GameSettings.h"
#include "client/setting/RateBoxManager.h"
#include "client/social/FacebookNotifications.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace der2::main::view::questions {

using kit::guiModule::gui::GuiBitmap;
using setting::GameSettings;
using setting::RateBoxManager;

namespace {

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS; }
QString text(const QString& id) { return common::IMVCActor::localization()->getText(id); }

// Adds the prefix itself: "Accept" is tracked as "PermissionDialog_Accept". trackRating() adds
// none, so its callers pass the full action.
void trackPermission(const QString& action) {
  GameSettings::forceTrackEvent("AND_Permission", "PermissionDialog_" + action);
}
void trackRating(const QString& action) { GameSettings::forceTrackEvent("AND_RateDialog", action); }

}  // namespace

// Each question needs both of its rows, since the command looks up the mediator that the dialog
// row registers.
void registerQuestions(common::StartupRows& rows) {
  rows.addDialog<PublishPermissionAssets, PublishPermissionPopupMediator>();
  rows.addCommand<PublishPermissionCommand>(MainNotifications::SHOW_PUBLISH_PERMISSION_DIALOG);
  rows.addDialog<RateUsDialogAssets, RateUsPopupMediator>();
  rows.addCommand<ShowRateUsPopupCommand>(MainNotifications::SHOW_RATE_US_DIALOG);
}

QuestionAssets::Button QuestionAssets::answer(const QString& picture, int fontSize) {
  return make<gameElements::TitledGuiButton>(
      picture, atlas(), gameElements::TitledGuiButton::Label::centred(fontSize));
}

QuestionAssets::QuestionAssets(const QString& background, const Button& accept, const Button& close,
                               int topSize, int bottomSize)
    : acceptBtn(accept),
      closeBtn(close),
      topText(effects::goldText(topSize, {30, 22, 740, 90})),
      bottomText(effects::goldText(bottomSize, {30, 308, 740, 90})) {
  // The buttons are not added here. A derived view may have more of them, and those are not built
  // yet while this constructor runs.
  add(make<GuiBitmap>(background, atlas()), topText, bottomText);
}

void QuestionAssets::placeAnswers(const QList<Button>& answers) {
  const double gap = s(16);
  // Starts half a gap right of the middle, then moves left by half of each button and its gap.
  // With a width of 800, a gap of 16 and two buttons of 200, x is 408 - 108 - 108 = 192. The row
  // is then 416 wide and ends at 608, which leaves 192 on the right too.
  double x = (width() + gap) / 2;
  for (const Button& button : answers) x -= (button->width() + gap) / 2;
  for (const Button& button : answers) {
    button->moveTo(x, s(440));
    x += button->width() + gap;
    add(button);
  }
  setAlign(kit::guiModule::gui::GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
}

PublishPermissionAssets::PublishPermissionAssets()
    : QuestionAssets("permission approve/bg", answer("permission approve/acceptbtn"),
                     answer("permission approve/declinebtn"), 32, 32) {
  placeAnswers({acceptBtn, closeBtn});
}

RateUsDialogAssets::RateUsDialogAssets()
    : QuestionAssets("rateUs/rateBg", answer("rateUs/rateYesbtn"), answer("rateUs/rateNobtn"), 50,
                     38) {
  // By now neverBtn exists, because member initializers run before the constructor's body.
  placeAnswers({acceptBtn, closeBtn, neverBtn});
}

PublishPermissionPopupMediator::PublishPermissionPopupMediator(
    const Ref<PublishPermissionAssets>& view)
    : ViewMediator(NAME, view) {
  view->acceptBtn->setCaption(text("PermissionDlg_Accept"));
  view->closeBtn->setCaption(text("PermissionDlg_Decline"));
  view->acceptBtn->addEventListener("click",
                                    callback(this, &PublishPermissionPopupMediator::onAccept));
}

void PublishPermissionPopupMediator::show(const Value& data) {
  // A player who has gone on to a table is asked when he is back.
  if (!session()->staysInLobby()) return void(dispatchEvent("close"));
  // The texts below are set at every opening, because the chips reward can change in between.
  AbstractPopupMediator::show(data);
  effects::setGold(assets().topText, text("PermissionDlg_Title"));
  // 0 if the player has had the reward already.
  const int chips = session()->chipsRewardForPublishPermission;
  const Value reward = Value::object({{"chips", chips}});
  // Without a reward the text is set to an empty one, which also clears the description of an
  // earlier opening.
  effects::setGold(
      assets().bottomText,
      chips > 0 ? localization()->getTextExt("PermissionDlg_Description", reward) : QString());
  // Comes after the lobby check, so a dialog that was turned away is not counted as shown.
  trackPermission("Showed");
}

// Closes at once and does not look at how the request turns out.
void PublishPermissionPopupMediator::onAccept() {
  sendAndRouteFromCore(social::FacebookNotifications::FB_GET_PUBLISH_PERMISSION);
  trackPermission("Accept");
  close();
}

// The dialog may wait in the queue, so the lobby check is left to show(), which runs when its turn
// comes.
void PublishPermissionCommand::execute(const platform::Notification&) {
  session()->queueOnce(make<common::actions::ShowPopupAction>(
      facade()->retrieveMediator<PublishPermissionPopupMediator>(
          PublishPermissionPopupMediator::NAME),
      Value(), common::DialogsPriorities::PERMISSION_DIALOG));
}

// These texts hold no numbers, so setting them once is enough, unlike those of the permission
// dialog.
RateUsPopupMediator::RateUsPopupMediator(const Ref<RateUsDialogAssets>& view)
    : ViewMediator(NAME, view) {
  effects::setGold(view->topText, text("RateBoxDlg_Title"));
  effects::setGold(view->bottomText, text("RateBoxDlg_Message"));
  view->acceptBtn->setCaption(text("RateBoxDlg_BtnRate"));
  view->closeBtn->setCaption(text("RateBoxDlg_BtnNo"));
  view->neverBtn->setCaption(text("RateBoxDlg_BtnNever"));
  view->acceptBtn->addEventListener("click", callback(this, &RateUsPopupMediator::onRate));
  view->neverBtn->addEventListener("click", callback(this, &RateUsPopupMediator::onNever));
}

void RateUsPopupMediator::show(const Value& data) {
  if (!session()->staysInLobby()) return void(dispatchEvent("close"));
  AbstractPopupMediator::show(data);
  trackRating("RateBox_Open");
}

void RateUsPopupMediator::onRate() {
  RateBoxManager::getInstance().onDidRate();
  trackRating("RateNow_Clicked");
  close();
}

void RateUsPopupMediator::onNever() {
  RateBoxManager::getInstance().onWillNeverRate();
  trackRating("Never_Clicked");
  close();
}

// "Not now" arrives through the base's hook for the close button, not through a click listener of
// its own as the other two answers do.
void RateUsPopupMediator::handleCloseButtonClick() {
  trackRating("NotNow_Clicked");
  RateBoxManager::getInstance().onDeclinedToRate();
}

void ShowRateUsPopupCommand::execute(const platform::Notification&) {
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<RateUsPopupMediator>(RateUsPopupMediator::NAME));
}

}  // namespace der2::main::view::questions
