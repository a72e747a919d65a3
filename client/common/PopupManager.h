#pragma once

#include <optional>

#include "client/common/IPopup.h"
#include "platform/EventDispatcher.h"

namespace der2::common {

// Shows one dialog at a time, and sends "close" after each. A dialog that the player asks for
// replaces the one on screen. Dialogs that are opened while the old one closes wait until the new
// one has closed.
class PopupManager : public platform::EventDispatcher {
 public:
  // The popup must be an `IPopup`. If it is already on screen and `data` is given, it only takes
  // the new data and `onClose` is ignored. `onClose` gets the dialog's `callbackParams`.
  void showPopup(const Ref<platform::EventDispatcher>& popup, const Value& data = {},
                 const platform::Callback& onClose = {});
  // For a dialog that the player has not asked for: waits until the others have closed.
  void showPopupWhenFree(const Ref<platform::EventDispatcher>& popup, const Value& data = {},
                         const platform::Callback& onClose = {});
  void closeCurrentPopup();
  // Whether no dialog is on screen or waiting.
  bool isFree() const { return !current_ && waiting_.isEmpty(); }
  // Calls back as soon as that is so.
  void whenFree(const platform::Callback& call);
  // A callback that passes `call` to `whenFree`, for what follows a dialog or a purchase.
  platform::Callback thenWhenFree(const platform::Callback& call);
  // Removes a waiting dialog; one on screen stays.
  void forget(const platform::EventDispatcher* popup);
  // Whether the dialog is on screen or waiting.
  bool holds(const platform::EventDispatcher* popup) const;

 private:
  struct Call {
    Ref<platform::EventDispatcher> popup;
    Value data;
    platform::Callback onClose;
  };

  void present(const Call& call);
  void presentWaiting();
  void handleClose();

  std::optional<Call> current_;
  QList<Call> waiting_;
  QList<platform::Callback> whenFree_;
  bool closing_ = false;
};

}  // namespace der2::common
