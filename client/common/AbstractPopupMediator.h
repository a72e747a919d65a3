#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/IPopup.h"
#include "client/rest/LastAnswer.h"

namespace der2::common {

// The base of every dialog: hides its view until it is shown, listens to its close button and takes
// the device's back key while it is on screen.
class AbstractPopupMediator : public AbstractMediator, public IPopup {
 public:
  // With an id, tutorial scripts can find the close button.
  AbstractPopupMediator(const QString& name, const Ref<platform::DisplayObject>& view,
                        const QString& closeBtnId = {});

  // Dialogs call these, then fill their view / do their own.
  void show(const Value& data = {}) override;
  void close() override;
  QString name() const override { return "AbstractPopup"; }

 protected:
  // For answers that may be late: closes the dialog as it shows now, and not when it has been
  // opened anew.
  platform::Callback closeThis();
  // The player has dismissed the dialog.
  virtual void handleCloseButtonClick() {}

 private:
  void dismiss();

  bool onScreen_ = false;
  rest::LastAnswer shown_;
  bool reports_ = false;
};

}  // namespace der2::common
