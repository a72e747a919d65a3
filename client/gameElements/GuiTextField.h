#pragma once

#include <optional>

#include "platform/TextField.h"

namespace der2::gameElements {

// The game's text field.
class GuiTextField : public platform::TextField {
 public:
  struct MetaData {
    // The text takes its size from the style sheet, which knows nothing of the screen.
    bool autoSize = false;
    // For explicit font sizes in the metallic copy; 0 means the effect's own.
    double font_ratio = 0;
    // The metallic copy stands in the middle of the field's height.
    bool middle = false;
  };
  std::optional<MetaData> metaData;
};

}  // namespace der2::gameElements
