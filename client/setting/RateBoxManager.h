#pragma once

#include "platform/Object.h"

namespace der2::setting {

// The device's prompt to rate the game. It never shows by itself: the game asks the player and
// reports his answer here. Does nothing on devices without such a prompt.
class RateBoxManager {
 public:
  static RateBoxManager& getInstance();

  void init();
  void onDidRate();
  void onDeclinedToRate();
  void onWillNeverRate();
  // Counts enough events to meet the conditions.
  void forceShowRatingBox();
  void incrementEventCounter();
  bool areRatingConditionsMet() const;
};

}  // namespace der2::setting
