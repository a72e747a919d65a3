#include "client/common/PopupManager.h"

#include <QScopedValueRollback>
#include <algorithm>

#include "client/core/Sounds.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "platform/Error.h"
#include "platform/Runtime.h"
#include "platform/Uncaught.h"

namespace der2::common {

using core::Sounds;
using kit::analyticsSolutions::ScreenProxyReporter;

namespace {
IPopup& asPopup(platform::EventDispatcher* popup) {
  auto* dialog = dynamic_cast<IPopup*>(popup);
  if (!dialog) throw platform::Error("There is no such dialog");
  return *dialog;
}
}  // namespace

void PopupManager::showPopup(const Ref<platform::EventDispatcher>& popup, const Value& data,
                             const platform::Callback& onClose) {
  IPopup& dialog = asPopup(popup.get());
  if (current_ && !data.isNone() && current_->popup == popup) return dialog.show(data);
  const Call call{popup, data, onClose.held()};
  if (closing_) return waiting_.append(call);
  waiting_.prepend(call);
  {
    const QScopedValueRollback closing(closing_, true);
    closeCurrentPopup();
  }
  presentWaiting();
}

void PopupManager::showPopupWhenFree(const Ref<platform::EventDispatcher>& popup, const Value& data,
                                     const platform::Callback& onClose) {
  asPopup(popup.get());
  waiting_.append({popup, data, onClose.held()});
  presentWaiting();
}

void PopupManager::whenFree(const platform::Callback& call) {
  if (isFree()) return void(call());
  whenFree_ += call;
}

platform::Callback PopupManager::thenWhenFree(const platform::Callback& call) {
  // Weak, since the manager may come to hold this callback.
  return callback([manager = Weak(this), call = call.held()] {
    if (const Ref<PopupManager> present = manager.hold()) present->whenFree(call);
  });
}

// Shows one dialog; the next one follows when it closes.
void PopupManager::presentWaiting() {
  if (current_ || closing_ || waiting_.isEmpty()) return;
  present(waiting_.takeFirst());
}

void PopupManager::present(const Call& call) {
  current_ = call;
  platform::Runtime::current().stage().holdTaps();
  IPopup& dialog = asPopup(call.popup.get());
  call.popup->addEventListener("close", callback(this, &PopupManager::handleClose));
  ScreenProxyReporter::instance().reportScreen(dialog.name());
  try {
    dialog.show(call.data);
  } catch (...) {
    // A dialog that cannot be filled must not stay, nor hold up the ones behind it.
    dialog.close();
    if (current_ && current_->popup == call.popup) handleClose();
    throw;
  }
  // A dialog with nothing to show has closed itself.
  if (current_ && current_->popup == call.popup) Sounds::play(Sounds::POPUP);
}

void PopupManager::closeCurrentPopup() {
  if (current_) asPopup(current_->popup.get()).close();
}

void PopupManager::forget(const platform::EventDispatcher* popup) {
  waiting_.removeIf([&](const Call& call) { return call.popup == popup; });
}

bool PopupManager::holds(const platform::EventDispatcher* popup) const {
  return (current_ && current_->popup == popup) ||
         std::ranges::any_of(waiting_, [&](const Call& call) { return call.popup == popup; });
}

void PopupManager::handleClose() {
  const Call call = *std::exchange(current_, std::nullopt);
  platform::Runtime::current().stage().holdTaps();
  call.popup->removeEventListener("close", callback(this, &PopupManager::handleClose));
  const Value parameters = asPopup(call.popup.get()).callbackParams();
  {
    // Dialogs that the callback opens wait until this one is completely closed.
    const QScopedValueRollback closing(closing_, true);
    platform::guarded([&] { parameters.isNone() ? call.onClose() : call.onClose(parameters); });
    ScreenProxyReporter::instance().reportBackToPrevScreen();
    // These callbacks come before "close", which lets the popups queue open its next dialog.
    while (isFree() && !whenFree_.isEmpty()) whenFree_.takeFirst()();
    dispatchEvent("close");
  }
  presentWaiting();
}

}  // namespace der2::common
