#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clip.h"

namespace der2::assets {

// What views of every kind use.
class GlobalAssets {
 public:
  static constexpr std::uint32_t TEXT_GOLDEN_COLOR = 0xADA58A;

  // Places and parts that one screen leaves for another.
  struct Shared {
    double RADIQUEL_SPIN_GAP_X = 0;
    double RADIQUEL_SPIN_GAP_Y = 0;
    Weak<kit::guiModule::gui::GuiElement> WheelOfFortuneRunButton;
    Weak<kit::guiModule::gui::GuiElement> WheelOfFortuneBG;
  };
  static Shared& shared();

  // All in design pixels.
  static Ref<gameElements::GuiTextField> getNewTextField(int fontSize, double width, double height,
                                                         const QString& align = "left",
                                                         double leading = 0,
                                                         std::uint32_t color = 0xFFFFFF);
  // A built-in clip, such as "timer_bar", in the screen's size.
  static Ref<platform::Clip> getClip(const QString& name);
  // A picture from an atlas in the middle of the stage, so large that it covers it.
  static Ref<platform::Bitmap> getCover(const QString& name, const QString& atlas);
  // A grey picture, painted when it is first seen; the object turns grey itself.
  static Ref<platform::Bitmap> getBWBitmap(const Ref<platform::DisplayObject>& object);
  // What the logos of a language word are named by; English for any other.
  static QString logoCode(const QString& lang);
  static Ref<kit::guiModule::gui::GuiBitmap> getLogoBitmap(const QString& lang, int type = 1);
  // "Brought to you by", with the publisher's sign.
  static Ref<kit::guiModule::gui::GuiElement> getCredit();
};

}  // namespace der2::assets
