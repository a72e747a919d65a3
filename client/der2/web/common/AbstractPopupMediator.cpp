/*
 * Shows and hides a popup together with the dark layer behind it, and lends it the phone's back
 * button while it is on screen. The close button and the back button both lead to dismiss(), which
 * calls the subclass's hook and then close(). The flag onScreen_ pairs each saved back handler
 * with one restore, even if show() or close() is called twice.
 */
#include "client/der2/web/common/AbstractPopupMediator.h"

#include "client/der2/web/core/GUIElementsManager.h"
#include "client/der2/web/main/MainAssets.h"
#include "client/setting/GameSettings.h"
#include "kit/analyticsSolutions/Reporters.h"

namespace der2::common {

using platform::callback;
using setting::GameSettings;

namespace {
const PopupView* partsOf(const platform::DisplayObject* view) {
  return dynamic_cast<const PopupView*>(view);
}
}  // namespace

AbstractPopupMediator::AbstractPopupMediator(const QString& name,
                                             const platform::Ref<platform::DisplayObject>& view,
                                             const QString& closeBtnId)
    : AbstractMediator(name, view) {
  view->setVisible(false);
  const PopupView* parts = partsOf(view.get());
  const auto closeButton = parts ? parts->closeButton() : nullptr;
  if (!closeButton) return;
  closeButton->addEventListener("click", callback(this, &AbstractPopupMediator::dismiss));
  if (!closeBtnId.isEmpty()) {
    view->dispatchEvent(platform::make<core::GUIElementsManagerEvent>(
        core::GUIElementsManagerEvent::REGISTER_OBJECT, closeButton, closeBtnId));
  }
}

void AbstractPopupMediator::show(const platform::Value&) {
  const PopupView* parts = partsOf(view().get());
  // The flag is tested last, so it is set only once there is a button to report on. Later calls
  // don't attach the reporter again.
  if (parts && parts->closeButton() && !std::exchange(reports_, true)) {
    kit::analyticsSolutions::ButtonProxyReporter::applyAnalyticsOnClick(
        parts->closeButton(), "popup_close_button", name());
  }
  view()->setVisible(true);
  if (const auto& dark = main::MainAssets::Dark()) dark->setVisible(!parts || parts->DarkenBG());
  // A second show() must not save the handler again: it would save this popup's own dismiss() and
  // lose the former one.
  if (std::exchange(onScreen_, true)) return;
  previousBackHandler_ = GameSettings::BackButtonHandler();
  GameSettings::BackButtonHandler() = callback(this, &AbstractPopupMediator::dismiss);
}

// A dialog that is not on screen has nothing to close.
void AbstractPopupMediator::close() {
  if (!std::exchange(onScreen_, false)) return;
  // If popup B opens over popup A, B has saved A's handler, and closing B gives the back button to
  // A again.
  GameSettings::BackButtonHandler() = std::exchange(previousBackHandler_, nullptr);
  if (view()->visible() && main::MainAssets::Dark()) main::MainAssets::Dark()->setVisible(false);
  view()->setVisible(false);
  dispatchEvent("close");
}

void AbstractPopupMediator::dismiss() {
  // The hook runs while the popup is still on screen. If it calls close() itself, the call below
  // does nothing.
  handleCloseButtonClick();
  close();
}

}  // namespace der2::common
