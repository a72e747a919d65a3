/*
 * Resolves the colours and alphas of a scroll bar from three sources: values given by the caller,
 * a preset and the global settings. The constructor stores what it gets, marker values included,
 * and applies the preset if it got nothing at all. The getters replace a remaining marker at the
 * time of the call, so a later change of the settings still shows through.
 */
#include "kit/guiModule/gui/scrollers/GuiScrollBarConfig.h"

namespace kit::guiModule::gui {

namespace {

template <class T>
T orSetting(T given, T setting) {
  // The marker is an ordinary number, so a caller cannot ask for exactly this value as a colour.
  return given == GuiScrollBarConfig::kDefault ? setting : given;
}

const Settings& settings() { return GuiModuleSettings::get(); }

}  // namespace

GuiScrollBarConfig::GuiScrollBarConfig(std::uint32_t barColor, std::uint32_t outlineColor,
                                       std::uint32_t outlineInnerColor, std::uint32_t shadowColor,
                                       double barAlpha, double outlineInnerAlpha,
                                       double shadowAlpha)
    : barColor_(barColor),
      outlineColor_(outlineColor),
      outlineInnerColor_(outlineInnerColor),
      shadowColor_(shadowColor),
      barAlpha_(barAlpha),
      outlineInnerAlpha_(outlineInnerAlpha),
      shadowAlpha_(shadowAlpha) {
  const bool nothingGiven = barColor == kDefault && outlineColor == kDefault &&
                            outlineInnerColor == kDefault && shadowColor == kDefault &&
                            barAlpha == kDefault && outlineInnerAlpha == kDefault &&
                            shadowAlpha == kDefault;
  // One given value is enough to skip the preset: with just a bar colour of 0xFF0000, the other
  // six values come from the settings.
  if (nothingGiven) preset(RECTIFIED);
}

void GuiScrollBarConfig::preset(const QString& s) {
  if (s != RECTIFIED) return;
  barColor_ = 0xECEFF7;
  outlineColor_ = outlineInnerColor_ = 0xC1C1C3;
  barAlpha_ = 1;
  // `shadowColor_` is left as it was, so `ShadowColor()` may still answer with the setting.
  outlineInnerAlpha_ = shadowAlpha_ = 0;
}

std::uint32_t GuiScrollBarConfig::BarColor() const {
  return orSetting(barColor_, settings().SCROLLBAR_BAR_COLOR);
}
std::uint32_t GuiScrollBarConfig::OutlineColor() const {
  return orSetting(outlineColor_, settings().SCROLLBAR_OUTLINE_COLOR);
}
std::uint32_t GuiScrollBarConfig::OutlineInnerColor() const {
  return orSetting(outlineInnerColor_, settings().SCROLLBAR_OUTLINE_INNER_COLOR);
}
std::uint32_t GuiScrollBarConfig::ShadowColor() const {
  return orSetting(shadowColor_, settings().SCROLLBAR_SHADOW_COLOR);
}
double GuiScrollBarConfig::BarAlpha() const {
  return orSetting(barAlpha_, settings().SCROLLBAR_BAR_ALPHA);
}
double GuiScrollBarConfig::OutlineInnerAlpha() const {
  return orSetting(outlineInnerAlpha_, settings().SCROLLBAR_OUTLINE_INNER_ALPHA);
}
double GuiScrollBarConfig::ShadowAlpha() const {
  return orSetting(shadowAlpha_, settings().SCROLLBAR_SHADOW_ALPHA);
}

}  // namespace kit::guiModule::gui
