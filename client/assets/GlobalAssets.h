#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clip.h"

namespace der2::assets {

// Helpers for views of all kinds.
class GlobalAssets {
 public:
  static constexpr std::uint32_t TEXT_GOLDEN_COLOR = 0xADA58A;

  // Positions and elements that one screen provides for another.
  struct Shared {
    double RADIQUEL_SPIN_GAP_X = 0;
    double RADIQUEL_SPIN_GAP_Y = 0;
    Weak<kit::guiModule::gui::GuiElement> WheelOfFortuneRunButton;
    Weak<kit::guiModule::gui::GuiElement> WheelOfFortuneBG;
  };
  static Shared& shared();

  // All sizes are in design pixels.
  static Ref<gameElements::GuiTextField> getNewTextField(int fontSize, double width, double height,
                                                         const QString& align = "left",
                                                         double leading = 0,
                                                         std::uint32_t color = 0xFFFFFF);
  // Returns a built-in clip, such as "timer_bar", scaled to the screen.
  static Ref<platform::Clip> getClip(const QString& name);
  // Returns a picture from an atlas, centred on the stage and large enough to cover it.
  static Ref<platform::Bitmap> getCover(const QString& name, const QString& atlas);
  // Returns a grey picture of the object, painted when it is first shown. The object itself turns
  // grey too.
  static Ref<platform::Bitmap> getBWBitmap(const Ref<platform::DisplayObject>& object);
  // The code of a language in the names of its logos. English for a language without a logo.
  static QString logoCode(const QString& lang);
  static Ref<kit::guiModule::gui::GuiBitmap> getLogoBitmap(const QString& lang, int type = 1);
  // "Brought to you by", with the publisher's sign.
  static Ref<kit::guiModule::gui::GuiElement> getCredit();
};

}  // namespace der2::assets
