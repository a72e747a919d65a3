#pragma once

#include "client/assets/Layout.h"

namespace der2::gameTable {

// The lines along which the table's screen is laid out, in design pixels. A wider stage gives more
// room to the seats, a higher one to the felt.
struct TableLines {
  static constexpr int kKinds = 8;  // buttons for combinations
  static constexpr double kKindWidth = 120;

  TableLines();

  double width;    // of the stage
  double height;   // of the stage
  double middle;   // its vertical axis
  double centre;   // its horizontal axis
  double side;     // from the middle to the far edges of the side seats
  double hand;     // the top of the player's hand
  double buttons;  // the top of Pass and Play
  double kindGap;  // between two buttons for combinations
  double kinds;    // the left edge of a full row of these
};

}  // namespace der2::gameTable
