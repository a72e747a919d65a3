#pragma once

#include "client/common/Names.h"
#include "client/common/actions/GameActions.h"

namespace der2::lobby {

// Dialogs run both actions directly, outside any queue, so these need not report their end.

// Takes the player to a table.
class ConnectToTableAction : public common::actions::Der2Action {
 public:
  explicit ConnectToTableAction(const Value& tableId) : tableId_(tableId) {}
  void execute() override;

 private:
  Value tableId_;
};

// Has the player move to a higher stake when his game ends.
class MoveToHigherStakeAction : public common::actions::Der2Action {
 public:
  void execute() override;
};

}  // namespace der2::lobby
