#pragma once

#include "client/common/Names.h"
#include "platform/Container.h"

namespace der2::gameTable {

// One of the four pages that explain the rules, in the player's language.
class HelpPage : public platform::Container {
 public:
  static constexpr int kPages = 4;

  // Pages count from 1.
  explicit HelpPage(int number);
};

}  // namespace der2::gameTable
