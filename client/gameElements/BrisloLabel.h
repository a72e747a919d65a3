#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace der2::gameElements {

// A text field as an element, so that it can be aligned.
class BrisloLabel : public kit::guiModule::gui::GuiElement {
 public:
  static constexpr int kDefaultHeight = 50;  // design pixels

  // Width and height are screen pixels, the font size design pixels. A size of 0 leaves it to the
  // text, which may name none.
  explicit BrisloLabel(int width, int height = -1, int fontSize = 10,
                       std::uint32_t fontColor = 0xFFFFFF, double leading = 0,
                       const QString& align = "left");

  const Ref<GuiTextField> textField;
};

}  // namespace der2::gameElements
