#pragma once

#include "client/common/Names.h"
#include "platform/DisplayObject.h"

namespace der2::common {

// What a dialog offers to whoever shows it. It is also an event dispatcher and sends "close".
class IPopup {
 public:
  virtual ~IPopup() = default;
  virtual void show(const Value& data = {}) = 0;
  virtual void close() = 0;
  // Handed to the callback of `PopupManager::showPopup`; absent for none.
  virtual Value callbackParams() const { return {}; }
  // The screen's name in reports.
  virtual QString name() const = 0;
};

// What the view of a dialog may offer.
class PopupView {
 public:
  virtual ~PopupView() = default;
  virtual Ref<platform::DisplayObject> closeButton() const { return nullptr; }
  // Whether everything behind the dialog goes dark.
  virtual bool DarkenBG() const { return true; }
};

// Priorities of dialogs in the popups queue. Higher runs first.
struct DialogsPriorities {
  static constexpr int LIKE_DIALOG = 1;
  static constexpr int GIFTS_INBOX = 2;
  static constexpr int PERMISSION_DIALOG = 3;
  static constexpr int FACEBOOK_OFFER_DIALOG = 4;
  static constexpr int OFFER_FOR_BROKE_DIALOG = 5;
  static constexpr int TUTORIAL = 6;
  static constexpr int WOF = 7;
  static constexpr int BONUS_EXPIRED_DIALOG = 8;
  static constexpr int REWARD_DIALOG = 9;
};

}  // namespace der2::common
