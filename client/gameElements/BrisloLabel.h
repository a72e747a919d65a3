#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace der2::gameElements {

// A text field that can be aligned like other elements.
class BrisloLabel : public kit::guiModule::gui::GuiElement {
 public:
  static constexpr int kDefaultHeight = 50;  // design pixels

  // Width and height are in screen pixels, the font size is in design pixels. A font size of 0
  // leaves the size to the text's markup or, if that sets none, to a default.
  explicit BrisloLabel(int width, int height = -1, int fontSize = 10,
                       std::uint32_t fontColor = 0xFFFFFF, double leading = 0,
                       const QString& align = "left");

  const Ref<GuiTextField> textField;
};

}  // namespace der2::gameElements
