#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/IPopup.h"
#include "client/rest/LastAnswer.h"

namespace der2::common {

// The base of every dialog: hides its view until it is shown, listens to its close button and takes
// the device's back key while it is on screen.
class AbstractPopupMediator : public AbstractMediator, public IPopup {
 public:
  // `closeBtnId` is the id by which tutorial scripts find the close button.
  AbstractPopupMediator(const QString& name, const Ref<platform::DisplayObject>& view,
                        const QString& closeBtnId = {});

  // Overrides must call these.
  void show(const Value& data = {}) override;
  void close() override;
  QString name() const override { return "AbstractPopup"; }

 protected:
  // A callback that closes the dialog, unless it has been shown again since. For late answers.
  platform::Callback closeThis();
  // Called when the player dismisses the dialog, before it closes.
  virtual void handleCloseButtonClick() {}

 private:
  void dismiss();

  bool onScreen_ = false;
  rest::LastAnswer shown_;
  bool reports_ = false;
};

}  // namespace der2::common
