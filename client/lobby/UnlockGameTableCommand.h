#pragma once

#include "client/common/AbstractCommand.h"
#include "client/lobby/TableView.h"

namespace der2::lobby {

// "unlockGameTable": buys the table of the `TableView` in the body.
class UnlockGameTableCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void handleResult(const Value& result);
  void handleFault() { card_->setWaiting(false); }

  Ref<TableView> card_;
};

}  // namespace der2::lobby
