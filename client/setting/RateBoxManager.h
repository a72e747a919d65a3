#pragma once

#include "platform/Object.h"

namespace der2::setting {

// The device's prompt to rate the game. It never shows by itself: the game asks, and passes the
// player's answer on. Without such a prompt nothing happens.
class RateBoxManager {
 public:
  static RateBoxManager& getInstance();

  void init();
  void onDidRate();
  void onDeclinedToRate();
  void onWillNeverRate();
  // Counts enough for the conditions to be met.
  void forceShowRatingBox();
  void incrementEventCounter();
  bool areRatingConditionsMet() const;
};

}  // namespace der2::setting
