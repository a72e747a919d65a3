#pragma once

#include "client/gameTable/Card.h"

namespace der2::gameTable {

// A snapshot of the player's options and selection, on which the first-time balloons depend.
struct PlayerGuiState : platform::Object {
  bool playButtonEnabled = false;
  // These two tell what happened since the previous snapshot.
  bool playButtonDisabledClick = false;
  bool cardSelectedByHand = false;
  QString status;
  Cards selectedCardsInHand;
  Cards cardsOnTable;
};

}  // namespace der2::gameTable
