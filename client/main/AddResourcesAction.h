/*
 * Keeps two signed amounts until the action runs. A purchase passes its price as a negative
 * number.
 */
#pragma once

#include "client/common/actions/GameActions.h"

namespace der2::main {

// Adds to the player's balances.
class AddResourcesAction : public common::actions::Der2Action {
 public:
  AddResourcesAction(std::int64_t coins, std::int64_t chips) : coins_(coins), chips_(chips) {}
  void execute() override;

 private:
  std::int64_t coins_;
  std::int64_t chips_;
};

}  // namespace der2::main
