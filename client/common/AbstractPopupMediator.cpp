/*
 * Runs the life of a dialog: hidden when constructed, then shown, then closed by its button, by
 * the back key or by code. show() takes the back key and may ask for the dark cover; close() gives
 * both back and dispatches "close". The flag `onScreen_` ties the two together.
 */
#include "client/common/AbstractPopupMediator.h"

#include "client/common/StageCover.h"
#include "client/core/GuiElementsManagerProxy.h"
#include "client/setting/BackKey.h"
#include "kit/analyticsSolutions/Reporters.h"

namespace der2::common {

using setting::BackKey;

namespace {
// Gives null for a view that isn't a PopupView. Such a dialog has no close button here, and show()
// darkens the background behind it.
const PopupView* partsOf(const platform::DisplayObject* view) {
  return dynamic_cast<const PopupView*>(view);
}
}  // namespace

AbstractPopupMediator::AbstractPopupMediator(const QString& name,
                                             const Ref<platform::DisplayObject>& view,
                                             const QString& closeBtnId)
    : AbstractMediator(name, view) {
  view->setVisible(false);
  view->setAppearsWhole(true);
  const PopupView* parts = partsOf(view.get());
  const auto closeButton = parts ? parts->closeButton() : nullptr;
  if (!closeButton) return;
  closeButton->addEventListener("click", callback(this, &AbstractPopupMediator::dismiss));
  // Dialogs lie beside the main view, so their events don't bubble up to the registry.
  const auto elements = core::GuiElementsManagerProxy::elements();
  if (elements && !closeBtnId.isEmpty()) elements->registerObject(closeButton, closeBtnId);
}

void AbstractPopupMediator::show(const Value&) {
  const PopupView* parts = partsOf(view().get());
  // The exchange comes last, so reporting is attached once, at the first showing with a close
  // button.
  if (parts && parts->closeButton() && !std::exchange(reports_, true)) {
    kit::analyticsSolutions::ButtonProxyReporter::applyAnalyticsOnClick(
        parts->closeButton(), "popup_close_button", name());
  }
  shown_.dropEarlier();
  view()->setVisible(true);
  if (!parts || parts->DarkenBG()) Dark::ask(this);
  onScreen_ = true;
  BackKey::take(BackKey::DIALOG, callback(this, &AbstractPopupMediator::dismiss));
}

void AbstractPopupMediator::close() {
  // A second call returns here, so one showing dispatches "close" at most once.
  if (!std::exchange(onScreen_, false)) return;
  BackKey::release(callback(this, &AbstractPopupMediator::dismiss));
  Dark::release(this);
  view()->setVisible(false);
  dispatchEvent("close");
}

platform::Callback AbstractPopupMediator::closeThis() {
  return shown_.only(callback(this, &AbstractPopupMediator::close));
}

void AbstractPopupMediator::dismiss() {
  // The handler may itself call close(); the call below then does nothing.
  handleCloseButtonClick();
  close();
}

}  // namespace der2::common
