#pragma once

#include "client/common/Names.h"
#include "platform/DisplayObject.h"

namespace der2::common {

// The interface of a dialog. Implementations are also event dispatchers, and send "close".
class IPopup {
 public:
  virtual ~IPopup() = default;
  virtual void show(const Value& data = {}) = 0;
  virtual void close() = 0;
  // Passed to `onClose` of `PopupManager::showPopup`, unless absent.
  virtual Value callbackParams() const { return {}; }
  // The screen's name in reports.
  virtual QString name() const = 0;
};

// What the view of a dialog may implement.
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
