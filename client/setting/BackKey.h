#pragma once

#include "platform/Callback.h"

namespace der2::setting {

// The device's back key. Whatever can use it takes it while it is on screen; a press goes to the
// first in this order, and among equals to the one that took it last.
class BackKey {
 public:
  enum Rank {
    WEB_PAGE,
    MAINTENANCE,
    ALERT,
    TUTORIAL_LOCK,
    DIALOG,
    RULES_HELP,
    TABLE,
    CAROUSEL,
    EXIT
  };

  // Taking it again changes nothing.
  static void take(Rank rank, const platform::Callback& handler);
  static void release(const platform::Callback& handler);
  static void press();
  // What the one of the last rank does: the question whether to close the game.
  static void askToExit();
};

}  // namespace der2::setting
