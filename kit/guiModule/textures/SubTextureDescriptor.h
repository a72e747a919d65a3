#pragma once

#include <optional>

#include "kit/guiModule/gui/bounds/Bounds.h"
#include "kit/guiModule/textures/SpriteSheet.h"
#include "platform/Xml.h"

namespace kit::guiModule::textures {

// The area of a picture on a sheet, and its frame if transparent edges were trimmed.
struct SubTextureDescriptor {
  QString Name;
  int xx = 0;
  int yy = 0;
  int wdt = 0;
  int hgt = 0;
  int frameX = 0;
  int frameY = 0;
  double frameWidth = 0;
  double frameHeight = 0;

  SubTextureDescriptor() = default;
  explicit SubTextureDescriptor(const platform::Xml& element);

  // All eight numbers.
  QString toString() const;
  // Extends the area to the left and upwards. The other edges stay.
  SubTextureDescriptor padded(std::uint32_t xPadding, std::uint32_t yPadding) const;
  // How to cut the picture with its frame from the sheet, scaled or fitted into the bounds.
  platform::Cut cutAt(double scale, const std::optional<gui::Bounds>& bounds) const;

 private:
  double factorAt(double scale, const std::optional<gui::Bounds>& bounds) const;
};

}  // namespace kit::guiModule::textures
