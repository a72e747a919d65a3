/*
 * Actions for the session's queues, which show dialogs and alerts, send notifications and play
 * sounds. Each one starts its work in execute and reports its end with actionFinished, either at
 * once or from a callback when the dialog closes, the screen is free or the alert is answered.
 */
#include "client/common/actions/GameActions.h"

#include <algorithm>

#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "platform/Clock.h"

namespace der2::common::actions {

QString ShowPopupAction::description() const {
  return "[ShowPopupAction popup=" + (popup_ ? popup_->shortName() : "null") +
         ", priority=" + QString::number(priority()) + "]";
}

bool ShowPopupAction::isQueued(const platform::EventDispatcher* popup) {
  return std::ranges::any_of(session()->popupsQueue()->actions(), [&](const auto& waiting) {
    // The cast gives null for other kinds of action, which are passed over. Data and priority play
    // no part in the comparison.
    const auto other = as<ShowPopupAction>(waiting->action());
    return other && other->popup() == popup;
  });
}

void ShowPopupAction::execute() {
  if (!popup_) throw platform::Error("The dialog is not registered");
  platform::trace("ShowPopupAction " + popup_->shortName());
  PopupManager& manager = *session()->popupManager();
  // Listening starts before the dialog is requested, so that a close during that call is noticed
  // too.
  manager.addEventListener("close", callback(this, &ShowPopupAction::handleClose));
  manager.showPopupWhenFree(popup_, data_, onClose_);
}

void ShowPopupAction::cancel() {
  Der2Action::cancel();
  if (popup_ && session()) session()->popupManager()->forget(popup_.get());
}

void ShowPopupAction::handleClose() {
  // Holds the action until the method ends, as removing the listener or finishing may drop the
  // last other reference.
  const Ref<ShowPopupAction> self(this);
  PopupManager& manager = *session()->popupManager();
  // Another dialog has closed; this one is still on screen or waiting.
  if (manager.holds(popup_.get())) return;
  manager.removeEventListener("close", callback(this, &ShowPopupAction::handleClose));
  // Cleared before the end is reported, so that isQueued no longer finds the dialog through this
  // action.
  popup_.reset();
  data_ = {};
  onClose_ = nullptr;
  actionFinished();
}

QString SendNotificationAction::description() const {
  return "[SendNotificationAction " + name_ + "]";
}

void SendNotificationAction::execute() {
  session()->popupManager()->whenFree(callback(this, &SendNotificationAction::send));
}

void SendNotificationAction::send() {
  const Ref<SendNotificationAction> self(this);
  // The action may be cancelled while it waits; then nothing is sent, but it still ends.
  if (!cancelled()) sendAndRouteFromCore(name_);
  actionFinished();
}

void ShowAlertAction::execute() {
  // A copy of the feed is shown instead of the original, so that the answer comes to this action
  // first.
  const auto alert = make<AlertFeedVO>(feed_->message(), callback(this, &ShowAlertAction::answered),
                                       QList<Value>(), feed_->options, feed_->title());
  alert->holds = feed_->holds;
  sendAndRouteFromCore(core::CoreNotifications::SHOW_ALERT, alert);
}

void ShowAlertAction::answered(unsigned option) {
  // The original feed gets its answer before the queue is told to go on.
  feed_->answer(option);
  actionFinished();
}

void PlaySoundAction::execute() {
  dorvanuke::sound::SoundManager::getInstance()->playSound(id_, properties_);
  actionFinished();
}

}  // namespace der2::common::actions
