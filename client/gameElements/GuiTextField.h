#pragma once

#include <optional>

#include "platform/TextField.h"

namespace der2::gameElements {

// A text field with settings for the gold look of `MetalEffect`.
class GuiTextField : public platform::TextField {
 public:
  struct MetaData {
    // The font size comes from the text's markup, which does not follow the screen's scale.
    bool autoSize = false;
    // The factor for the font sizes in the markup of gold text; 0 means the effect's own factor.
    double font_ratio = 0;
    // Centres gold text vertically in the field.
    bool middle = false;
  };
  std::optional<MetaData> metaData;
};

}  // namespace der2::gameElements
