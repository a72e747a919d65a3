#pragma once

#include "platform/Callback.h"

namespace der2::setting {

// The device's back key. Anything that can use it takes it while on screen. A press goes to the
// holder whose rank comes first in `Rank`. Among holders of the same rank, it goes to the latest.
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
  // Asks whether to close the game: through the holder of rank `EXIT`, or without one through the
  // device.
  static void askToExit();
};

}  // namespace der2::setting
