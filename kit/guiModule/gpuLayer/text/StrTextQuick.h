#pragma once

#include "kit/guiModule/gpuLayer/OnGpuLayer.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace kit::guiModule::gpuLayer {

// Translates its first text to the player's language, and shows later ones as they are.
class StrTextQuick : public OnGpuLayer<gui::GuiTextQuick> {
 public:
  explicit StrTextQuick(const QString& text = {}, std::uint32_t fSize = kDefault,
                        std::uint32_t fColor = kDefault, const QString& fName = {},
                        std::uint32_t strokeColor = kNoStroke, std::uint32_t strokeThickness = 1,
                        const QString& id = {}, bool selectable = false);
  // The size passed to the constructor.
  std::uint32_t size() const { return firstSize_; }

 protected:
  QString localised(const QString& text) const override { return text; }

 private:
  const std::uint32_t firstSize_;
};

}  // namespace kit::guiModule::gpuLayer
