#include "client/common/AbstractPopupMediator.h"

#include "client/core/GUIElementsManager.h"
#include "client/main/MainAssets.h"
#include "client/setting/GameSettings.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "platform/PerRun.h"

namespace der2::common {

using platform::callback;
using setting::GameSettings;

namespace {
const PopupView* partsOf(const platform::DisplayObject* view) {
  return dynamic_cast<const PopupView*>(view);
}

// The dialogs on screen, which have taken the back key from each other.
using Dialogs = QList<platform::Weak<AbstractPopupMediator>>;
Dialogs& keyHolders() {
  static platform::PerRun<Dialogs> dialogs;
  return *dialogs;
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
  // The dialogs lie beside the main view, where no event of theirs reaches the registry.
  const platform::Facade* core = closeBtnId.isEmpty() ? nullptr : coreFacade();
  const auto holder = core ? core->retrieveProxy("GuiElementsManagerProxy") : nullptr;
  const auto elements = holder ? holder->data().as<core::GUIElementsManager>() : nullptr;
  if (elements) elements->registerObject(closeButton, closeBtnId);
}

void AbstractPopupMediator::show(const platform::Value&) {
  const PopupView* parts = partsOf(view().get());
  if (parts && parts->closeButton() && !std::exchange(reports_, true)) {
    kit::analyticsSolutions::ButtonProxyReporter::applyAnalyticsOnClick(
        parts->closeButton(), "popup_close_button", name());
  }
  view()->setVisible(true);
  if (const auto& dark = main::MainAssets::Dark()) dark->setVisible(!parts || parts->DarkenBG());
  if (std::exchange(onScreen_, true)) return;
  keyHolders() += platform::Weak<AbstractPopupMediator>(this);
  previousBackHandler_ = GameSettings::BackButtonHandler();
  GameSettings::BackButtonHandler() = callback(this, &AbstractPopupMediator::dismiss);
}

// Whoever holds the key, or is to get it back from the dialog above, follows this one.
void AbstractPopupMediator::giveBackKey() {
  const platform::Callback own = callback(this, &AbstractPopupMediator::dismiss);
  const platform::Callback previous = std::exchange(previousBackHandler_, nullptr);
  keyHolders().removeIf([this](const auto& dialog) { return !dialog || dialog.get() == this; });
  for (const auto& above : keyHolders()) {
    if (above->previousBackHandler_ == own) above->previousBackHandler_ = previous;
  }
  if (GameSettings::BackButtonHandler() == own) GameSettings::BackButtonHandler() = previous;
}

// A dialog that is not on screen has nothing to close.
void AbstractPopupMediator::close() {
  if (!std::exchange(onScreen_, false)) return;
  giveBackKey();
  if (view()->visible() && main::MainAssets::Dark()) main::MainAssets::Dark()->setVisible(false);
  view()->setVisible(false);
  dispatchEvent("close");
}

void AbstractPopupMediator::dismiss() {
  handleCloseButtonClick();
  close();
}

}  // namespace der2::common
