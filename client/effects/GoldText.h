#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"

namespace der2::effects {

// In design pixels.
struct TextBox {
  double x;
  double y;
  double width;
  double height;
};

// Returns a field for gold text on one or more lines, vertically centred in its box.
Ref<gameElements::GuiTextField> goldText(int fontSize, const TextBox& box,
                                         const QString& align = "center");
void setGold(const Ref<gameElements::GuiTextField>& field, const QString& text);
// Narrows the letters of a text that is wider than `room`, in screen pixels. The field keeps its
// width.
void narrow(platform::TextField& field, double room);

}  // namespace der2::effects
