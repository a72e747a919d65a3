/*
 * Holds the values that describe how a scroll bar looks, each of them either a real value or a
 * marker that defers to the settings. The setters write the fields as they are and the getters
 * resolve them, so reading a value back may give something other than what was set.
 */
#pragma once

#include "kit/guiModule/GuiModuleSettings.h"

namespace kit::guiModule::gui {

// The colours of a `GuiScrollBar`. `kDefault` stands for the value in the settings.
class GuiScrollBarConfig {
 public:
  // Also the default of the double parameters, which works because a double holds each 32-bit
  // integer exactly.
  static constexpr std::uint32_t kDefault = Settings::kDefault;
  inline static const QString RECTIFIED = QStringLiteral("RECTIFIED");

  // Without any value, applies the preset `RECTIFIED`.
  explicit GuiScrollBarConfig(std::uint32_t barColor = kDefault,
                              std::uint32_t outlineColor = kDefault,
                              std::uint32_t outlineInnerColor = kDefault,
                              std::uint32_t shadowColor = kDefault, double barAlpha = kDefault,
                              double outlineInnerAlpha = kDefault, double shadowAlpha = kDefault);
  // An unknown name changes nothing. `RECTIFIED` overwrites all values but the shadow colour, even
  // those given before.
  void preset(const QString& s);

  std::uint32_t BarColor() const;
  std::uint32_t OutlineColor() const;
  std::uint32_t OutlineInnerColor() const;
  std::uint32_t ShadowColor() const;
  double BarAlpha() const;
  double OutlineInnerAlpha() const;
  double ShadowAlpha() const;
  // Passing `kDefault` to a setter hands that value back to the settings.
  void setBarColor(std::uint32_t color) { barColor_ = color; }
  void setOutlineColor(std::uint32_t color) { outlineColor_ = color; }
  void setOutlineInnerColor(std::uint32_t color) { outlineInnerColor_ = color; }
  void setShadowColor(std::uint32_t color) { shadowColor_ = color; }
  void setBarAlpha(double alpha) { barAlpha_ = alpha; }
  void setOutlineInnerAlpha(double alpha) { outlineInnerAlpha_ = alpha; }
  void setShadowAlpha(double alpha) { shadowAlpha_ = alpha; }

 private:
  std::uint32_t barColor_;
  std::uint32_t outlineColor_;
  std::uint32_t outlineInnerColor_;
  std::uint32_t shadowColor_;
  double barAlpha_;
  double outlineInnerAlpha_;
  double shadowAlpha_;
};

}  // namespace kit::guiModule::gui
