#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"

namespace der2::effects {

// Design pixels.
struct TextBox {
  double x;
  double y;
  double width;
  double height;
};

// A field for a gold text on one or more lines, in the middle of its box's height.
Ref<gameElements::GuiTextField> goldText(int fontSize, const TextBox& box,
                                         const QString& align = "center");
void setGold(const Ref<gameElements::GuiTextField>& field, const QString& text);

}  // namespace der2::effects
