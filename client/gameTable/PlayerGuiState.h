#pragma once

#include "client/gameTable/Card.h"

namespace der2::gameTable {

// What the player has in his hands at a moment, for the first-time balloons.
struct PlayerGuiState : platform::Object {
  bool playButtonEnabled = false;
  // Since the last time.
  bool playButtonDisabledClick = false;
  bool cardSelectedByHand = false;
  QString status;
  Cards selectedCardsInHand;
  Cards cardsOnTable;
};

}  // namespace der2::gameTable
