#pragma once

#include "client/assets/Layout.h"

namespace der2::gameTable {

// The lines that the table's screen is laid out along, in design pixels. They follow the stage, so
// that a wide one gives its room to the seats and a high one to the felt.
struct TableLines {
  static constexpr int kKinds = 8;  // buttons for kinds of hand
  static constexpr double kKindWidth = 120;

  TableLines();

  double width;    // of the stage
  double height;   // of the stage
  double middle;   // its vertical axis
  double centre;   // its horizontal axis
  double side;     // from the middle to the far edges of the side seats
  double hand;     // the top of the own hand
  double buttons;  // the top of Pass and Play
  double kindGap;  // between two kinds of hand
  double kinds;    // the left edge of a full row of kinds
};

}  // namespace der2::gameTable
