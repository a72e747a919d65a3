#pragma once

#include <optional>

#include "client/common/IPopup.h"
#include "platform/EventDispatcher.h"

namespace der2::common {

// Shows one dialog at a time. Sends "close" after each.
//
// A dialog that the player asks for replaces the one on screen. While that one closes, its
// listeners may ask for another: the one asked for first shows, and the others wait their turn
// behind it.
class PopupManager : public platform::EventDispatcher {
 public:
  // The dialog must be an event dispatcher. Asked for again with new data, the dialog on screen
  // takes the data; everything else of the call is dropped. `onClose` gets the dialog's parameters.
  void showPopup(const Ref<platform::EventDispatcher>& popup, const Value& data = {},
                 const platform::Callback& onClose = {});
  // For a dialog that the player has not asked for: waits until the others have closed.
  void showPopupWhenFree(const Ref<platform::EventDispatcher>& popup, const Value& data = {},
                         const platform::Callback& onClose = {});
  void closeCurrentPopup();
  // Calls as soon as no dialog is on screen, nor waits to be.
  void whenFree(const platform::Callback& call);
  // The same once it is called itself: for what a dialog or a purchase was opened for.
  platform::Callback thenWhenFree(const platform::Callback& call);
  // Takes back what was asked for; a dialog on screen stays.
  void forget(const platform::EventDispatcher* popup);
  // Whether this dialog is on screen or waits to be.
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
  bool isFree() const { return !current_ && waiting_.isEmpty(); }

  std::optional<Call> current_;
  QList<Call> waiting_;
  QList<platform::Callback> whenFree_;
  bool closing_ = false;
};

}  // namespace der2::common
